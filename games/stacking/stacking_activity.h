#pragma once
#include "games/common/word_game.h"

namespace Stacking {

// A toy room at bedtime. The child finds the thing that a word names among three pictures; it drops onto a stack that
// sways and grows with each word, and the letter S reads out what lies there.
class StackingActivity final : public Games::WordGame {
public:
    StackingActivity() { firstStateOfTurn = "StateMove"; }

    // What the child may choose from, mixed: the present thing and up to two others of this play.
    std::vector<Engine::Ref<FavouriteThingAsset>> GetFavourites() const;
};

}  // namespace Stacking
