/*
 * Holds the progress of the present season in memory and writes changes through to a save file,
 * key by key. Enabling connects the channels and loads; the handlers and the direct writers load
 * first if need be, change the values in memory, then save the keys concerned. A change of season
 * files the present values under their season key and brings back those of the new season, if
 * there are some. Loading and saving tell listeners through two events, unless a save is silent.
 */
#include "advent/season/progress/profile_data.h"

#include <algorithm>

#include "advent/season/log.h"
#include "engine/device/save_file.h"
#include "engine/math/contains.h"
#include "engine/scene/registered.h"

namespace TC::World::Core::Profiles {

using namespace Engine;
using Tidewell::VorUziv::Core::GameEvents::VoidEventValue;

static const Registered<SOProfileAdventData> registered;

static SaveFile File() { return SaveFile(std::string(SOProfileAdventData::FILE_NAME)); }

void SOProfileAdventData::Describe(Fields& field) {
    FIELDS(field, _eventDataLoaded, _eventDataUpdated, _doHwmServer, _doWindowOpened, _doDayCompleted, _doItemCollected,
           _doHouseUnlocked);
}

void SOProfileAdventData::OnEnabled() {
    // Enabling twice without this would register each handler twice.
    _listening.Dispose();
    _listening.Add<int>(_doHwmServer.Get(), {this, &SOProfileAdventData::GE_SaveHwmServer});
    _listening.Add<int>(_doWindowOpened.Get(), {this, &SOProfileAdventData::GE_SaveWindowOpened});
    _listening.Add<int>(_doDayCompleted.Get(), {this, &SOProfileAdventData::GE_SaveDayCompleted});
    _listening.Add<std::string>(_doItemCollected.Get(), {this, &SOProfileAdventData::GE_SaveItemCollected});
    _listening.Add<VoidEventValue>(_doHouseUnlocked.Get(), {this, [this](VoidEventValue) { GE_SaveHouseUnlocked(); }});
    // Loading comes last because it raises an event: whoever answers it through a channel is
    // already heard.
    Load();
}

void SOProfileAdventData::OnDisabled() {
    _listening.Dispose();
    // Without resetting both, the next writer would take the emptied values for the saved ones and
    // write over the file.
    _stored = {};
    _loaded = false;
}

// Reading

template <class Visit>
void SOProfileAdventData::Stored::ForEach(Visit&& visit) {
    // Loading, the return of a season and Describe all go through this one list. A new field that
    // is missing here would be neither loaded nor kept with its season.
    visit(DataKeySeasonKey, seasonKey);
    visit(DataKeyHwmServer, hwmServer);
    visit(DataKeyLastServerUtcTicks, lastServerUtcTicks);
    visit(DataKeyDeviceUtcAtCaptureTicks, deviceUtcAtCaptureTicks);
    visit(DataKeyHasEverAnchored, hasEverAnchored);
    visit(DataKeyOpenedWindows, openedWindows);
    visit(DataKeyCompletedDays, completedDays);
    visit(DataKeyCollectedItems, collectedItems);
    visit(DataKeyHouseUnlocked, houseUnlocked);
    visit(DataKeyPlacedDecorations, placedDecorations);
    visit(DataKeyTreeBaubles, treeBaubles);
}

void SOProfileAdventData::Stored::Describe(Fields& field) { ForEach(field); }

void SOProfileAdventData::Load() {
    _stored.ForEach([this](std::string_view key, auto& value) { LoadKey(key, value); });
    LoadSeasonKey();
    // Set before the event is raised, since a listener that writes in answer calls EnsureLoaded,
    // which would otherwise load again and raise the event again.
    _loaded = true;
    if (_eventDataLoaded) _eventDataLoaded->Raise();
}

// The key stands in the file three times: one wrong byte would make another season of it.
void SOProfileAdventData::LoadSeasonKey() {
    std::vector<std::string> spares;
    LoadKey(DataKeySeasonKeySpares, spares);
    // Two equal spares outvote the main key: with main A and spares B, B the season is B. With
    // spares B, C, or none, A stays and all three are written anew. An empty main key is not
    // written.
    if (spares.size() == 2 && spares[0] == spares[1]) _stored.seasonKey = spares[0];
    else if (!_stored.seasonKey.empty()) SaveSeasonKey();
}

// Whoever compares with what is saved, or adds to it, needs it: also before the asset is enabled and after that.
void SOProfileAdventData::EnsureLoaded() {
    // Load raises the loaded event, so a first write can raise it too.
    if (!_loaded) Load();
}

template <class T>
void SOProfileAdventData::LoadKey(std::string_view key, T& value) {
    SaveProblem problem;
    value = File().Read<T>(key, {}, &problem);
    if (!problem) return;
    Log::Warning(this, "[SOProfileAdventData] Failed loading {0}, deleting it | {1}", key, problem.text);
    // The copy has to be made before the key is deleted, or nothing would be left to copy.
    Log::Info(this, "{0} is kept as {1}", key, File().KeepCopy(key));
    DeleteKey(key);
}

// These readers don't load: before the first load and after disabling they answer from empty
// lists.
bool SOProfileAdventData::HasOpenedWindow(int day) const { return Contains(_stored.openedWindows, day); }
bool SOProfileAdventData::HasCompletedDay(int day) const { return Contains(_stored.completedDays, day); }
bool SOProfileAdventData::HasCollectedItem(std::string_view itemId) const {
    return Contains(_stored.collectedItems, itemId);
}

// Writing

template <class T>
void SOProfileAdventData::Save(std::string_view key, const T& value, bool silentUpdate) {
    SaveProblem problem;
    File().Write(key, value, &problem);
    Report(problem, key);
    // Silent saves are parts of a larger change, or concern the season key or the server's time.
    if (!silentUpdate && _eventDataUpdated) _eventDataUpdated->Raise();
}

void SOProfileAdventData::SaveAtOnce(const std::function<void()>& changes) {
    SaveProblem problem;
    // Each Save within reports its own problem; this one belongs to the batch as a whole.
    File().AtOnce(changes, &problem);
    Report(problem, "changes");
}

// Problems end in the log and callers aren't told. Storage and permission concern the whole file,
// so those messages name it instead of the key.
void SOProfileAdventData::Report(const SaveProblem& problem, std::string_view key) {
    switch (problem.kind) {
        case SaveProblem::Kind::None: break;
        case SaveProblem::Kind::Storage:
            Log::Error(this, "[SOProfileAdventData] {0} is open elsewhere or the storage is full | {1}", FILE_NAME,
                       problem.text);
            break;
        case SaveProblem::Kind::Permission:
            Log::Error(this, "[SOProfileAdventData] No permission to write {0} | {1}", FILE_NAME, problem.text);
            break;
        case SaveProblem::Kind::Other:
            Log::Error(this, "[SOProfileAdventData] Failed saving {0} | {1}", key, problem.text);
            break;
    }
}

void SOProfileAdventData::DeleteKey(std::string_view key) {
    SaveProblem problem;
    File().Delete(key, &problem);
    if (problem) Log::Warning(this, "[SOProfileAdventData] Failed deleting {0} | {1}", key, problem.text);
}

// Makes the lists behave like sets in order of arrival: adding day 3 to [1, 3] writes nothing and
// raises no event. completedDayCount() relies on it, being just the size of the list.
template <class T>
void SOProfileAdventData::AddAndSave(std::vector<T>& list, const T& value, std::string_view key) {
    // The list is a part of _stored. Loading assigns to its members in place, so the reference
    // stays valid and sees the loaded values.
    EnsureLoaded();
    if (Contains(list, value)) return;
    list.push_back(value);
    Save(key, list);
}

void SOProfileAdventData::GE_SaveWindowOpened(int day) { AddAndSave(_stored.openedWindows, day, DataKeyOpenedWindows); }
void SOProfileAdventData::GE_SaveDayCompleted(int day) { AddAndSave(_stored.completedDays, day, DataKeyCompletedDays); }
void SOProfileAdventData::GE_SaveItemCollected(std::string itemId) {
    if (!itemId.empty()) AddAndSave(_stored.collectedItems, itemId, DataKeyCollectedItems);
}

void SOProfileAdventData::GE_SaveHwmServer(int day) {
    EnsureLoaded();
    // The mark only rises, and not beyond the last day: from 5, a 3 is ignored and a 30 is stored
    // as 24. Negative days become 0 and change nothing.
    day = std::clamp(day, 0, AdventTotalDays);
    if (_stored.hwmServer >= day) return;
    _stored.hwmServer = day;
    Save(DataKeyHwmServer, day);
}

void SOProfileAdventData::GE_SaveHouseUnlocked() {
    EnsureLoaded();
    if (_stored.houseUnlocked) return;
    _stored.houseUnlocked = true;
    Save(DataKeyHouseUnlocked, true);
}

bool SOProfileAdventData::SaveServerAnchor(std::int64_t serverTicks, std::int64_t deviceTicks) {
    EnsureLoaded();
    // An equal or earlier server time is refused, and the device's time with it, since the two
    // ticks belong to the same moment.
    if (serverTicks <= _stored.lastServerUtcTicks) return false;
    _stored.hasEverAnchored = true;
    _stored.lastServerUtcTicks = serverTicks;
    _stored.deviceUtcAtCaptureTicks = deviceTicks;
    // Saved together, so that the file doesn't pair a new server time with an old device time.
    SaveAtOnce([&] {
        Save(DataKeyDeviceUtcAtCaptureTicks, deviceTicks, true);
        Save(DataKeyLastServerUtcTicks, serverTicks, true);
        Save(DataKeyHasEverAnchored, true, true);
    });
    return true;
}

// Seasons

bool SOProfileAdventData::EnsureSeason(const std::string& newSeasonKey) {
    EnsureLoaded();
    if (newSeasonKey.empty() || newSeasonKey == _stored.seasonKey) return false;
    // Progress that has no season key yet is not cleared: it just gets the new key, and the answer
    // is false.
    const bool hasEarlierSeason = !_stored.seasonKey.empty();
    SaveAtOnce([&] {
        if (hasEarlierSeason) ChangeSeason(newSeasonKey);
        // Must follow ChangeSeason, which files the old progress under the key still in _stored
        // and then replaces _stored.
        _stored.seasonKey = newSeasonKey;
        SaveSeasonKey();
    });
    return hasEarlierSeason;
}

void SOProfileAdventData::ChangeSeason(const std::string& newSeasonKey) {
    std::map<std::string, Stored> others;
    // Read before ClearAdventData, which deletes this key too, and saved again after it.
    LoadKey(DataKeyOtherSeasons, others);
    others[_stored.seasonKey] = _stored;
    // Taking the new season out keeps each season in one place: going from A to B with {B} filed
    // leaves {A} filed and B present.
    const auto returning = others.extract(newSeasonKey);
    ClearAdventData();
    Save(DataKeyOtherSeasons, others, true);
    // A season that wasn't filed starts from the defaults that ClearAdventData has left.
    if (!returning) return;
    _stored = returning.mapped();
    _stored.ForEach([this](std::string_view key, const auto& value) { Save(key, value, true); });
    Log::Info(this, "[SOProfileAdventData] The progress of season {0} has returned", newSeasonKey);
}

void SOProfileAdventData::SaveSeasonKey() {
    Save(DataKeySeasonKey, _stored.seasonKey, true);
    Save(DataKeySeasonKeySpares, std::vector(2, _stored.seasonKey), true);
}

void SOProfileAdventData::ClearAdventData() {
    _stored = {};
    for (const std::string_view key : DataKeys) DeleteKey(key);
    for (const std::string_view key : {DataKeySeasonKeySpares, DataKeyOtherSeasons}) DeleteKey(key);
}

// Decorating

void SOProfileAdventData::SaveHouseMove(const std::string& id, Vec2 normalizedPos,
                                        const std::vector<std::string>& droppedIds) {
    // Returning here also spares a write and an event for a move that names nothing.
    if (id.empty()) return;
    EnsureLoaded();
    auto& items = _stored.placedDecorations.items;
    // Retired and dropped things leave the saved list with this move, not before.
    items = AdventPlacedDecoration::PlacedLastInHouse(items, {id, normalizedPos.x, normalizedPos.y}, droppedIds);
    Save(DataKeyPlacedDecorations, _stored.placedDecorations);
}

void SOProfileAdventData::SaveTreeBaubles(AdventPlacedDecoration::List baubles) {
    EnsureLoaded();
    // The given list replaces the saved one entirely, except for entries without an id.
    std::erase_if(baubles, [](const auto& bauble) { return bauble.itemId.empty(); });
    _stored.treeBaubles.items = std::move(baubles);
    Save(DataKeyTreeBaubles, _stored.treeBaubles);
}

void SOProfileAdventData::ClearHouseMovesAndTree() {
    EnsureLoaded();
    _stored.placedDecorations = _stored.treeBaubles = {};
    // Each of the two saves raises the updated event. Days, windows, items and the unlocked house
    // stay, as the log line shows.
    Save(DataKeyPlacedDecorations, _stored.placedDecorations);
    Save(DataKeyTreeBaubles, _stored.treeBaubles);
    Game::AdventCalendar::AdventLog::Info(
        this, "{0} completed day(s), {1} opened window(s), {2} collected item(s), house unlocked {3}, season '{4}'",
        completedDayCount(), openedWindows().size(), collectedItemIds().size(), houseUnlocked(), seasonKey());
}

}  // namespace TC::World::Core::Profiles
