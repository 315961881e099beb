#pragma once
#include <filesystem>
#include <string>
#include <string_view>

namespace Bake {

// Both throw std::runtime_error, which names the file.
std::string ReadFile(const std::filesystem::path& file);

// The file appears complete or not at all, wherever this is interrupted.
void WriteFile(const std::filesystem::path& file, std::string_view bytes);

}  // namespace Bake
