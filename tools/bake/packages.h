#pragma once
#include <filesystem>
#include <string>

namespace Bake {

// Where installed packages keep their files. All throw std::runtime_error when they aren't there.
std::filesystem::path NpmPackage(const std::string& name);
std::filesystem::path NpmVersions();  // the file that says which ones are installed
std::filesystem::path DebianFile(const std::string& package, const std::string& fileName);

}  // namespace Bake
