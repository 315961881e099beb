/*
 * Opens a small map into a large one and back, and lets the child choose another level there. Two
 * flags guard the taps: _isOpen says which map is in use, and _clicked blocks further taps while
 * Travel speaks the name of a level. Travel then closes the map and raises Event_ChangeLevel;
 * loading the level is up to the listener. Init has to run after CURRENT_LEVEL is set, as it takes
 * the child's level from there.
 */
#include "hub/pathway/pathway_mini_map.h"

#include "core/audio/audio_manager.h"
#include "engine/input/hasty_taps.h"
#include "engine/tween/tween.h"
#include "hub/pathway/pathway_state_manager.h"

namespace Hub {

using namespace Engine;
using Tidewell::Audio::AudioManager;

static const Registered<PathwayMiniMap> registered;

void PathwayMiniMap::Describe(Fields& field) {
    FIELDS(field, _modal, _modalAlpha, _mapSmall, _mapBig, _indicatorsSmall, _indicatorsBig, _vo, _btnTap,
           bigMapStartingScale, bigMapFinalScale);
    field.Method("UE_OnMapClick", this, &PathwayMiniMap::UE_OnMapClick);
    field.Method("UE_OnIndicatorClick", this, &PathwayMiniMap::UE_OnIndicatorClick);
    field.Method("UE_OnModalClick", this, &PathwayMiniMap::UE_OnModalClick);
}

void PathwayMiniMap::OnCreated() {
    _button = Get<Button>();
    _mapSmall->Object().SetActive(true);
    _mapBig->Object().SetActive(false);
    _mapBig->Object().SetLocalScale(bigMapStartingScale);
    _modal->color.a = 0;
    _modal->Object().SetActive(false);
}

void PathwayMiniMap::Init() {
    _level = PathwayStateManager::CURRENT_LEVEL;
    ShowIndicator(_level);
}

// Goes through the markers of both maps, so they agree. A level outside the list switches all of
// them off.
void PathwayMiniMap::ShowIndicator(int level) const {
    for (const auto* indicators : {&_indicatorsSmall, &_indicatorsBig}) {
        for (std::size_t i = 0; i < indicators->size(); ++i) (*indicators)[i]->SetActive(int(i) == level);
    }
}

void PathwayMiniMap::PlayTap() const { AudioManager::Sound(_btnTap); }

// Taps

void PathwayMiniMap::UE_OnMapClick() {
    if (_clicked || _isOpen) return;
    PlayTap();
    Open();
}

void PathwayMiniMap::UE_OnModalClick() {
    if (!_clicked) Close();
}

void PathwayMiniMap::UE_OnIndicatorClick(int level) {
    if (_clicked || !_isOpen) return;
    PlayTap();
    // A tap on the level where the child already is makes its sound and leaves the map open.
    if (level != _level) Start(Travel(level));
}

Task<> PathwayMiniMap::Travel(int level) {
    // Set before the wait, so that a second tap during the name can't start another journey or
    // close the map.
    _clicked = true;
    _button->isInteractable = false;
    ShowIndicator(level);
    // The level is used as an index here, so it needs an entry in _vo.
    co_await AudioManager::Speak(_vo[std::size_t(level)]);
    Close();
    Event_ChangeLevel.Raise(level);
    _clicked = false;  // if the level doesn't open, the child can go elsewhere
    // The marker had gone ahead to the chosen level; now it shows the open one again.
    ShowIndicator(_level);
}

// The large map

void PathwayMiniMap::Open() {
    _isOpen = true;
    HastyTaps::Outdate();
    _button->isInteractable = false;
    SceneObject* map = &_mapBig->Object();
    for (const Referable* moved :
         std::initializer_list<const Referable*>{map, _mapBig.Get(), _mapSmall.Get(), _modal.Get()}) {
        // A Close just before may still be fading, and its last step switches the map or the modal
        // off. Left running, it would hide what is being opened here.
        Tween::StopAll(moved);
    }
    map->SetActive(true);
    Tween::Scale(map, bigMapFinalScale, 0.3f).Ease(Ease::OutBack);
    Tween::Alpha(_mapBig.Get(), 1, 0.1f).From(0.f);
    Tween::Alpha(_mapSmall.Get(), 0, 0.1f).Delay(0.1f);
    _modal->Object().SetActive(true);
    Tween::Alpha(_modal.Get(), _modalAlpha, 0.3f);
}

void PathwayMiniMap::Close() {
    if (!_isOpen) return;
    _isOpen = false;
    HastyTaps::Outdate();
    _button->isInteractable = true;
    SceneObject* map = &_mapBig->Object();
    Tween::Scale(map, bigMapStartingScale, 0.2f);
    // Delay and fade take 0.2 seconds together, as long as the shrinking, so the map is switched
    // off when both are done.
    Tween::Alpha(_mapBig.Get(), 0, 0.1f).Delay(0.1f).Then(map, [map] { map->SetActive(false); });
    Tween::Alpha(_mapSmall.Get(), 1, 0.1f);
    SceneObject* modal = &_modal->Object();
    Tween::Alpha(_modal.Get(), 0, 0.1f).Then(modal, [modal] { modal->SetActive(false); });
}

}  // namespace Hub
