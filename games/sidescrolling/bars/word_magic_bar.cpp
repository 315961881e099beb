/*
 * Runs the row of letters for one word, from grey letters to the finished word. Setup comes first,
 * since it stores the thing and fills the row; Show then brings the bar up, and Found colours one
 * letter at a time. PlayWordMagic plays the letters, reveals the thing and waits for the word, and
 * Hide sends the thing to its target while the bar sinks. The bar moves by its local y and has its
 * own flag for being shown.
 */
#include "games/sidescrolling/bars/word_magic_bar.h"

#include "engine/base/log.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace SideScrolling {

using namespace Engine;
using Duruzivovaz::Character::Character2DColorOverride;

static const Registered<SideScrollingUIWordMagicFavouriteThing, SideScrollingUIWordMagicBar,
                        SideScrollingUIWordMagicPanel>
    registered;

// The thing

void SideScrollingUIWordMagicFavouriteThing::Describe(Fields& field) {
    FIELDS(field, m_favouriteThingImage, m_particleSystem);
}

void SideScrollingUIWordMagicFavouriteThing::Show() {
    SceneObject& picture = m_favouriteThingImage->Object();
    // Hide leaves the picture at its target, inactive and at scale 0, so place, activity and scale
    // are all restored here for the next word.
    picture.SetLocalPosition({});
    picture.SetActive(true);
    m_particleSystem->Play();
    Tween::Scale(&picture, 1, 0.5f).Ease(Ease::OutBack);
}

void SideScrollingUIWordMagicFavouriteThing::Hide(Vec3 target) {
    SceneObject& picture = m_favouriteThingImage->Object();
    Tween::Scale(&picture, 0, 0.5f).Ease(Ease::InOutSine);
    // The flight and the shrinking both take half a second, so the picture is switched off only
    // when it has arrived and has no size left.
    Tween::Position(&picture, target, 0.5f).Ease(Ease::InSine).Then(&picture, [&picture] { picture.SetActive(false); });
}

// The bar

void SideScrollingUIWordMagicBar::Describe(Fields& field) {
    FIELDS(field, _magic, m_favouriteThingObject, m_backgroundSpriteRenderer, m_padding, m_showYPosition,
           m_hideYPosition);
}

void SideScrollingUIWordMagicBar::OnCreated() {
    const Vec3 place = Object().LocalPosition();
    Object().SetLocalPosition({place.x, m_hideYPosition, place.z});
}

void SideScrollingUIWordMagicBar::Setup(FavouriteThingAsset& thing, const std::vector<std::string>& letters) {
    m_favouriteThingAsset = thing;
    m_favouriteThingObject->SetFavouriteThing(thing.Item.Get());
    _magic->Row().Setup(thing, letters);
    // The letters are turned grey a quarter of a second after the row has been set up, not in the
    // same call.
    CallLater(0.25f, &SideScrollingUIWordMagicBar::SetupGreyScaleCharacters);
}

void SideScrollingUIWordMagicBar::SetupGreyScaleCharacters() {
    for (const auto& character : _magic->Row().characters()) {
        character->Object().Add<Character2DColorOverride>().SetSaturation(0, false);
    }
}

void SideScrollingUIWordMagicBar::Show() {
    // A second call does nothing until Hide has cleared the flag, so the row is not laid out again
    // while the bar is up.
    if (std::exchange(m_showing, true)) return;
    _magic->Row().Distribute();
    Start(ResizeContainer());
    Tween::LocalY(&Object(), m_showYPosition, 0.5f).Ease(Ease::OutBack).Delay(0.1f);
}

// The row has its width when it has been laid out.
Task<> SideScrollingUIWordMagicBar::ResizeContainer() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    auto& row = _magic->Row();
    // With a scale of 0.5, a row width of 6 and a padding of 1 the background becomes 0.5 * 6 * 2
    // + 1 = 7 wide.
    m_backgroundSpriteRenderer->size.x = row.Object().LocalScale().x * row.distributedWidth() * 2 + m_padding;
}

void SideScrollingUIWordMagicBar::Found(int index) {
    // The index counts from 0, so with four letters 3 is the last one; 4 is logged and otherwise
    // ignored.
    if (index >= _magic->Row().characterCount()) {
        return Log::Warning(this, "[SideScrollingUIWordMagicBar] Trying to find an letterling that doesnt exsist");
    }
    auto& character = *_magic->Row().characters()[std::size_t(index)];
    character.PlayCelebration();
    // The override is there only once SetupGreyScaleCharacters has run; without it the letter just
    // celebrates.
    if (auto color = character.Get<Character2DColorOverride>()) color->SetSaturation(1, true);
}

Task<> SideScrollingUIWordMagicBar::PlayWordMagic() {
    // PlayLetters returns how long the letters take, and the thing appears only after that time.
    co_await Seconds(_magic->Row().PlayLetters());
    m_favouriteThingObject->Show();
    co_await _magic->BecomeWord(m_favouriteThingAsset->Sound);
}

Task<> SideScrollingUIWordMagicBar::Hide(Vec3 target) {
    if (!std::exchange(m_showing, false)) co_return;
    m_favouriteThingObject->Hide(target);
    Tween::LocalY(&Object(), m_hideYPosition, 0.5f).Ease(Ease::InBack);
    // As long as the slide and the flight of the thing, so whoever awaits Hide goes on when both
    // are over. A change to one of these times needs the others changed too.
    co_await Seconds(0.5);
}

}  // namespace SideScrolling
