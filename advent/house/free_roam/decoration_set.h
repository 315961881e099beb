#pragma once
#include <map>
#include <set>

#include "advent/season/days/calendar_config.h"
#include "advent/season/house_entry_mode.h"
#include "advent/season/progress/placed_decoration.h"
#include "engine/draw/sorting_group.h"

namespace TC::World::Game::AdventCalendar {

class AdventDecorationSlotArea;
class AdventHouse_Logic;
class AdventSceneSticker;

// All that can be moved about in the house, and the stack of what the child has moved: the last one lies on top. Who
// stands in several rooms is there once while the whole house is open.
class AdventDecorationSet : public Engine::Component {
public:
    using Moves = Core::Profiles::AdventPlacedDecoration::List;

    void Restore(Moves saved, AdventHouseEntryMode mode, const AdventCalendarConfig* config);
    void AddStickers(int day, const std::vector<AdventSceneSticker*>& stickers);

    void BeginFreePlay(const AdventCalendarConfig* config);
    std::vector<std::string> FreePlaySetAsideIds() const;
    void SetMode(AdventHouseEntryMode mode, bool isInteractive);
    void ApplyTapTargets(float fitHalfHeight);

    AdventDecorationSlotArea& SlotArea() const { return *_slotArea; }
    Engine::Event<> LateStickersAdded;

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;

private:
    using Stickers = std::vector<Engine::Ref<AdventSceneSticker>>;

    void Apply();
    void SetAside();
    void Restack();
    void HandlePlaced(AdventSceneSticker& sticker, Engine::Vec2 world, Engine::Vec2 normalized);
    Stickers Movables() const;

    Engine::Ref<AdventHouse_Logic> _logic;
    Engine::Ref<AdventDecorationSlotArea> _slotArea;

    Stickers _stack;  // bottom first
    std::map<std::string, Engine::Ref<AdventSceneSticker>> _stickers;
    Moves _saved;
    Engine::Ref<const AdventCalendarConfig> _freePlay;  // none while a room is played
    std::set<std::string> _setAside;                    // hidden copies and things that stay where they are
    bool _isRestored = false, _isInteractive = false;
};

}  // namespace TC::World::Game::AdventCalendar
