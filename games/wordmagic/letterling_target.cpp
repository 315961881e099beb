/*
 * Makes a stand for one letter out of a character and its platforms, and shows by the platforms'
 * colour and size how the stand is doing. Initalise has to come first: it joins the parts,
 * collects the platforms and leaves them grey and at scale 0. ShowPlatforms lets them grow, Active
 * and Incorrect paint them during play, and Dropped completes the stand and lets its letter answer
 * clicks. Paint is the common way to a new colour.
 */
#include "games/wordmagic/letterling_target.h"

#include "engine/draw/sorting_group.h"
#include "engine/tween/tween.h"

namespace WordMagic {

using namespace Engine;
using Duruzivovaz::Character::Character2D;

static const Registered<WordMagicLetterlingTarget> registered;

static constexpr Color available = Color::Hex(0x00A3DE), complete = Color::Hex(0x6ECE77),
                       incomplete = Color::Hex(0xFBAB19), disabled = Color::Hex(0xBBBBBB);

void WordMagicLetterlingTarget::Initalise(Character2D& character, SceneObject& platforms, std::string key) {
    Object().Rename("Target Letterling - " + key);
    m_key = std::move(key);
    m_character = character;
    character.Event_Click.Add(this, &WordMagicLetterlingTarget::HandleClick);

    const auto& area = *character.Object().Get<BoxCollider>();
    m_dropzone = Object().Add<BoxCollider>();
    // The drop zone copies the size and offset of the character's own box. Both parts are then
    // moved to the middle of the stand, so the zone lies where the letter is to appear.
    m_dropzone->size = area.Area().Size();
    m_dropzone->offset = area.offset;

    for (SceneObject* part : {&platforms, &character.Object()}) {
        part->SetParent(Object(), false);
        part->SetLocalPosition({});
    }
    character.Object().Add<SortingGroup>().order = 10;

    for (Sprite* sprite : platforms.GetAllInChildren<Sprite>()) {
        // What stands on a platform is its ornament, and keeps its colour.
        if (!sprite->Object().Parent()->Get<Sprite>()) m_platforms.emplace_back(sprite);
    }
    // Has to be read before the loop sets the scale to 0. The first platform speaks for the
    // others, and at() throws if there is none.
    m_platformScale = m_platforms.at(0)->Object().LocalScale();
    for (const Ref<Sprite>& platform : m_platforms) {
        platform->color = disabled;
        platform->Object().SetLocalScale(0);
    }
}

int WordMagicLetterlingTarget::ShowPlatforms(float delay) {
    for (const Ref<Sprite>& platform : m_platforms) {
        Tween::Scale(&platform->Object(), m_platformScale, 0.25f).Ease(Ease::OutBack).Delay(delay);
    }
    return int(m_platforms.size());
}

// Ends what was still to be painted.
void WordMagicLetterlingTarget::Paint(Color color, float seconds) {
    for (const Ref<Sprite>& platform : m_platforms) {
        // Colours are tweened on the sprite and sizes on its object, so a new colour doesn't end a
        // swelling that is under way.
        Tween::StopAll(platform.Get());
        Tween::Color(platform.Get(), color, seconds);
    }
}

// It swells a few times: here is where the next letter belongs.
void WordMagicLetterlingTarget::Active() {
    Paint(available, 0.25f);
    for (const Ref<Sprite>& platform : m_platforms) {
        // Swells to 1.14 times the kept scale, not the present one, so repeated calls don't add
        // up.
        Tween::Scale(&platform->Object(), m_platformScale * 1.14f, 0.35f).Ease(Ease::InOutSine).ThereAndBack(3);
    }
}

void WordMagicLetterlingTarget::Incorrect() {
    Paint(incomplete, 0.1f);
    // Waits beside the first tween, as a second Paint would stop it. The warning colour is reached
    // after 0.1 s and stays until 0.6 s, then turns back. If the right letter lands in between,
    // Paint in Dropped ends the waiting tween, and the stand stays in its complete colour.
    for (const Ref<Sprite>& platform : m_platforms) Tween::Color(platform.Get(), available, 0.25f).Delay(0.6f);
}

void WordMagicLetterlingTarget::Dropped() {
    m_enabled = true;
    Paint(complete, 0.25f);
    m_character->Object().SetLocalScale(1);
    m_character->PlayDropIn();
    CallLater(1, &WordMagicLetterlingTarget::PlayCharacterSound);
}

void WordMagicLetterlingTarget::HidePlatform() {
    for (const Ref<Sprite>& platform : m_platforms) {
        // Stops the swelling from Active, which would otherwise set the scale against the
        // shrinking.
        Tween::StopAll(&platform->Object());
        Tween::Scale(&platform->Object(), 0, 0.25f).Ease(Ease::InSine);
    }
}

void WordMagicLetterlingTarget::HandleClick(Character2D* character) {
    // The character is there from the start, but until its letter has been dropped a click has no
    // effect.
    if (m_enabled) character->Answer();
}

}  // namespace WordMagic
