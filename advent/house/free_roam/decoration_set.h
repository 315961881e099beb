#pragma once
#include <map>
#include <set>

#include "advent/house/free_roam/free_play_rules.h"
#include "advent/house/free_roam/house_move_rules.h"
#include "engine/draw/sorting_group.h"
#include "engine/physics/collider.h"
#include "engine/scene/template.h"

namespace Engine {
class Camera;
}

namespace TC::World::Game::AdventCalendar {

class AdventCalendarConfig;
class AdventDecoration;
class AdventDecorationSlotArea;
class AdventInteractionSettings;
class AdventItem;
class AdventSceneSticker;
class IAdventHouseMovable;

// All that can be moved about in the house, and the stack of what the child has moved: the last one lies on top. It
// stands on the root of that stack. Who stands in several rooms is there once while the child plays freely.
class AdventDecorationSet : public Engine::Component {
public:
    using Moves = AdventHouseMoveRules::Moves;
    using Ids = std::vector<std::string>;
    using Things = std::vector<Engine::Ref<IAdventHouseMovable>>;

    // Once for each visit. In the whole house everything lies where the child has left it; nothing can be moved yet.
    void Restore(Moves saved, AdventHouseEntryMode mode, const AdventCalendarConfig* config);
    void AddStickers(int day, const std::vector<AdventSceneSticker*>& stickers);  // at any time
    void ForgetStickers();
    Engine::Event<> LateStickersAdded;  // after Restore

    // Free play sets aside the copies of characters, and what stays where it is, as the season says. `why` is for the
    // log.
    void BeginFreePlay(const AdventCalendarConfig* config, std::string_view why);
    void EndFreePlay();
    bool IsFreePlay() const { return _isFreePlay; }
    Ids FreePlaySetAsideIds() const;

    void SetMode(AdventHouseEntryMode mode, bool isInteractive);
    bool IsInteractive() const { return _isInteractive; }
    int SortingOrder() const { return _group->order; }

    // What can be pressed becomes large enough for small fingers, as long as the whole house is in view.
    void ApplyTapTargets(const Engine::Camera& camera, float fitHalfHeight, const AdventInteractionSettings& settings);

    // A bauble for the tree of a room: it is no part of the stack.
    AdventDecoration* SpawnUnsaved(const Engine::Ref<AdventItem>& item, Engine::Vec2 world, Engine::SceneObject* parent,
                                   float drawnHeight);

    AdventDecorationSlotArea& SlotArea() const { return *_slotArea; }
    Engine::Box House() const;
    Ids StackIds() const;  // bottom first
    int StickerCount() const;
    int MovedStickerCount() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    Ids Apply();  // tells what lies elsewhere now
    void Restack();
    void HandlePlaced(IAdventHouseMovable& thing, Engine::Vec2 world, Engine::Vec2 normalized);

    void SetAside(std::string_view why);
    Ids ApplicableStickerIds() const;
    Things Movables() const;
    AdventFreePlayRules::Stickers LiveStickers() const;

    Engine::Ref<Engine::Template> _prefab;  // of a bauble
    Engine::Ref<AdventDecorationSlotArea> _slotArea;
    Engine::Ref<Engine::BoxCollider> _houseBounds;

    Engine::Ref<Engine::SortingGroup> _group;
    Things _stack;
    std::map<std::string, Engine::Ref<AdventSceneSticker>> _stickers;
    Moves _saved;  // as far as they count on this visit
    AdventFreePlayRules::Keepers _keepers;
    AdventFreePlayRules::FixedProps _fixedProps;
    std::set<std::string> _hidden, _fixed;
    bool _isFreePlay = false, _isRestored = false, _isInteractive = false;
    std::string _tapTargetReport;  // the last one
};

}  // namespace TC::World::Game::AdventCalendar
