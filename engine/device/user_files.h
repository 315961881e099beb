#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// The files that the app keeps for itself on this device, by plain names in one folder. After a crash or on a full disk
// a file is the old one or the new one, never a part. Failures are std::system_error; a name that would lead out of the
// folder is std::invalid_argument, and what can't be one of these files, being endless or huge, std::runtime_error.
class UserFiles {
public:
    static std::filesystem::path Folder();
    static std::optional<std::string> Read(const std::string& name);  // nothing when there is no such file
    static void Write(const std::string& name, std::string_view text);
    static void Remove(const std::string& name);  // harmless when there is none

    // Keeps what a file holds in another one as well, "save.damaged1", and returns its name. The same is kept only
    // once.
    static std::string KeepCopy(const std::string& name, const std::string& mark);

    // Gives a file another name, "save.unreadable1", and returns that.
    static std::string SetAside(const std::string& name, const std::string& mark);

    // Writes any file in this way: `write` fills another one beside it, which takes its place once it is safe on the
    // disk.
    static void Replace(const std::filesystem::path& path,
                        const std::function<void(const std::filesystem::path& unfinished)>& write);
};

}  // namespace Engine
