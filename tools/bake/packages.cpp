/*
 * Finds the files of installed packages: npm ones below NPM_PACKAGES, Debian ones through the
 * lists that dpkg keeps.
 */
#include "tools/bake/packages.h"

#include <fstream>
#include <stdexcept>

namespace Bake {

std::filesystem::path NpmPackage(const std::string& name) {
    const std::filesystem::path folder = std::filesystem::path(NPM_PACKAGES) / name;
    if (!std::filesystem::exists(folder)) throw std::runtime_error(name + ": the npm package isn't installed");
    return folder;
}

std::filesystem::path NpmVersions() {
    const std::filesystem::path file = std::filesystem::path(NPM_PACKAGES).parent_path() / "package.json";
    if (!std::filesystem::exists(file)) throw std::runtime_error("the npm packages aren't installed");
    return file;
}

std::filesystem::path DebianFile(const std::string& package, const std::string& fileName) {
    std::ifstream list("/var/lib/dpkg/info/" + package + ".list");
    // One path stands on each line, and the slash keeps BigFont.ttf from passing for Font.ttf. If
    // the package has no list, no line is read, and that ends in the same throw.
    for (std::string file; std::getline(list, file);) {
        if (file.ends_with("/" + fileName)) return file;
    }
    throw std::runtime_error(package + ": the Debian package isn't installed or has no " + fileName);
}

}  // namespace Bake
