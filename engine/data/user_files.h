#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// The files that the app keeps for itself on this device, by plain names in one folder. After a crash or on a full disk
// a file is the old one or the new one, never a part. Failures are std::system_error; a name that would lead out of the
// folder is std::invalid_argument.
class UserFiles {
public:
    static std::filesystem::path Folder();
    static std::optional<std::string> Read(const std::string& name);  // nothing when there is no such file
    static void Write(const std::string& name, std::string_view text);
    static void Remove(const std::string& name);  // harmless when there is none

    // Keeps what a damaged file holds under another name as well, one that no file has, and returns that.
    static std::string KeepDamaged(const std::string& name);
    static bool HasDamaged(const std::string& name);  // whether that was ever done
};

}  // namespace Engine
