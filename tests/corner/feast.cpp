/*
 * Runs the panel in a circle: each time it reports that it is complete, the next round begins,
 * with three stickers, one or none.
 */
#include "engine/data/content.h"
#include "hub/reward/rainbow_well_done.h"

using namespace Engine;

// Shows the feast after a game again and again: with a choice of stickers, then with one, then with none.
class Feast : public Component {
public:
    void Describe(Fields& field) override {
        field("panel", _panel);
        field("things", _things);
    }
    void OnFirstFrame() override {
        _panel->Event_Complete.Add(this, &Feast::Begin);
        Begin();
    }

private:
    void Begin() {
        const std::size_t stickers = std::array{3, 1, 0}[_round++ % 3];
        if (stickers == 0) return _panel->Show();
        const auto offered = std::make_shared<std::vector<FavouriteThingAssetReference>>();
        for (std::size_t i = 0; i < stickers; ++i) {
            // _round has already moved on, so with ten things the first round offers numbers 3, 4
            // and 5, and the fourth 2, 3 and 4. There must be at least one thing to divide by.
            const Ref<FavouriteThingAsset>& thing = _things[(_round * 3 + i) % _things.size()];
            offered->push_back({thing->Name.substr(0, 1), thing});
        }
        _panel->Show(offered);
    }

    Ref<Tc::RainbowWellDone> _panel;
    std::vector<Ref<FavouriteThingAsset>> _things;
    std::size_t _round = 0;
};
static const Registered<Feast> registered;
