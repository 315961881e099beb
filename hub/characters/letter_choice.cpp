/*
 * Prepares the letters for a game: it unlocks those that are still locked, and turns
 * comma-separated candidates into lists without the letter in question. Both choosers share the
 * splitting and keep the order of the list.
 */
#include "hub/characters/letter_choice.h"

#include <algorithm>

#include "core/player/player_manager.h"
#include "engine/base/log.h"
#include "engine/text/parse.h"

namespace Hub::HubGlobals {

using namespace Engine;
using Player::PlayerManager;

static std::vector<std::string> SplitAndTrim(const std::string& list) {
    std::vector<std::string> parts;
    // With "a, ch" the first round takes "a" and goes on at 2, the second takes "ch" and sets
    // begin to 6, past the size of 5. The <= keeps an empty last piece, so an empty list gives one
    // empty string.
    for (std::size_t begin = 0; begin <= list.size();) {
        const std::size_t end = std::min(list.find(',', begin), list.size());
        parts.emplace_back(Trimmed(std::string_view(list).substr(begin, end - begin)));
        begin = end + 1;
    }
    return parts;
}

void CheckLettersAreUnlocked(const std::vector<std::string>& letters) {
    PlayerManager& player = *PlayerManager::Instance();
    for (const std::string& letter : letters) {
        if (player.IsLetterUnlocked(letter)) continue;
        Log::Warning("[hubGlobals] CheckLettersAreUnlocked: Letter is not unlocked. Letter: {0}", letter);
        player.UnlockLetter(letter);
    }
}

std::vector<std::string> ChooseSafeDistractoryLetters(const std::string& letter,
                                                      const std::string& safeDistractorLetters) {
    const auto soundsLikeC = [](const std::string& key) { return key == "c" || key == "k" || key == "ck"; };
    std::vector<std::string> letters = SplitAndTrim(safeDistractorLetters);
    // For the letter "k", the list "c, m, ck" comes down to "m".
    std::erase_if(letters, [&](const std::string& other) {
        return other == letter || (soundsLikeC(letter) && soundsLikeC(other));
    });
    return letters;
}

std::vector<std::string> ChooseSafeFavouriteThings(const std::string& letter,
                                                   const std::string& safeDistractorLetters) {
    std::vector<std::string> things = SplitAndTrim(safeDistractorLetters);
    // Removes only the first exact match; letters that sound alike stay.
    const auto found = std::find(things.begin(), things.end(), letter);
    if (found != things.end()) things.erase(found);
    return things;
}

}  // namespace Hub::HubGlobals
