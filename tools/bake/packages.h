#pragma once
#include <filesystem>
#include <string>

namespace Bake {

// Where installed packages keep their files. Both throw std::runtime_error when the package isn't there.
std::filesystem::path NpmPackage(const std::string& name);
std::filesystem::path DebianFile(const std::string& package, const std::string& fileName);

}  // namespace Bake
