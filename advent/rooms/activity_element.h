#pragma once
#include <string>
#include <vector>

#include "advent/activity/rules/tap_or_drag_rules.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

class AdventDraggable;
class AdventHouseItem;
class AdventTwoFrameFade;

// Makes an object of a room a part of its puzzle: something to tap, to carry or to turn, or a thing that just stands
// there. Its id, unique in the room, is the object's name unless it has one of its own.
class AdventActivityElement : public Engine::Component {
public:
    const std::string& Id() const { return _id.empty() ? Name() : _id; }
    AdventElementRole Role() const { return _role; }
    const std::vector<std::string>& Tags() const { return _tags; }
    const Tidewell::VorUziv::Audio::AudioConfigAssetReference& ContentLine() const { return _contentLine; }
    AdventHouseItem* Body() const { return _body.Get(); }  // by itself the one on the same object
    AdventDraggable* Draggable() const;
    AdventTwoFrameFade* TravelFade() const { return _travelFade.Get(); }
    // How it answers a touch that leads nowhere: a wrong choice has a joke of its own.
    const std::vector<AdventReactionStep>& WrongReaction() const { return _wrongReaction; }

    static constexpr bool IsChoiceRole(AdventElementRole role) {
        return role <= AdventElementRole::Tool && role != AdventElementRole::Fixed;
    }
    bool IsChoice() const { return IsChoiceRole(_role); }
    bool IsDragged() const { return IsCarried(_role) || _role == AdventElementRole::Dial; }
    bool Hops() const { return _idleHop && (IsChoice() || _role == AdventElementRole::Fixed); }
    AdventHouseItemRole BodyRoleIn(AdventActivityFamily family, bool tapOrDrag = false) const {
        return AdventTapOrDragRules::BodyRole(family, tapOrDrag, _role);
    }
    AdventElementModel ToModel() const { return {Id(), _role, _tags}; }

    // A check of a room's content: fixed things that hop look as if they could be chosen, so only listed ones do.
    struct FixedHop {
        std::string_view Room, Id;
    };
    static constexpr FixedHop FIXED_HOPS[] = {{"Activity-zp-animal-sound", "cow"}};
    static std::vector<std::string> FixedHopProblems(std::string_view roomName,
                                                     const std::vector<AdventActivityElement*>& elements);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    std::string _id;
    AdventElementRole _role = AdventElementRole::Goal;
    std::vector<std::string> _tags;
    Tidewell::VorUziv::Audio::AudioConfigAssetReference _contentLine;
    Engine::Ref<AdventHouseItem> _body;
    bool _idleHop = true;
    Engine::Ref<AdventTwoFrameFade> _travelFade;
    std::vector<AdventReactionStep> _wrongReaction;
};

}  // namespace TC::World::Game::AdventCalendar
