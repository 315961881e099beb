/*
 * Lists the fields of an activity asset for the engine and answers questions about how its content
 * is named. The static checks keep no state and work on the text they are given. A slug is cut at
 * its dashes, and its first word is looked up in the prefix table, which both accepts the slug and
 * gives its brand.
 */
#include "advent/activity/activity.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "engine/scene/registered.h"
#include "engine/text/letters.h"

namespace TC::World::Game::AdventCalendar {

static const Engine::Registered<AdventActivity> registered;

namespace {

// The first word of a slug says which family it is about.
const std::map<std::string_view, AdventBrand> BrandPrefixes{
    {"tc", AdventBrand::Zoduvuzoduv}, {"lw", AdventBrand::Duruzivovaz}, {"tk", AdventBrand::Vivadire},
    {"zp", AdventBrand::Dovarid},     {"all", AdventBrand::All},
};

// The test for empty text is needed because all_of is true for an empty range.
bool IsWord(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, [](char c) { return Engine::IsSmall(c) || Engine::IsDigit(c); });
}

std::string_view FirstWord(std::string_view slug) { return slug.substr(0, slug.find('-')); }

}  // namespace

void AdventSpeechPart::Describe(Engine::Fields& field) { FIELDS(field, line, atSeconds); }

void AdventActivity::Describe(Engine::Fields& field) {
    FIELDS(field, _slug, _brand, _roomPrefab, _finishedScene, _reward, _voPrompt, _voSuccess, _successSpeech,
           _praiseAtSeconds, _handHints);
}

// "tc-disco-ball" passes as tc, disco and ball. "tc" fails for want of a dash, and "tc--ball" and
// "tc-" fail because one part is empty.
bool AdventActivity::IsValidSlug(std::string_view slug) {
    const auto isWord = [](auto part) { return IsWord({part.begin(), part.end()}); };
    return slug.find('-') != slug.npos && BrandPrefixes.contains(FirstWord(slug)) &&
           std::ranges::all_of(std::views::split(slug, '-'), isWord);
}

AdventBrand AdventActivity::BrandOf(std::string_view slug) {
    // The check has to come first, since at() throws for a word that isn't in the table.
    return IsValidSlug(slug) ? BrandPrefixes.at(FirstWord(slug)) : AdventBrand::Zoduvuzoduv;
}

bool AdventActivity::IsBrandSpeechLine(std::string_view configName) {
    constexpr std::string_view start = "vo-advent-", end = "-AC";
    // The two ends could otherwise share a dash: "vo-advent-AC" has 12 characters and passes both
    // tests below, but 10 and 3 are then cut off.
    if (configName.size() < start.size() + end.size()) return false;
    if (!configName.starts_with(start) || !configName.ends_with(end)) return false;
    configName.remove_prefix(start.size());
    configName.remove_suffix(end.size());

    const auto after = [&](std::string_view kind) {
        return configName.starts_with(kind) ? configName.substr(kind.size()) : std::string_view();
    };
    // A team line also starts with "letter-", but for "letter-team-sh" the rest is "team-sh", too
    // long to pass as a single letter.
    const std::string_view letter = after("letter-"), team = after("letter-team-"), number = after("number-");
    return configName == "animal-moo" || (letter.size() == 1 && Engine::IsSmall(letter[0])) ||
           (team.size() == 2 && std::ranges::all_of(team, Engine::IsSmall)) ||
           (!number.empty() && std::ranges::all_of(number, Engine::IsDigit));
}

std::string_view AdventActivity::SlugFromName(std::string_view assetName) {
    return assetName.starts_with(ASSET_PREFIX) ? assetName.substr(ASSET_PREFIX.size()) : assetName;
}

}  // namespace TC::World::Game::AdventCalendar
