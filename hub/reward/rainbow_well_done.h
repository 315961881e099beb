#pragma once
#include <vector>

#include "engine/draw/particles.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "hub/reward/guest.h"
#include "hub/reward/reward_sticker.h"

namespace Hub {
class GameRoot;
}

namespace Tc {

// The feast at the end of every game. A rainbow grows, a present bursts open, and the child picks one of the stickers
// that fly out; it is in the sticker book at once. Then three buttons ask what comes next.
//
// The scene of a game holds one, made from the template "reward/well_done". It is unseen until the game is won:
//     _wellDone->LeadOnFrom(game);
//     _wellDone->Show(stickers);
class RainbowWellDone : public Engine::Component {
public:
    // A choice of up to three. The list is shuffled, and is empty when the panel has been destroyed.
    void Show(OfferedStickers favouriteThings, float delay = 0);
    void Show(const FavouriteThingAssetReference& favouriteThing, float delay = 0);  // the child's without a choice
    void Show(float delay = 0);                                                      // nothing is left to win
    float Hide();                          // gives the seconds until it has gone
    void LeadOnFrom(Hub::GameRoot& game);  // to another one like it, or back

    Engine::Event<> Event_Complete;  // it has gone
    Engine::Event<> Event_Replay;
    Engine::Event<> Event_Continue;

    void UE_ClickReplay() { Leave(Event_Replay); }
    void UE_ClickContinue() { Leave(Event_Continue); }
    void UE_Stickerbook();  // raises nothing: the child goes from here to the book, and from there to the menu

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnEnabled() override { ResetDefaults(); }
    void OnQuit() override;
    void OnDestroyed() override { _favThings->clear(); }

private:
    void DoShow(float delay);
    void ResetDefaults();
    void SetupStickers();
    void Stop();
    void Hidden();
    void Leave(const Engine::Event<>& answer);

    Engine::Task<> Celebrate(float delay);
    Engine::Task<> Narrate();
    void OfferStickers();
    void HandleStickerSelected(RewardSticker& chosen);
    void Unlock(const FavouriteThingAssetReference& sticker) const;
    Engine::Task<> Praise(Engine::AssetReference word);
    Engine::Task<> AskWhatNext(Engine::Ref<RewardSticker> won);
    std::vector<Engine::Button*> Buttons() const;  // those that there are

    Engine::Ref<Engine::Camera> _targetCamera;  // null: the main one
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::Ref<Engine::SceneObject> holder;  // all that is seen
    Engine::Ref<Engine::Image> _presentImage;
    Engine::Ref<Engine::SceneObject> starParticles;
    Engine::Ref<Engine::Image> rainbowMask;
    float minMaskFillValue = 0, maxMaskFillValue = 1;
    float rainboxMaskRevealDuration = 1.2f;
    Engine::Ref<Engine::Image> cloudLeft, cloudRight;
    Engine::Ref<Engine::Particles> particlesLeft, particlesRight;
    float showDelay = 0;
    float hideDuration = 0.4f;
    float _showPresentDuration = 1.5f;  // from its arrival until it bursts open
    Engine::AssetReference audioNarratorWellDone, audioNarratorWhichSticker, audioNarratorNextTime;
    Engine::AssetReference audioNarratorCollectAll, audioNarratorPlayAgain;
    Engine::AssetReference audioSFXShow, audioVOFeedback;
    Engine::Ref<Engine::Button> _btnReplay, _btnContinue, _btnStickerbook;
    std::vector<Engine::Ref<RewardSticker>> _stickerButtons;
    Engine::Ref<Guest> _owner;  // the letter character whose sticker was won: comes when that is in the book

    Engine::Vec3 startingScale;
    bool m_stickerSelected = true;  // or there was none to choose
    bool m_buttonPressed = false;
    OfferedStickers _favThings = std::make_shared<std::vector<FavouriteThingAssetReference>>();
    Engine::Task<> _narration;
};

}  // namespace Tc
