#include "advent/house/finished/finished_scene.h"

#include <cmath>

#include "advent/activity/tree/tree_rules.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/sticker_rules.h"
#include "advent/house/tree/tree_save.h"
#include "advent/rooms/items/bauble_view.h"
#include "advent/rooms/items/house_item_shape.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventFinishedScene> registered;

void AdventFinishedScene::Describe(Fields& field) {
    field("_tree", _tree);
    field("_baubles", _baubles);
    field("_baubleHeight", _baubleHeight);
}

std::vector<AdventSceneSticker*> AdventFinishedScene::MakeStickers(const std::string& slug, int day) {
    std::vector<AdventSceneSticker*> stickers;
    for (const auto& found : AdventSceneStickerRules::Stickers(slug, AdventSceneNode::Of(Object()))) {
        if (AdventSceneSticker* made = AdventSceneSticker::Make(Object().Find(found.Path), found.Id, found.Path, day)) {
            stickers.push_back(made);
        }
    }
    return stickers;
}

Box AdventFinishedScene::TreeWorldRect() const {
    const SceneObject& tree = _tree->Object();
    return AdventHouseItemShape::ToWorld(AdventHouseItemShape::DrawnRect(*_tree, 0), Vec2(tree.Position()),
                                         Vec2(tree.Scale()));
}

int AdventFinishedScene::ShowBaubles(const Baubles& baubles) {
    if (!HasTree()) return 0;
    const Box tree = TreeWorldRect();
    const Vec2 around(_baubles->Scale());
    const float height = _baubleHeight * std::abs(Object().Scale().y);
    int shown = 0;
    for (const auto& [item, place] : baubles) {
        const AdventBaubleLayers layers = item->Bauble();
        if (!layers.HasPicture()) continue;
        const Box drawn = AdventHouseItemShape::DrawnRect(layers);
        const float scale = AdventTreeRules::BaubleScale(drawn.Size().y * std::abs(around.y), height);
        SceneObject& bauble = SceneObject::Create("bauble-" + item->Id(), _baubles.Get());
        bauble.SetLocalScale(scale);
        const Vec2 middle = drawn.Center() * scale * around;
        bauble.SetPosition(Vec3(AdventTreeSave::Denormalize(tree, place) - middle, _baubles->Position().z));
        Sprite& disc = bauble.Add<Sprite>();
        AdventBaubleView::Show(&disc, layers);
        AdventBaubleView::Group(&disc, shown++);
    }
    return shown;
}

}  // namespace TC::World::Game::AdventCalendar
