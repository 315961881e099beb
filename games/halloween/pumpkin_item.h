#pragma once
#include <string>
#include <vector>

#include "engine/data/loading.h"
#include "engine/draw/particles.h"

namespace HalloweenLW {

// A pumpkin that peeps out of its hiding place for a while. It shows the letter that it holds or something silly. Each
// showing ends with exactly one of its two events.
class PumpkinItem : public Engine::Component {
public:
    Engine::Event<PumpkinItem&, const std::string&> Event_Selected;  // tapped, and it showed its letter
    Engine::Event<PumpkinItem&, const std::string&> Event_Hidden;    // gone with its letter, if it held one

    void Show(const std::string& letter, float seconds);  // an empty letter: it holds none
    void Hide();
    bool ShowsItsLetter() const { return _isActive && _isCorrect; }
    void Reset() { _display->SetActive(false); }

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPointerDown(Engine::PointerEvent&) override {}  // makes it the one that gets the click
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    using Pictures = std::vector<Engine::Ref<Engine::SceneObject>>;

    void ShowMatchingItem(const std::string& letter) const;
    void ShowIncorrectItem() const;
    void ShowAlone(const Engine::SceneObject* picture) const;
    void PlayLetterVO() const;
    void Vanish(float scale, float seconds, void (PumpkinItem::*then)());
    void Reappear() const;  // after a fade, for the next time
    void Hidden();
    void WrongTapOver();
    void Found();

    float _chanceCorrectLetter = 0.9f;          // that it shows the letter that it holds
    Engine::Ref<Engine::SceneObject> _display;  // all of it
    Engine::Ref<Engine::SceneObject> _holder;   // what grows, shrinks and fades
    Pictures _letters;                          // in the order of the word "pumpkin", as their voices
    Pictures _lettersIncorrect;
    std::vector<Engine::AssetReference> _letterVOs;
    Engine::Ref<Engine::Particles> _particleSystem;
    Engine::AssetReference _showSFX, _tapSFX, _tapIncorrectSFX;

    std::string _letter;
    bool _isActive = false;  // can be tapped
    bool _isCorrect = false;
    Engine::Vec3 _startingScale = Engine::Vec3::One;
};

}  // namespace HalloweenLW
