#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "advent/season/progress/placed_decoration.h"
#include "advent/season/progress/profile_events.h"
#include "engine/math/vec.h"

namespace Engine {
struct SaveProblem;
}

namespace TC::World::Core::Profiles {

// What the child has reached in the advent. Every change is safe in a file of its own when the call returns, each value
// under its own key, so that damage to one costs no other.
//
// Each season begins anew. What was reached in others is kept, and returns with its season: whoever names the season
// from afar may have been wrong.
//
// The calendar and the house tell of windows, days and items through channels; the rest is called directly.
class SOProfileAdventData : public Engine::DataAsset {
public:
    static constexpr std::string_view FILE_NAME = "advent-profile.es3";
    static constexpr int AdventTotalDays = 24;

    static constexpr std::string_view DataKeySeasonKey = "profile-advent-season-key";
    static constexpr std::string_view DataKeyHwmServer = "profile-advent-hwm-server";
    static constexpr std::string_view DataKeyLastServerUtcTicks = "profile-advent-last-server-utc-ticks";
    static constexpr std::string_view DataKeyDeviceUtcAtCaptureTicks = "profile-advent-device-utc-at-capture-ticks";
    static constexpr std::string_view DataKeyHasEverAnchored = "profile-advent-has-ever-anchored";
    static constexpr std::string_view DataKeyOpenedWindows = "profile-advent-opened-windows";
    static constexpr std::string_view DataKeyCompletedDays = "profile-advent-completed-days";
    static constexpr std::string_view DataKeyCollectedItems = "profile-advent-collected-items";
    static constexpr std::string_view DataKeyHouseUnlocked = "profile-advent-house-unlocked";
    static constexpr std::string_view DataKeyPlacedDecorations = "profile-advent-placed-decorations";
    static constexpr std::string_view DataKeyTreeBaubles = "profile-advent-tree-baubles";

    // Of the present season, in the order in which they are deleted.
    static constexpr std::array DataKeys{
        DataKeyHwmServer,       DataKeyLastServerUtcTicks, DataKeyDeviceUtcAtCaptureTicks,
        DataKeyHasEverAnchored, DataKeyOpenedWindows,      DataKeyCompletedDays,
        DataKeyCollectedItems,  DataKeyHouseUnlocked,      DataKeyPlacedDecorations,
        DataKeyTreeBaubles,     DataKeySeasonKey,
    };
    static constexpr std::string_view DataKeySeasonKeySpares = "profile-advent-season-key-spares";
    static constexpr std::string_view DataKeyOtherSeasons = "profile-advent-other-seasons";

    const std::string& seasonKey() const { return _stored.seasonKey; }
    int hwmServer() const { return _stored.hwmServer; }  // the highest day that a server ever granted
    std::int64_t lastServerUtcTicks() const { return _stored.lastServerUtcTicks; }
    std::int64_t deviceUtcAtCaptureTicks() const { return _stored.deviceUtcAtCaptureTicks; }
    bool hasEverAnchored() const { return _stored.hasEverAnchored; }
    bool houseUnlocked() const { return _stored.houseUnlocked; }
    int completedDayCount() const { return int(_stored.completedDays.size()); }
    const std::vector<int>& openedWindows() const { return _stored.openedWindows; }
    const std::vector<std::string>& collectedItemIds() const { return _stored.collectedItems; }
    const AdventPlacedDecoration::List& houseMoves() const { return _stored.placedDecorations.items; }
    const AdventPlacedDecoration::List& treeBaubles() const { return _stored.treeBaubles.items; }
    bool HasOpenedWindow(int day) const;
    bool HasCompletedDay(int day) const;
    bool HasCollectedItem(std::string_view itemId) const;

    // True when the progress that was there belonged to another season and has made way.
    bool EnsureSeason(const std::string& newSeasonKey);
    // Keeps the latest moment in which a server was heard, as ticks by its clock and by the device's.
    bool SaveServerAnchor(std::int64_t serverTicks, std::int64_t deviceTicks);

    // What is told within `changes` is saved together: a reward never without its day.
    void SaveAtOnce(const std::function<void()>& changes);

    // The handlers of the channels.
    void GE_SaveHwmServer(int day);
    void GE_SaveWindowOpened(int day);
    void GE_SaveDayCompleted(int day);
    void GE_SaveItemCollected(std::string itemId);
    void GE_SaveHouseUnlocked();

    void SaveHouseMove(const std::string& id, Engine::Vec2 normalizedPos,
                       const std::vector<std::string>& droppedIds = {});
    void SaveTreeBaubles(AdventPlacedDecoration::List baubles);
    void ClearHouseMovesAndTree();
    void ClearAdventData();  // of all seasons, for good
    void DoReset() { ClearAdventData(); }

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    using Event_Void = Tidewell::VorUziv::Core::GameEvents::GameEvent_Void;
    using Event_Int = Tidewell::VorUziv::Core::GameEvents::GameEvent_Int;
    using Event_String = Tidewell::VorUziv::Core::GameEvents::GameEvent_String;

    struct Stored {
        std::string seasonKey;
        int hwmServer = 0;
        std::int64_t lastServerUtcTicks = 0, deviceUtcAtCaptureTicks = 0;
        bool hasEverAnchored = false;
        std::vector<int> openedWindows, completedDays;
        std::vector<std::string> collectedItems;
        bool houseUnlocked = false;
        AdventPlacedDecorationListWrapper placedDecorations, treeBaubles;

        template <class Visit>
        void ForEach(Visit&& visit);  // value, with its key
        void Describe(Engine::Fields& field);
    };

    void Load();
    void LoadSeasonKey();
    void SaveSeasonKey();
    void ChangeSeason(const std::string& newSeasonKey);
    void EnsureLoaded();
    template <class T>
    void LoadKey(std::string_view key, T& value);
    void DeleteKey(std::string_view key);
    template <class T>
    void Save(std::string_view key, const T& value, bool silentUpdate = false);
    void Report(const Engine::SaveProblem& problem, std::string_view key);
    template <class T>
    void AddAndSave(std::vector<T>& list, const T& value, std::string_view key);

    Engine::Ref<Event_Void> _eventDataLoaded, _eventDataUpdated;
    Engine::Ref<Event_Int> _doHwmServer, _doWindowOpened, _doDayCompleted;
    Engine::Ref<Event_String> _doItemCollected;
    Engine::Ref<Event_Void> _doHouseUnlocked;

    Stored _stored;
    bool _loaded = false;
    AdventProfileEvents _listening;
};

}  // namespace TC::World::Core::Profiles
