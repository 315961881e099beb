/*
 * Keeps a catalogue of entries by folder and key, filled from the index, and reads a text or makes
 * an asset only when it is first asked for. Find leads from the entry to its source and on to the
 * maker of its folder; the entry then owns the asset. Everything lies in one shared state that
 * Close empties, except the makers, which outlast it. They must be added before Open, which takes
 * a list for assets only when its name has a maker.
 */
#include "engine/data/content.h"

#include <map>
#include <optional>

#include "engine/base/log.h"
#include "engine/data/json.h"
#include "engine/data/loads.h"

namespace Engine {
namespace {

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

// The source is parsed from `listed` when that is filled, else read from `file`. A new entry that
// was put in by hand has neither and brings its source along.
struct Entry {
    std::string file;            // of a text, below the content's folder; empty for what the index holds
    std::string row;             // "content/lists/letter.json:7", of a text that is filled in for it
    std::string listed;          // what the index says of an asset: as text it takes a tenth of the memory
    std::optional<Json> source;  // read on first use; its address stays
    std::unique_ptr<Asset> asset;
    bool isBroken = false;  // can't be made, and that has been said
};

struct State {
    std::string folder;
    ByName<ByName<Entry>> entries;                  // by folder and key
    Json index = Json::Object();                    // the lists that others read
    // Whole nodes of the map, so the entries keep their addresses and their assets stay alive
    // until Close.
    std::vector<ByName<Entry>::node_type> removed;  // somebody may still use them
    std::vector<Asset*> made;
};
State state;

ByName<Content::Maker>& Kinds() {
    // Made on the first call, so that makers can be added while other statics are still being set
    // up, in whatever order that happens.
    static ByName<Content::Maker> kinds;
    return kinds;
}

Entry* FindEntry(std::string_view folder, std::string_view key) {
    const auto entries = state.entries.find(folder);
    if (entries == state.entries.end()) return nullptr;
    const auto found = entries->second.find(key);
    return found == entries->second.end() ? nullptr : &found->second;
}

// When reading throws, the source stays empty and the next call tries again.
const Json& SourceOf(Entry& entry) {
    if (!entry.source) {
        entry.source = entry.listed.empty() ? Json::Read(state.folder + "/" + entry.file)
                                            : Json::Parse(entry.listed, "index.json");
    }
    return *entry.source;
}

// "scenes/menus/songs.json" is the text "menus/songs" in "scenes".
Entry& ListText(const std::string& file, int line) {
    const std::size_t slash = file.find('/'), end = file.rfind(".json");
    if (slash == file.npos || end == file.npos || end < slash) {
        throw JsonError("index.json", line, "\"" + file + "\" is no text of the content");
    }
    // Only the first slash parts folder and key. In "scenes/menus/songs.json" it is at 6 and the
    // ending at 18, so the key is the 11 characters from 7 on.
    Entry& entry = state.entries[file.substr(0, slash)][file.substr(slash + 1, end - slash - 1)];
    entry.file = file;
    return entry;
}

void ListAssets(const Json& list) {
    ByName<Entry>& entries = state.entries[list.name];
    for (const Json& item : list.items) {
        if (item.items.empty()) throw JsonError("index.json", item.line, "an entry without a key");
        // The first item is the key, but the entire entry is kept, since the maker gets it as its
        // source.
        entries[item.items[0].text].listed = item.Write(false);
    }
}

}  // namespace

void Content::Open(const std::string& folder) {
    Close();
    // Read before anything is stored: if it throws, the catalogue is left empty.
    Json index = Json::Read(folder + "/index.json");
    state.folder = folder;
    for (Json& list : index.items) {
        if (list.name == "texts") {
            for (const Json& item : list.items) ListText(item.text, item.line);
        } else if (list.name == "rows") {
            // Here the item's name is the file to list and its text is the row that it was filled
            // in from.
            for (const Json& item : list.items) ListText(item.name, item.line).row = item.text;
        } else if (Kinds().contains(list.name)) {
            ListAssets(list);
        } else {
            state.index.Add(std::move(list));
        }
    }
}

void Content::Close() {
    Loads::ReleaseAll();
    // The newest goes first. Each is taken off the list before its hook runs, and an asset that a
    // hook still makes is disabled in its turn.
    while (!state.made.empty()) {
        Asset* asset = state.made.back();
        state.made.pop_back();
        Guarded("Disabling " + asset->Key(), asset, [asset] { asset->OnDisabled(); });
    }
    // Only now are the assets destroyed, so that each hook above could still reach the others.
    state = {};
}

const std::string& Content::Folder() { return state.folder; }

Asset* Content::Find(std::string_view folder, std::string_view key) {
    Entry* entry = FindEntry(folder, key);
    // An asset that exists is given back as it is; a broken one gives null without a second
    // message, until Put offers a new text.
    if (!entry || entry->asset || entry->isBroken) return entry ? entry->asset.get() : nullptr;
    const auto kind = Kinds().find(folder);
    if (kind == Kinds().end()) return nullptr;
    try {
        entry->asset = kind->second(SourceOf(*entry));
    } catch (const std::exception& error) {
        entry->isBroken = true;
        Log::Error("{0}/{1} can't be used: {2}", folder, key, error.what());
    }
    // A maker may also return null without throwing. That isn't marked as broken, so the next Find
    // asks it again.
    if (!entry->asset) return nullptr;

    // Key, list and number are set before OnMade, so that assets may name each other in a ring:
    // when A's hook finds B and B's hook finds A, B gets the stored A. Numbers start at 1.
    entry->asset->_key = key;
    state.made.push_back(entry->asset.get());
    entry->asset->_id = int(state.made.size());
    entry->asset->OnMade(*entry->source);
    return entry->asset.get();
}

std::vector<std::string> Content::KeysIn(std::string_view folder) {
    std::vector<std::string> keys;
    const auto entries = state.entries.find(folder);
    if (entries == state.entries.end()) return keys;
    // In the order of the alphabet, as the map sorts them, and also those that aren't made yet or
    // are broken.
    for (const auto& [key, entry] : entries->second) keys.push_back(key);
    return keys;
}

const Json* Content::Text(std::string_view folder, std::string_view key) {
    Entry* entry = FindEntry(folder, key);
    return entry ? &SourceOf(*entry) : nullptr;
}

std::string Content::FileOf(std::string_view folder, std::string_view key) {
    const Entry* entry = FindEntry(folder, key);
    // With a row this gives "content/lists/letter.json:7: data/cat.json". The name comes from the
    // arguments, so it also works when there is no such entry.
    std::string file = entry && !entry->row.empty() ? entry->row + ": " : "";
    return file.append(folder).append("/").append(key).append(".json");
}

std::vector<std::string> Content::Names(std::string_view key) {
    std::vector<std::string> names;
    Guarded(key, nullptr, [&] {
        if (const Json* list = Text("project", key)) {
            for (const Json& name : list->items) names.push_back(name.text);
        }
    });
    return names;
}

void Content::Put(std::string_view folder, std::string_view key, Json text) {
    Entry& entry = state.entries[std::string(folder)][std::string(key)];
    // Changes what Text gives and what a later Find makes. An asset that was already made from the
    // old text stays as it is.
    entry.source = std::move(text);
    entry.row.clear();
    entry.isBroken = false;
}

void Content::Remove(std::string_view folder, std::string_view key) {
    // Takes the node out without moving the entry, so pointers to its text and asset still hold.
    // The asset also stays in the list of those made, and is disabled at Close.
    auto entry = state.entries[std::string(folder)].extract(std::string(key));
    if (entry) state.removed.push_back(std::move(entry));
}

void Content::AddKind(std::string_view folder, Maker maker) { Kinds()[std::string(folder)] = std::move(maker); }
const Json& Content::Listed(std::string_view name) { return state.index[name]; }
const std::vector<Asset*>& Content::Made() { return state.made; }

}  // namespace Engine
