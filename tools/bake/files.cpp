/*
 * Reads and writes whole files as bytes, and writes by way of a part file beside the target.
 */
#include "tools/bake/files.h"

#include <unistd.h>

#include <atomic>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace Bake {

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(stream), {});
    // Asked only after reading, so that a failure on the way counts; an empty file is fine.
    if (!stream.is_open() || stream.bad()) throw std::runtime_error(file.string() + ": can't be read");
    return bytes;
}

void WriteFile(const std::filesystem::path& file, std::string_view bytes) {
    // Together with the process id it keeps threads and processes that write the same file apart.
    static std::atomic<int> count = 0;
    std::filesystem::create_directories(file.parent_path());
    const std::string part = file.string() + ".part" + std::to_string(getpid()) + "-" + std::to_string(++count);
    std::ofstream stream(part, std::ios::binary);
    stream.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing flushes the last bytes, so a full disk is noticed before the rename.
    stream.close();
    if (!stream) throw std::runtime_error(part + ": can't be written");
    std::filesystem::rename(part, file);
}

}  // namespace Bake
