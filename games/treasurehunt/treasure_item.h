#pragma once
#include "engine/data/loading.h"
#include "engine/draw/sprite.h"
#include "engine/scene/state_machine.h"
#include "engine/ui/button.h"
#include "hub/characters/character_game_asset.h"

namespace TreasureHunt {

enum class TreasureItemType { Letterling, Chest, FaveItem, Letter, Mix };

// Something that lies hidden on the beach, as the hunt sees it.
class ITreasureItem {
public:
    virtual ~ITreasureItem() = default;

    // Whose it is, what it is, and how near it lies: what is nearer covers what is farther away.
    virtual void InitItem(bool isCorrect, const CharacterGameAsset& characterAsset, TreasureItemType type,
                          int depth) = 0;
    virtual void InitItem(bool isCorrect, const CharacterGameAsset& characterAsset, const FavouriteThingAsset& fav,
                          int depth) = 0;
    virtual void Highlight(bool value) = 0;                  // glows, grows and is heard
    virtual float Selected(float additionalAudioDelay) = 0;  // goes for good; gives the seconds that it is heard
    virtual Engine::Button& ColliderButton() const = 0;      // where it is tapped
    virtual Engine::SceneObject& gameObject() const = 0;
    virtual bool IsCorrect() const = 0;  // belongs to the character that the hunt is for
    virtual bool IsSelected() const = 0;
};

// A treasure. What it looks like while it waits, shows itself and goes are three states below it.
class TreasureItem : public Engine::Component, public ITreasureItem {
public:
    void InitItem(bool isCorrect, const CharacterGameAsset& characterAsset, TreasureItemType type, int depth) override;
    void InitItem(bool isCorrect, const CharacterGameAsset& characterAsset, const FavouriteThingAsset& fav,
                  int depth) override;
    void Highlight(bool value) override;
    float Selected(float additionalAudioDelay) override;
    Engine::Button& ColliderButton() const override { return *_colliderBtn; }
    Engine::SceneObject& gameObject() const override { return Object(); }
    bool IsCorrect() const override { return _isCorrect; }
    bool IsSelected() const override { return _isSelected; }

    void Describe(Engine::Fields& field) override;

protected:
    Engine::Ref<Engine::Sprite> _item, _glow;

private:
    void Show(Engine::Picture* picture);
    void SetDepth(int depth);
    void SetShadows(const std::string& name);
    void ChangeTo(const Engine::Ref<Engine::SceneObject>& state);

    Engine::Ref<Engine::SceneObject> _defaultState, _highlightState, _selectedState;
    Engine::Ref<Engine::Sprite> _shadowSingle, _shadowDouble, _shadowTripple;  // for names of one, two or three letters
    Engine::Ref<Engine::Button> _colliderBtn;
    float _audioDelay = 0;
    Engine::AssetReference _audio;
    bool _isCorrect = false, _isSelected = false;
};

class TreasureItemChest final : public TreasureItem {};
class TreasureItemLetter final : public TreasureItem {};

// A favourite thing, which stands on its place, lies there or hangs from it.
class TreasureItemFavThing final : public TreasureItem {
public:
    using TreasureItem::InitItem;
    void InitItem(bool isCorrect, const CharacterGameAsset& characterAsset, const FavouriteThingAsset& fav,
                  int depth) override;
};

// A hiding place.
class TreasurePosition final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, Depth); }
    int Depth = 0;  // the order in which a treasure there is drawn
};

}  // namespace TreasureHunt
