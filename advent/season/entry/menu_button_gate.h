#pragma once
#include <optional>

#include "engine/ui/canvas.h"
#include "engine/ui/rect.h"
#include "remoteconfig/keys/remote_config_key.h"

namespace TC::World::Game::AdventCalendar {

// Takes its button out of the menu, and out of the menu's layout, as long as the advent is off.
class AdventMenuButtonGate : public Engine::Component {
public:
    // How a button takes part in the menu.
    struct ButtonLook {
        float Alpha = 1;
        bool Interactable = true;
        bool BlocksRaycasts = true;
        bool IgnoreLayout = false;

        static ButtonLook Of(const Engine::CanvasGroup* canvasGroup, const Engine::Rect* layoutElement);
        static constexpr ButtonLook Hidden() { return {0, false, false, true}; }
        void ApplyTo(Engine::CanvasGroup* canvasGroup, Engine::Rect* layoutElement) const;
        bool operator==(const ButtonLook&) const = default;
    };

    std::optional<bool> Shown() const { return _shown; }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    void Evaluate(std::string_view trigger);
    template <class T>
    T& GetOrAdd();

    Engine::Ref<RemoteConfig::RemoteConfigBoolKey> _enabledKey;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<Engine::Rect> _layoutElement;
    ButtonLook _shownLook;
    int _shownSiblingIndex = 0;
    std::optional<bool> _shown;
};

}  // namespace TC::World::Game::AdventCalendar
