#include "engine/device/save_file.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <ranges>
#include <system_error>

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/device/mending.h"
#include "engine/device/user_files.h"
#include "engine/scene/calls.h"
#include "engine/scene/text/json_fields.h"

namespace Engine {
namespace {

// One line of the file: { "key": "Version", "type": "int", "value": 1 }, always in this order. Lines are read one by
// one, so that a damaged one costs no other, and written back as they were found.
struct Entry {
    std::string key;  // empty: damaged, and kept nowhere else yet
    std::string line;
    bool holdsMore = false;  // than could be read: damage, or what another version knows
};
using Entries = std::vector<Entry>;
constexpr std::string_view Beginning = R"({"key":)";

struct File {
    Entries entries;
    std::optional<std::system_error> readError = {};
    bool isSafe = true;       // on the disk, as it is here
    bool isChanging = false;  // there is more to come that belongs together
};
std::map<std::string, File> files;  // those that were used in this run; they stay until the next one
const AtStart reset([] { files.clear(); });

auto Find(Entries& entries, std::string_view key) { return std::ranges::find(entries, key, &Entry::key); }

void Store(const std::string& name) {
    File& file = files.at(name);
    file.isSafe = false;
    if (file.isChanging) return;
    if (file.readError && UserFiles::Read(name)) throw std::system_error(*file.readError);
    file.readError.reset();  // there was none that could be overwritten
    std::string text;
    for (const Entry& entry : file.entries) text += entry.line + "\n";
    if (text.empty()) UserFiles::Remove(name);
    else UserFiles::Write(name, text);
    file.isSafe = true;
}

// A member whose name is damaged is known by its place.
Json ParseEntry(const std::string& name, const std::string& line) {
    constexpr std::array members{"key", "type", "value"};
    Json entry = Json::Parse(line, name);
    for (std::size_t i = 0; i < members.size() && entry.items.size() == members.size(); ++i) {
        if (!entry.Find(members[i])) entry.items[i].name = members[i];
    }
    return entry;
}

// Returns what is wrong with a damaged entry.
std::string ReadKey(const std::string& name, Entry& entry) {
    try {
        entry.key = ParseEntry(name, entry.line)["key"].text;
        return entry.key.empty() ? "an entry has no key" : "";
    } catch (const std::exception& error) {
        return error.what();
    }
}

// Two entries whose line break was lost are both whole.
std::optional<std::pair<Entry, Entry>> Split(const std::string& name, const std::string& line) {
    int tries = 100;  // what is no save at all must not take long
    for (std::size_t at = line.find(Beginning, 1); at != line.npos && --tries > 0; at = line.find(Beginning, at + 1)) {
        for (const std::size_t end : {at, at - 1}) {  // what stands for the line break may still be there
            std::pair<Entry, Entry> both{{{}, line.substr(0, end)}, {{}, line.substr(at)}};
            if (ReadKey(name, both.first).empty() && ReadKey(name, both.second).empty()) return both;
        }
    }
    return {};
}

// Returns what is wrong with the first damaged line.
std::string Parse(const std::string& name, std::string_view text, Entries& entries) {
    std::string problem;
    for (const auto part : std::views::split(text, '\n')) {
        Entry entry{{}, {part.begin(), part.end()}};
        if (entry.line.empty()) continue;
        const std::string wrong = ReadKey(name, entry);
        if (problem.empty()) problem = wrong;
        if (!entries.empty() && entries.back().key.empty() && !entry.line.starts_with(Beginning)) {
            entries.back().line += "\n" + entry.line;  // the break between them comes from damage
            continue;
        }
        if (auto both = wrong.empty() ? std::nullopt : Split(name, entry.line)) {
            entries.push_back(std::move(both->first));
            entry = std::move(both->second);
        }
        entries.push_back(std::move(entry));
    }
    return problem;
}

// What can be read of damaged entries counts from now on. They themselves stay beside it until there is a copy.
void Mend(const std::string& name, Entries& entries) {
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const auto rest = entries[i].key.empty() ? Mended(entries[i].line) : std::nullopt;
        if (!rest) continue;
        Entry mended{{}, rest->Write(false)};
        const bool hasKey = ReadKey(name, mended).empty();
        if (hasKey && Find(entries, mended.key) == entries.end()) entries.push_back(std::move(mended));
    }
}

// The damaged file stays in its place until the repaired one is safe.
void Repair(const std::string& name, const std::string& problem, Entries& entries) {
    Mend(name, entries);
    Log::Error("The save file {0} is damaged ({1}). The {2} entries that can be read are used", name, problem,
               std::ranges::count_if(entries, [](const Entry& entry) { return !entry.key.empty(); }));
    Guarded("Repairing the save file " + name, nullptr, [&] {
        const std::string copy = UserFiles::KeepCopy(name, "damaged");
        std::erase_if(entries, [](const Entry& entry) { return entry.key.empty(); });
        Store(name);
        Log::Info("The damaged save file {0} is kept as {1}", name, copy);
    });
}

// Nothing when it can't be read at present; then `problem` says why.
std::string TextOf(const std::string& name, std::optional<std::system_error>& problem) {
    try {
        return UserFiles::Read(name).value_or("");
    } catch (const std::system_error& error) {
        problem = error;
        Log::Error(
            "The save file {0} can't be read ({1}). If there is one it stays as it is, and nothing is saved until the "
            "next start",
            name, error.what());
    } catch (const std::exception& error) {
        const std::string kept = UserFiles::SetAside(name, "unreadable");
        Log::Error("The save file {0} can't be read and begins anew; it is kept as {1}: {2}", name, kept, error.what());
    }
    return {};
}

Entries& Open(const std::string& name) {
    if (const auto known = files.find(name); known != files.end()) return known->second.entries;
    std::optional<std::system_error> readError;
    const std::string text = TextOf(name, readError);
    File& file = files[name];
    file.readError = readError;
    const std::string problem = Parse(name, text, file.entries);
    if (!problem.empty()) Repair(name, problem, file.entries);
    return file.entries;
}

// Keeps an entry under another key, too, and returns that.
std::string AddCopy(const std::string& name, Entries& entries, const Entry& entry) {
    Json copy = ParseEntry(name, entry.line);
    std::string key;
    for (int number = 1; key.empty() || Find(entries, key) != entries.end(); ++number) {
        key = entry.key + " copy " + std::to_string(number);
    }
    copy.Set("key", key);
    entries.push_back({key, copy.Write(false)});
    return key;
}

SaveProblem::Kind KindOf(const std::error_code& code) {
    const bool isForbidden = code == std::errc::permission_denied || code == std::errc::operation_not_permitted ||
                             code == std::errc::read_only_file_system;
    return isForbidden ? SaveProblem::Kind::Permission : SaveProblem::Kind::Storage;
}

void TryAgainLater() {
    const Callback<> tryAgain([] { SaveFile::TryAgain(); });
    if (!Calls::IsWaiting(tryAgain)) Calls::Add(30, tryAgain, true);
}

// Runs one piece of work. What goes wrong is told to the caller who wants to know, else to the log.
template <class Work>
void Try(const std::string& name, std::string_view what, std::string_view key, SaveProblem* problem, const Work& work) {
    SaveProblem found;
    try {
        work();
    } catch (const std::system_error& error) {
        found = {KindOf(error.code()), error.what()};
        TryAgainLater();
    } catch (const std::exception& error) {
        found = {SaveProblem::Kind::Other, error.what()};
    }
    if (problem) *problem = found;
    else if (found) Log::Error("{0} {1} in the save file {2} has failed: {3}", what, key, name, found.text);
}

// Keeps its first mistakes instead of logging them.
class EntryReader : public JsonReader {
public:
    EntryReader(const Json& value, const std::string& file) : JsonReader(value, {file}, true) {}
    void Mistake(std::string_view what) override {
        std::string& first = IsInMember() ? mistakeWithin : mistake;
        if (first.empty()) first = what;
    }
    std::string mistake;        // the value isn't what it should be
    std::string mistakeWithin;  // only a member of it isn't
};

// One wrong byte makes no type of another.
bool IsType(std::string_view type) {
    for (const std::string_view many : {"list of ", "map of "}) {
        if (type.starts_with(many)) return IsType(type.substr(many.size()));
    }
    constexpr std::array<std::string_view, 5> plain{"bool", "int", "float", "string", "record"};
    return std::ranges::find(plain, type) != plain.end();
}

// Takes out of a plain list what can't be one of its items, such as a 1.2 that was 1,2: read as nothing it would count.
bool DropStrangers(Json& list, const std::string& type) {
    const auto drop = [&list](Json::Kind kind) {
        return std::erase_if(list.items, [kind](const Json& item) { return item.kind != kind; }) > 0;
    };
    return type == "list of int" ? drop(Json::Kind::Integer) : type == "list of string" && drop(Json::Kind::Text);
}

// JSON has no infinity and no not-a-number. With 0 in their place the rest of the entry can still be read.
void MakeFinite(Json& value) {
    if (value.kind == Json::Kind::Real && !std::isfinite(value.real)) value.real = 0;
    for (Json& item : value.items) MakeFinite(item);
}

}  // namespace

bool SaveFile::Has(std::string_view key, SaveProblem* problem) const {
    bool hasKey = false;
    Try(_name, "Looking for", key, problem, [&] {
        Entries& entries = Open(_name);
        hasKey = Find(entries, key) != entries.end();
    });
    return hasKey;
}

std::vector<std::string> SaveFile::Keys() const {
    std::vector<std::string> keys;
    Try(_name, "Looking for", "all entries", nullptr, [&] {
        for (const Entry& entry : Open(_name)) keys.push_back(entry.key);
    });
    std::erase(keys, "");
    return keys;
}

bool SaveFile::ReadEntry(std::string_view key, const std::string& type, const Describe& fill,
                         SaveProblem* problem) const {
    bool isRead = false;
    Try(_name, "Reading", key, problem, [&] {
        Entries& entries = Open(_name);
        const auto entry = Find(entries, key);
        if (entry == entries.end()) return;
        entry->holdsMore = true;  // unless all of it can be read
        const Json json = ParseEntry(_name, entry->line);
        const std::string& found = json["type"].text;
        if (found != type && IsType(found)) throw std::runtime_error("it is of type " + found + ", not " + type);
        if (!json.Find("value")) throw std::runtime_error("it has no value");
        Json value = json["value"];
        const bool hadStrangers = DropStrangers(value, type);
        if (hadStrangers && value.items.empty()) throw std::runtime_error("it is no " + type);
        EntryReader reader(value, _name);
        if (hadStrangers) reader.mistakeWithin = "some of its items belong into no " + type;
        fill(reader);
        if (!reader.mistake.empty()) throw std::runtime_error(reader.mistake);
        if (!reader.mistakeWithin.empty()) {
            Log::Error("A part of {0} can't be read and begins anew: {1}", key, reader.mistakeWithin);
        }
        entry->holdsMore = !reader.mistakeWithin.empty() || reader.HasIgnored();
        isRead = true;
    });
    return isRead;
}

void SaveFile::WriteEntry(std::string_view key, const std::string& type, const Describe& list,
                          SaveProblem* problem) const {
    Try(_name, "Writing", key, problem, [&] {
        JsonWriter writer;
        list(writer);
        Json json;
        json.Set("key", std::string(key));
        json.Set("type", type);
        MakeFinite(json.Set("value", writer.TakeText()));

        Entries& entries = Open(_name);
        auto entry = Find(entries, key);
        if (entry != entries.end() && std::exchange(entry->holdsMore, false)) {
            const std::string copy = AddCopy(_name, entries, Entry(*entry));
            Log::Warning("{0} held more than could be read: it is kept as {1}", key, copy);
            entry = Find(entries, key);
        }
        if (entry == entries.end()) entry = entries.insert(entry, {std::string(key), {}});
        entry->line = json.Write(false);
        Store(_name);
    });
}

void SaveFile::Delete(std::string_view key, SaveProblem* problem) const {
    Try(_name, "Deleting", key, problem, [&] {
        Entries& entries = Open(_name);
        const auto entry = Find(entries, key);
        if (entry == entries.end()) return;
        entries.erase(entry);
        Store(_name);
    });
}

std::string SaveFile::KeepCopy(std::string_view key, SaveProblem* problem) const {
    std::string name;
    Try(_name, "Copying", key, problem, [&] {
        Entries& entries = Open(_name);
        const auto entry = Find(entries, key);
        if (entry == entries.end()) throw std::runtime_error("there is no such entry");
        entry->holdsMore = false;
        name = AddCopy(_name, entries, Entry(*entry));
        Store(_name);
    });
    return name;
}

void SaveFile::AtOnce(const std::function<void()>& changes, SaveProblem* problem) const {
    Try(_name, "Changing", "entries", problem, [&] {
        Open(_name);
        File& file = files.at(_name);
        const File before = file;
        file.isChanging = true;
        try {
            changes();
        } catch (...) {
            file = before;
            throw;
        }
        file.isChanging = before.isChanging;  // it may be a part of a larger change
        if (!file.isSafe) Store(_name);
    });
}

void SaveFile::DeleteAll(SaveProblem* problem) const {
    Try(_name, "Deleting", "everything", problem, [&] {
        File& file = files[_name];  // whatever it holds
        file.entries.clear();
        file.readError.reset();
        Store(_name);
    });
}

bool SaveFile::TryAgain() {
    bool isAllSafe = true;
    for (const auto& [name, file] : files) {
        if (file.isSafe) continue;
        try {
            Store(name);
            Log::Info("The save file {0} could be written again", name);
        } catch (const std::exception&) {  // the first failure was told
            isAllSafe = false;
        }
    }
    if (!isAllSafe) TryAgainLater();
    return isAllSafe;
}

}  // namespace Engine
