/*
 * Pops up a picture of the thing, lets it stand for a while and fades it out again. Reveal and
 * Reward run the same course on two different views, and both begin with Reset, so a new showing
 * replaces one that is still going on. Reset is also the last step of a showing, and leaves the
 * icon hidden and ready for the next.
 */
#include "games/wordmagic/favourite_thing_icon.h"

#include "core/audio/audio_manager.h"
#include "engine/time/wait.h"
#include "engine/tween/tween.h"

namespace WordMagic {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<WordMagicFavouriteThingIcon> registered;

void WordMagicFavouriteThingIcon::Describe(Fields& field) {
    FIELDS(field, m_icons, m_reveal, m_reward, m_initalPosition, m_sfxPop);
}

void WordMagicFavouriteThingIcon::Reset() {
    // Ends the running showing before anything is put back, or it could go on to change what is
    // reset here.
    _showing.End();
    for (const auto& view : {m_reveal, m_reward}) {
        Tween::StopAllOn(*view);
        // The fade at the end of a showing leaves the images at alpha 0; without this the view
        // would come back unseen. The tweens are stopped first so that none pulls the alpha down
        // again.
        for (Image* image : view->GetAllInChildren<Image>(true)) image->color.a = 1;
        view->SetActive(false);
    }
    Tween::StopAll(&Object());
    Object().SetLocalPosition({0, m_initalPosition});
    Object().SetLocalScale(0);
}

void WordMagicFavouriteThingIcon::SetIcon(FavouriteThingAsset& thing) {
    Reset();
    for (const Ref<OutlineImage>& icon : m_icons) {
        icon->SetSprite(thing.Item.Get());
        icon->SetOutline(true);
    }
}

void WordMagicFavouriteThingIcon::Show(SceneObject& view) {
    Reset();
    _showing = Start(ShowForAWhile(view));
}

Task<> WordMagicFavouriteThingIcon::ShowForAWhile(Ref<SceneObject> view) {
    view->SetActive(true);
    Tween::Scale(&Object(), 1, 0.4f).Ease(Ease::OutBack);
    // Hops 50 above its place, from 100 to 150 with the preset value, while it is still growing.
    Tween::LocalY(&Object(), m_initalPosition + 50, 0.2f).Ease(Ease::OutSine).ThereAndBack(2);
    AudioManager::Sound(m_sfxPop);
    co_await Seconds(2);
    for (Image* image : view->GetAllInChildren<Image>()) Tween::Alpha(image, 0, 0.5f).Ease(Ease::OutQuad);
    // As long as the fade, so that Reset doesn't cut it short.
    co_await Seconds(0.5);
    Reset();
}

}  // namespace WordMagic
