#include "tools/bake/sources.h"

#include <algorithm>

#include "tools/bake/files.h"
#include "tools/bake/lists.h"

namespace Bake {

std::string Source::Key() const {
    const std::size_t start = path.find('/') + 1;
    return path.substr(start, path.rfind('.') - start);
}

bool Source::IsCalled(std::string_view name) const {
    return std::string_view(path).substr(path.rfind('/') + 1) == name;
}

Sources::Sources(const std::filesystem::path& root, Mistakes& mistakes) {
    namespace fs = std::filesystem;
    constexpr auto WithLinks = fs::directory_options::follow_directory_symlink;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root, WithLinks)) {
        const std::string name = entry.path().filename().string();
        if (!entry.is_regular_file() || name.starts_with('.') || name.ends_with('~') || name.ends_with(".md")) continue;
        _all.push_back({entry.path().string(), entry.path().lexically_relative(root).generic_string(),
                        ReadFile(entry.path()), ""});
    }
    _all = FillIn(_all, mistakes);
    std::ranges::sort(_all, {}, &Source::path);
}

std::vector<const Source*> Sources::In(std::string_view folder) const {
    std::vector<const Source*> found;
    for (const Source& source : _all) {
        if (source.path.starts_with(folder) && source.path[folder.size()] == '/') found.push_back(&source);
    }
    return found;
}

const Source* Sources::Find(std::string_view path) const {
    const auto found = std::ranges::find(_all, path, &Source::path);
    return found == _all.end() ? nullptr : &*found;
}

}  // namespace Bake
