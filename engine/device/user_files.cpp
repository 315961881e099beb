/*
 * Turns plain names into paths in the app's folder and reads, replaces, renames and deletes the
 * files there. A write goes through Replace(): the text lands in a hidden file beside the target,
 * is flushed, and is only then renamed over it, after which a worker flushes the folder. OpenFile
 * owns the descriptor for one such step and turns failed system calls into exceptions. The folder
 * is worked out anew for each name.
 */
#include "engine/device/user_files.h"

#include <SDL_error.h>
#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

#include "engine/base/app_settings.h"
#include "engine/data/workers.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

// Some launchers start the app without the name of the user's folder.
void NameHome() {
    // SDL_GetPrefPath can build on HOME, so this has to run before it. For a user that the system
    // doesn't list, getpwuid gives null and nothing changes.
    const passwd* user = std::getenv("HOME") ? nullptr : getpwuid(getuid());
    if (user) setenv("HOME", user->pw_dir, 0);
}

}  // namespace

fs::path UserFiles::Folder() {
    // A folder from the settings is taken as it is. It needn't exist yet, as Replace() creates it.
    if (const std::string& wanted = AppSettings::Current().data; !wanted.empty()) return wanted;
    NameHome();
    char* usual = SDL_GetPrefPath(nullptr, AppSettings::Current().title.c_str());
    if (!usual) {
        throw std::system_error(std::make_error_code(std::errc::no_such_file_or_directory),
                                std::string("The app's files have no folder: ") + SDL_GetError());
    }
    const fs::path folder = usual;
    SDL_free(usual);
    return folder;
}

namespace {

// Names with a point in front are left for files that are being written.
fs::path PathOf(const std::string& name) {
    // The test for the point also refuses "..", which holds no slash and would otherwise lead to
    // the folder above.
    if (name.empty() || name[0] == '.' || name.find_first_of("/\\") != name.npos) {
        throw std::invalid_argument("\"" + name + "\" is no name for a file");
    }
    return UserFiles::Folder() / name;
}

// Holds for reading and writing alike, so Write() leaves nothing that Read() would find too large:
// 4 << 20 is 4,194,304 bytes, and a text of just that size passes both.
constexpr std::size_t MostBytes = 4 << 20;  // the app's own files are a hundred times smaller

// An open file, or a folder whose list of names is to be made safe.
class OpenFile {
public:
    OpenFile(const fs::path& path, int flags)
        : _path(path), _file(open(path.c_str(), flags | O_CLOEXEC | O_NONBLOCK, 0600)) {  // a pipe would wait
        // Comes straight after open(), while errno is still its own. As the constructor throws,
        // the destructor doesn't run and no -1 is closed.
        if (_file < 0) Fail();
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() { close(_file); }

    std::string Read() const {
        struct stat info;
        Checked([&] { return fstat(_file, &info); });
        const std::string name = _path.filename();
        // A folder passes here, but read() then fails on it, which gives a std::system_error like
        // other failures of the system.
        if (!S_ISREG(info.st_mode) && !S_ISDIR(info.st_mode)) throw std::runtime_error(name + " is no plain file");
        if (std::size_t(info.st_size) > MostBytes) throw std::runtime_error(name + " is larger than 4 MB");
        std::string text;
        char part[16384];
        // read() may give less than was asked for; only 0 means the end.
        while (const ssize_t count = Checked([&] { return read(_file, part, sizeof part); })) {
            text.append(part, std::size_t(count));
        }
        return text;
    }
    void Write(std::string_view text) const {
        while (!text.empty()) {
            // write() may take only a part: when 6 of 10 bytes are taken, the loop goes on with
            // the last 4.
            text.remove_prefix(std::size_t(Checked([&] { return write(_file, text.data(), text.size()); })));
        }
    }
    void Flush() const {
        Checked([&] { return fsync(_file); });
    }

private:
    template <class Call>
    ssize_t Checked(const Call& call) const {
        ssize_t result;
        // A signal can interrupt a call before it has done anything; then it is simply made again.
        do result = call();
        while (result < 0 && errno == EINTR);
        if (result < 0) Fail();
        return result;
    }
    [[noreturn]] void Fail() const { throw std::system_error(errno, std::generic_category(), _path); }

    fs::path _path;
    int _file;
};

// Else a power cut could bring back the old file. Nobody waits for it: a slow disk takes up to a second. Some file
// systems can't do it, which changes nothing: what there is now is complete all the same.
void FlushNames(const fs::path& folder) {
    Workers::Run([folder] { OpenFile(folder, O_RDONLY).Flush(); }, {});
}

}  // namespace

std::optional<std::string> UserFiles::Read(const std::string& name) {
    const fs::path path = PathOf(name);
    if (!fs::exists(path)) return {};
    return OpenFile(path, O_RDONLY).Read();
}

void UserFiles::Write(const std::string& name, std::string_view text) {
    if (text.size() > MostBytes) throw std::system_error(std::make_error_code(std::errc::file_too_large), name);
    Replace(PathOf(name),
            [text](const fs::path& unfinished) { OpenFile(unfinished, O_WRONLY | O_CREAT | O_TRUNC).Write(text); });
}

void UserFiles::Replace(const fs::path& path, const std::function<void(const fs::path& unfinished)>& write) {
    // For "save" this is ".save", a name that PathOf() refuses. It lies in the same folder because
    // a rename can't cross file systems.
    const fs::path folder = path.parent_path(), unfinished = folder / ("." + path.filename().string());
    fs::create_directories(folder);
    try {
        write(unfinished);
        // Has to come before the rename, else a power cut could leave the final name on a file
        // whose content never reached the disk. fsync works on the file, so a second descriptor
        // will do.
        OpenFile(unfinished, O_RDONLY).Flush();
        fs::rename(unfinished, path);
    } catch (...) {
        std::error_code ignored;
        // With an error code this doesn't throw, so the caller gets the failure that led here.
        fs::remove(unfinished, ignored);
        throw;
    }
    FlushNames(folder);
}

void UserFiles::Remove(const std::string& name) {
    const fs::path path = PathOf(name);
    if (fs::remove(path)) FlushNames(path.parent_path());
}

std::string UserFiles::SetAside(const std::string& name, const std::string& mark) {
    for (int number = 1;; ++number) {
        const std::string other = name + "." + mark + std::to_string(number);
        // A rename would silently replace a file of that name, so the first free number is taken.
        // The content isn't read, so this also works for what Read() refuses.
        if (fs::exists(PathOf(other))) continue;
        fs::rename(PathOf(name), PathOf(other));
        return other;
    }
}

std::string UserFiles::KeepCopy(const std::string& name, const std::string& mark) {
    const std::string text = OpenFile(PathOf(name), O_RDONLY).Read();
    for (int number = 1;; ++number) {
        const std::string copy = name + "." + mark + std::to_string(number);
        // A free name gets the copy, one with the same text already is the copy, and one with
        // another text is passed over: if "save.damaged1" differs, "save.damaged2" is next.
        const auto there = Read(copy);
        if (!there) Write(copy, text);
        if (!there || *there == text) return copy;
    }
}

}  // namespace Engine
