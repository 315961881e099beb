/*
 * Checks the lookup of regions by language and the names and contents of the localization tables.
 * Table names come from a configuration if there is one, from defaults otherwise, and can be
 * replaced by Init; whatever was found is kept in a cache shared by the whole process. A test that
 * changes the configuration must therefore reset that cache before the change shows.
 */
#include "core/spare/locale_constants.h"
#include "core/voruziv/locale/localization_helpers.h"
#include "tests/test_app.h"

using namespace Engine;

namespace Tidewell::VorUziv {
namespace {

TEST(LocaleConstants, KnowRegionsInAnyLetterCase) {
    using Core::Locale::LocaleConstants;
    for (const auto& [language, region] :
         {std::pair("PT", "BR"), {"zh-hant", "TW"}, {"en", "GB"}, {"xx", "GB"}, {"", "GB"}}) {
        EXPECT_EQ(LocaleConstants::GetDefaultRegionForLanguage(language), region) << language;
    }
    const struct {
        // "bg" is in the union but not in the euro zone, so the two lists cannot stand in for each
        // other.
        const char* region;
        bool isInUnion, hasEuro;
    } regions[] = {{"bg", true, false}, {"HR", true, true}, {"GB", false, false}, {"", false, false}};
    for (const auto& [region, isInUnion, hasEuro] : regions) {
        EXPECT_EQ(LocaleConstants::IsEURegion(region), isInUnion) << region;
        EXPECT_EQ(LocaleConstants::IsEuroZone(region), hasEuro) << region;
    }
    EXPECT_TRUE(LocaleConstants::IsChineseLanguage("ZH-TW"));
    // Shorter than the "zh" it is compared with, so it must simply not match.
    EXPECT_FALSE(LocaleConstants::IsChineseLanguage("z"));
}

class Localization : public testing::Test {
protected:
    // Names cached by an earlier test would otherwise decide the outcome of the next one.
    void SetUp() override { LocalizationTableNames::ResetCache(); }
    TestApp app;
};

TEST_F(Localization, TablesHaveTheirUsualNamesUnlessSomebodyNamesOthers) {
    using Audio::AudioLocalizationHelper;
    EXPECT_EQ(AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME(), "AudioAssetTable");
    app.Put("data", "so-localization-table-names",
            R"({ "LocalizationTableNames": { "_audioAssetTable": "Voices", "_copyStringTable": " " } })");
    // Not finding a configuration is remembered too, so the one just added has no effect until the
    // reset.
    EXPECT_EQ(AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME(), "AudioAssetTable") << "looked for once";
    LocalizationTableNames::ResetCache();
    EXPECT_EQ(AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME(), "Voices");
    // A name made only of spaces counts as missing, and the default is used.
    EXPECT_EQ(CopyLocalizationHelper::COPY_STRING_TABLE_NAME(), "CopyStringTable");
    EXPECT_TRUE(app.HasLogged("[LocalizationTableNames] Using 'so-localization-table-names' — audio 'Voices'"));

    LocalizationHelper::Init("", "Mouths", "Texts");
    // Blank arguments leave a name as it was. The audio name is blank in both calls and stays
    // "Voices", "Mouths" survives the empty text here, and "Texts" gives way to "Words".
    LocalizationHelper::Init(" ", "", "Words");
    EXPECT_EQ(AudioLocalizationHelper::AUDIO_ASSET_TABLE_NAME(), "Voices");
    EXPECT_EQ(Audio::LipSyncLocalizationHelper::LIPSYNC_ASSET_TABLE_NAME(), "Mouths");
    EXPECT_EQ(CopyLocalizationHelper::COPY_STRING_TABLE_NAME(), "Words");
}

TEST_F(Localization, WhatATableHolds) {
    app.Put("tables", "en/CopyStringTable", R"({ "welcome": "Hello!" })");
    EXPECT_EQ(*CopyLocalizationHelper::GetLocalizedCopy("welcome"), "Hello!");
    // A key that is missing gives a null pointer, so callers have to check before they read the
    // text.
    EXPECT_EQ(CopyLocalizationHelper::GetLocalizedCopy("lost"), nullptr);
    EXPECT_FALSE(Audio::AudioLocalizationHelper::DoesTableContainKey("welcome"));

    app.ExpectError("[AudioLocalizationHelper] Helper has not been Initialised!!");
    // Before Init, a request for a clip logs an error and returns an invalid reference instead of
    // throwing.
    EXPECT_FALSE(Audio::AudioLocalizationHelper::GetAudioClipAssetReference(&app, "line").IsValid());
    Audio::AudioLocalizationHelper::Init();
    EXPECT_TRUE(Audio::AudioLocalizationHelper::isInitialised());
}

}  // namespace
}  // namespace Tidewell::VorUziv
