/*
 * Saves pictures as PNG files into album folders below the user's folder for pictures. Save
 * returns a task at once and leaves the slow part to a worker, which checks the names, finds a
 * free path and writes the file; a callback then completes the task on the main thread. The
 * permission is a plain value here: asking replaces it with the prepared answer.
 */
#include "engine/device/gallery.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/app_settings.h"
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/workers.h"
#include "engine/device/user_files.h"
#include "engine/draw/pixels.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

struct Permissions {
    GalleryPermission now = GalleryPermission::Granted, afterAsking = GalleryPermission::Granted;
};
Permissions permissions;
const AtStart reset([] { permissions = {}; });

// The desktop keeps the name of the folder, which depends on the language, in a list of its own.
fs::path PicturesFolder() {
    if (!AppSettings::Current().hasWindow) return fs::path(AppSettings::Current().data) / "pictures";
    const char* home = std::getenv("HOME");
    if (!home) throw std::runtime_error("the user has no folder");
    const char* config = std::getenv("XDG_CONFIG_HOME");
    // If the list is missing the loop ends at once, and "Pictures" in the home folder is used.
    std::ifstream list((config ? fs::path(config) : fs::path(home) / ".config") / "user-dirs.dirs");
    constexpr std::string_view entry = "XDG_PICTURES_DIR=\"", inHome = "$HOME/";
    for (std::string line; std::getline(list, line);) {
        if (!line.starts_with(entry)) continue;
        // In XDG_PICTURES_DIR="$HOME/Bilder" the entry takes 18 letters and the last quote is at
        // 30, so 12 are cut out: $HOME/Bilder. As it begins with $HOME/, "Bilder" is then put
        // behind the home folder.
        const std::string path = line.substr(entry.size(), line.rfind('"') - entry.size());
        return path.starts_with(inHome) ? fs::path(home) / path.substr(inHome.size()) : fs::path(path);
    }
    return fs::path(home) / "Pictures";
}

void CheckName(const std::string& name) {
    // Without slashes or a dot in front, album and name each stay a single step below the folder
    // they are added to.
    const bool isPlain = !name.empty() && name[0] != '.' && name.find_first_of("/\\") == name.npos;
    if (!isPlain) throw std::invalid_argument("\"" + name + "\" is no name");
}

// "painting.png", else "painting 2.png", ...
fs::path FreePath(const fs::path& folder, const fs::path& name) {
    fs::path path = folder / name;
    for (int number = 2; fs::exists(path); ++number) {
        path = folder / (name.stem().string() + " " + std::to_string(number) + name.extension().string());
    }
    return path;
}

// One after the other: two of the same name would take the same place.
std::string Write(const Pixels& picture, const std::string& album, const std::string& name) {
    static std::mutex mutex;
    // Held until the file is in its place, since several workers may save at the same time and
    // FreePath only sees files that exist.
    const std::lock_guard lock(mutex);
    CheckName(album);
    CheckName(name);
    const fs::path path = FreePath(PicturesFolder() / album, name);
    UserFiles::Replace(path, [&picture](const fs::path& unfinished) { picture.SavePng(unfinished); });
    return path;
}

Referable always;  // stands for the app as the owner of callbacks

}  // namespace

GalleryPermission Gallery::Permission() { return permissions.now; }
GalleryPermission Gallery::AskPermission() { return permissions.now = permissions.afterAsking; }
void Gallery::SetPermission(GalleryPermission now, GalleryPermission afterAsking) { permissions = {now, afterAsking}; }

Task<std::string> Gallery::Save(Pixels picture, std::string album, std::string name) {
    const TaskSource<std::string> saved;
    // Shared by both lambdas, which outlive this call. The worker fills it before the job arrives,
    // and the main thread reads it only afterwards.
    const auto path = std::make_shared<std::string>();
    Workers::Run([=, picture = std::move(picture)] { *path = Write(picture, album, name); },
                 Callback<std::exception_ptr>(&always, [=](std::exception_ptr failure) {
                     // When Write throws, the path was never assigned and is still empty. The task
                     // is completed all the same, or whoever awaits it would wait forever.
                     if (failure) {
                         Log::Error("The picture {0} can't be saved to the gallery: {1}", name,
                                    Log::MessageOf(failure));
                     }
                     saved.Complete(*path);
                 }));
    return saved.GetTask();
}

}  // namespace Engine
