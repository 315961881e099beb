/*
 * Finds texts by table and key, in the nearest locale that has them. Read fills the tables from
 * the content, either when Find first needs them or through Initialise, and settles the task that
 * callers of Initialise share. SetLocale empties the tables, so that the next Find reads again.
 * Apart from that, the state holds the loads of assets that entries have named, until
 * ReleaseAsset.
 */
#include "engine/data/text_tables.h"

#include <map>
#include <vector>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/data/json.h"
#include "engine/data/workers.h"

namespace Engine {
namespace {

struct State {
    std::string locale = "en", fallback = "en";
    bool isSynchronous = false;
    bool hasBegun = false;
    bool isRead = false;
    TaskSource<> initialisation;
    std::map<std::string, std::vector<const Json*>, std::less<>> tables;  // by name: the nearest locale first
    std::map<std::string, LoadHandle, std::less<>> assets;                // by table and key
};
State state;
const AtStart reset([] { state = {}; });

// "de-AT", "de", "en"
std::vector<std::string> Locales() {
    std::vector<std::string> locales{state.locale};
    // Without a region the second equals the first and is skipped: "en" with the fallback "en"
    // gives just "en".
    for (const std::string& next : {state.locale.substr(0, state.locale.find('-')), state.fallback}) {
        if (next != locales.back()) locales.push_back(next);
    }
    return locales;
}

void Read() {
    // Set before the reading, so a table that failed isn't tried again until SetLocale clears the
    // flag.
    if (std::exchange(state.isRead, true)) return;
    const std::vector<std::string> keys = Content::KeysIn("tables");
    std::exception_ptr failure;
    for (const std::string& locale : Locales()) {
        for (const std::string& key : keys) {
            // The slash keeps "de" from taking the keys of "de-AT".
            if (!key.starts_with(locale + "/")) continue;
            try {
                const std::string name = key.substr(locale.size() + 1);
                // Both de/story and de/story/intro go to the table story. As the outer loop begins
                // with the nearest locale, its texts come first here.
                state.tables[name.substr(0, name.find('/'))].push_back(Content::Text("tables", key));
            } catch (const JsonError& error) {
                Log::Error("A table of texts can't be used: {0}", error.what());
                failure = std::current_exception();
            }
        }
    }
    if (!failure) return state.initialisation.Complete();
    state.initialisation.Fail(failure);
    state.initialisation.GetTask().Failure();  // it has been logged
}

std::string NameOf(std::string_view table, std::string_view key) { return std::string(table) + "/" + std::string(key); }

}  // namespace

Task<> TextTables::Initialise() {
    // When Find has read the tables in the meantime, the posted Read returns at once.
    if (state.isSynchronous) Read();
    else if (!std::exchange(state.hasBegun, true)) Workers::Post(Read);
    return state.initialisation.GetTask();
}

void TextTables::SetSynchronous(bool isSynchronous) { state.isSynchronous = isSynchronous; }

const std::string& TextTables::Locale() { return state.locale; }

void TextTables::SetLocale(std::string locale, std::string fallback) {
    state.locale = std::move(locale);
    state.fallback = std::move(fallback);
    state.tables.clear();
    state.isRead = false;
}

const std::string* TextTables::Find(std::string_view table, std::string_view key) {
    Read();
    const auto found = state.tables.find(table);
    if (found == state.tables.end()) return nullptr;
    for (const Json* texts : found->second) {
        // A key missing here is sought in the next locale. An entry that is no text gives an empty
        // string, not null.
        if (const Json* entry = texts->Find(key)) return &entry->text;
    }
    return nullptr;
}

LoadHandle TextTables::LoadAsset(const Referable* owner, std::string_view folder, std::string_view table,
                                 std::string_view key) {
    const std::string* asset = Find(table, key);
    if (!asset) return {};
    LoadHandle& kept = state.assets[NameOf(table, key)];
    // Has no owner, so that it lasts until ReleaseAsset; the caller's load below ends on its own.
    if (!kept.IsValid()) kept = Load(nullptr, folder, {*asset});
    return Load(owner, folder, {*asset});
}

void TextTables::ReleaseAsset(std::string_view table, std::string_view key) {
    const auto kept = state.assets.find(NameOf(table, key));
    if (kept == state.assets.end()) return;
    kept->second.Release();
    state.assets.erase(kept);
}

}  // namespace Engine
