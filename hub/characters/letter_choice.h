#pragma once
#include <string>
#include <vector>

// Which letters a game may show beside the one that it is about.
namespace Hub::HubGlobals {

void CheckLettersAreUnlocked(const std::vector<std::string>& letters);  // unlocks those that aren't

// The candidates of a comma-separated list that a child can't take for the letter.
std::vector<std::string> ChooseSafeDistractoryLetters(const std::string& letter,
                                                      const std::string& safeDistractorLetters);
std::vector<std::string> ChooseSafeFavouriteThings(const std::string& letter, const std::string& safeDistractorLetters);

}  // namespace Hub::HubGlobals
