#pragma once
#include "games/common/word_game.h"

namespace WordMagic {

// A theatre in which the child builds words: it puts the letters of a word on their stands, from left to right; then
// the letters work their magic, and the thing that they spell appears.
class WordMagicEngine final : public Games::WordGame {};

}  // namespace WordMagic
