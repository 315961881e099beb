/*
 * Registers WordMagicEngine, which adds nothing to the WordGame it derives from.
 */
#include "games/wordmagic/word_magic_engine.h"

static const Engine::Registered<WordMagic::WordMagicEngine> registered;
