#pragma once
#include <filesystem>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "tools/bake/fingerprint.h"

namespace Engine {
class Json;
}

namespace Bake {

// The folder that is being filled. What takes time to make is kept in files that are named after all that they were
// made of. So a file that is there is right, an interrupted run loses only what it was working on, and the app can go
// on reading an old index until the new one is complete. May be used from several threads.
// Several checkouts can share what they make: the environment's BAKE_CACHE names a folder for it.
class Output {
public:
    explicit Output(std::filesystem::path folder);

    const std::filesystem::path& Folder() const { return _folder; }

    // Whether the last complete run saw the same, and all that it made is still there.
    bool IsUpToDate(const Fingerprint& everything) const;

    // From here on what the last complete run said counts no more.
    void Begin();

    bool Has(const std::string& file);  // and if so, it stays
    void Write(const std::string& file, std::string_view bytes);
    std::string Read(const std::string& file) const;

    // Notes about something made earlier.
    std::optional<Engine::Json> Recall(const Fingerprint& made);
    void Remember(const Fingerprint& made, const Engine::Json& notes);

    // Puts the new index in place and removes all files that this run neither wrote nor asked for.
    void Finish(const Engine::Json& index, const Fingerprint& everything);

private:
    void Stay(const std::string& file);
    bool Borrow(const std::string& file);

    std::filesystem::path _folder;
    std::filesystem::path _shared;  // empty: nothing is shared
    std::mutex _mutex;
    std::set<std::string> _staying;
};

}  // namespace Bake
