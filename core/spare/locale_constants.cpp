/*
 * Answers questions about languages and regions from constant tables, searched from front to back.
 * The euro zone has no list of its own: it is the EU less the exceptions.
 */
#include "core/spare/locale_constants.h"

#include <algorithm>
#include <array>

#include "engine/text/letters.h"

namespace Tidewell::VorUziv::Core::Locale {
namespace {

// clang-format off
constexpr std::array euRegions{
    "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU", "IE",
    "IT", "LV", "LT", "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE"};
// Each of these must stand in euRegions too, or it has no effect.
constexpr std::array withoutEuro{"BG", "CZ", "DK", "HU", "PL", "RO", "SE"};

// The 29 must grow with each new pair: more pairs than that don't compile, and fewer leave empty
// pairs at the end.
constexpr std::array<std::array<std::string_view, 2>, 29> defaultRegions{{
    {"en", "GB"}, {"es", "ES"}, {"fr", "FR"}, {"de", "DE"}, {"it", "IT"}, {"pt", "BR"}, {"ru", "RU"}, {"ja", "JP"},
    {"ko", "KR"}, {"zh-Hans", "CN"}, {"zh-Hant", "TW"}, {"ar", "SA"}, {"nl", "NL"}, {"pl", "PL"}, {"tr", "TR"},
    {"sv", "SE"}, {"da", "DK"}, {"fi", "FI"}, {"no", "NO"}, {"el", "GR"}, {"cs", "CZ"}, {"hu", "HU"}, {"ro", "RO"},
    {"uk", "UA"}, {"he", "IL"}, {"hi", "IN"}, {"th", "TH"}, {"vi", "VN"}, {"id", "ID"}}};
// clang-format on

bool IsOneOf(std::string_view code, const auto& codes) {
    return std::any_of(codes.begin(), codes.end(), [code](std::string_view c) { return Engine::IsSameWord(c, code); });
}

}  // namespace

bool LocaleConstants::IsChineseLanguage(std::string_view languageCode) {
    // Two letters are enough for "zh-Hans" and "zh-TW" alike. A shorter or empty code is fine for
    // substr from 0.
    return Engine::IsSameWord(languageCode.substr(0, 2), "zh");
}

bool LocaleConstants::IsEURegion(std::string_view regionCode) { return IsOneOf(regionCode, euRegions); }

bool LocaleConstants::IsEuroZone(std::string_view regionCode) {
    // "DK" passes the first test and fails the second; "CH" already fails the first.
    return IsEURegion(regionCode) && !IsOneOf(regionCode, withoutEuro);
}

std::string LocaleConstants::GetDefaultRegionForLanguage(std::string_view languageCode) {
    for (const auto& [language, region] : defaultRegions) {
        if (Engine::IsSameWord(language, languageCode)) return std::string(region);
    }
    return "GB";
}

}  // namespace Tidewell::VorUziv::Core::Locale
