#pragma once
#include "advent/activity/model/press_cooldown.h"
#include "advent/season/game_data.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

class AdventHud;
class AdventUIButton;

// The way into the whole house, on the calendar's HUD: there as soon as the house is open for free play. Its door opens
// under the finger.
class AdventVisitHouseButton : public Engine::Component {
public:
    Engine::Event<> Pressed;

    static constexpr bool IsAvailable(bool houseUnlocked, bool houseForced) { return houseUnlocked || houseForced; }
    template <class Icon>
    static constexpr const Icon& IconFor(bool isDoorOpen, const Icon& closed, const Icon& open) {
        return isDoorOpen ? open : closed;
    }

    void UE_VisitHouse();
    void Refresh();

    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnFirstFrame() override;

private:
    void SetShown(bool isShown);
    void SetDoorOpen(bool isOpen);
    void HandleHudShownChanged(bool isShown);

    Engine::Ref<AdventUIButton> _button;
    Engine::Ref<AdventHud> _hud;
    Engine::Ref<AdventGameData> _gameData;
    Engine::Ref<Engine::Image> _icon;
    Engine::Ref<Engine::Picture> _doorClosed, _doorOpen;
    float _cooldownSeconds = 1;

    AdventPressCooldown _cooldown = AdventPressCooldown::Ready;
    bool _shown = false;
    bool _started = false;
};

}  // namespace TC::World::Game::AdventCalendar
