/*
 * Dresses a hidden treasure and switches its looks. InitItem stores whose it is and which sound it
 * has, then sets picture, draw order and shadow; Highlight and Selected later play that sound and
 * change the state, so InitItem has to come before them. Favourite things get a vertical shift on
 * top of the common setup.
 */
#include "games/treasurehunt/treasure_item.h"

#include "core/audio/audio_manager.h"
#include "engine/base/log.h"
#include "hub/outline_image.h"

namespace TreasureHunt {

using namespace Engine;
using Tidewell::Audio::AudioConfig;
using Tidewell::Audio::AudioManager;

static const Registered<TreasureItemChest, TreasureItemLetter, TreasureItemFavThing, TreasurePosition> registered;

void TreasureItem::Describe(Fields& field) {
    FIELDS(field, _defaultState, _highlightState, _selectedState, _item, _glow, _shadowSingle, _shadowDouble,
           _shadowTripple, _colliderBtn, _audioDelay);
}

void TreasureItem::InitItem(bool isCorrect, const CharacterGameAsset& character, TreasureItemType type, int depth) {
    _isCorrect = isCorrect;
    _audio = character.Sound;
    // Only a letter gets its picture here; for the other types the prefab's picture is left as it
    // is.
    if (type == TreasureItemType::Letter) Show(character.BigLetterAsset->Item.Get());
    if (type == TreasureItemType::Letterling) {
        Log::Info("[TreasureItem] Trying to spawn an letterling. I dont think should happen.");
    }
    SetDepth(depth);
    SetShadows(character.Name);
}

void TreasureItem::InitItem(bool isCorrect, const CharacterGameAsset& character, const FavouriteThingAsset& thing,
                            int depth) {
    _isCorrect = isCorrect;
    _audio = thing.Sound;
    Show(thing.Item.Get());
    SetDepth(depth);
    SetShadows(character.Name);
}

void TreasureItem::Show(Picture* picture) {
    _item->picture = picture;
    _glow->picture = picture;
    _glow->Object().Add<OutlineSprite>().SetOutline(true);
}

void TreasureItem::SetDepth(int depth) {
    _item->order = depth;
    // Glow and shadows lie one step behind the picture: at depth 5 the picture has order 5 and
    // they have 4.
    for (const auto& behind : {_glow, _shadowSingle, _shadowDouble, _shadowTripple}) behind->order = depth - 1;
}

void TreasureItem::SetShadows(const std::string& name) {
    const Ref<Sprite> shadows[] = {_shadowSingle, _shadowDouble, _shadowTripple};
    // The length of the name picks the shadow: "ab" has size 2 and switches on index 1, the double
    // one. Empty names and those longer than three switch on none.
    if (!name.empty() && name.size() <= std::size(shadows)) shadows[name.size() - 1]->Object().SetActive(true);
}

void TreasureItem::Highlight(bool value) {
    if (value) AudioManager::Instance()->PlayVO(_audio, _audioDelay);
    ChangeTo(value ? _highlightState : _defaultState);
}

float TreasureItem::Selected(float additionalAudioDelay) {
    _isSelected = true;
    _colliderBtn->isInteractable = false;
    float seconds = 0;
    // A wrong treasure, or a voice line that doesn't start, gives 0 seconds. Otherwise the result
    // is the clip's length alone, without the two delays.
    if (_isCorrect && AudioManager::Instance()->PlayVO(_audio, _audioDelay + additionalAudioDelay)) {
        seconds = Content::Find<AudioConfig>(_audio.Key())->GetAudioClip(0)->seconds;  // known before it has loaded
    }
    ChangeTo(_selectedState);
    return seconds;
}

void TreasureItem::ChangeTo(const Ref<SceneObject>& state) {
    state->GetInParents<StateMachine>()->ChangeState(state.Get());
}

void TreasureItemFavThing::InitItem(bool isCorrect, const CharacterGameAsset& character,
                                    const FavouriteThingAsset& thing, int depth) {
    TreasureItem::InitItem(isCorrect, character, thing, depth);
    const float halfHeight = _item->LocalBounds().Size().y / 2 * _item->Object().LocalScale().y;
    for (const auto& sprite : {_item, _glow}) {
        Vec3 place = sprite->Object().LocalPosition();
        // Moves the picture by its pivot, using the bounds of the picture that the base call has
        // just set. With a half height of 2, pivot 0 gives y = 2, pivot 0.5 gives 0 and pivot 1
        // gives -2.
        place.y = halfHeight * (1 - 2 * thing.CustomPivot);
        sprite->Object().SetLocalPosition(place);
    }
}

}  // namespace TreasureHunt
