/*
 * Covers the settings and rules that the whole hub shares: which menu a child returns to, what
 * stays unlocked, which wrong answers are fair and which region applies. The values are static and
 * outlive a single app, so tests set the ones they depend on. Scenes are built or taken out first,
 * then the static functions are called, and the resulting place and log are checked.
 */
#include "hub/hub_globals.h"
#include "hub/characters/letter_choice.h"
#include "hub/device.h"

#include "core/player/player_manager.h"
#include "engine/device/device.h"
#include "hub/launch/ways.h"
#include "tests/hub/hub_app.h"

using namespace Engine;
using Player::PlayerManager;

namespace Hub {

using enum HubGlobals::MenuType;
using Texts = std::vector<std::string>;

TEST(HubGlobals, LeadBackToTheMenuThatTheChildCameFrom) {
    struct Case {
        HubGlobals::MenuType menu;
        const char* scene;
    };
    for (const auto& [menu, scene] :
         {Case{Pathway, "hub_pathway_menu_LW_03"}, Case{Videos, "hub_filter_menu"}, Case{Games, "hub_filter_menu"},
          Case{Stickerbook, "hub_main_menu"}, Case{Special, "hub_main_menu"}, Case{NewContent, "test"}}) {
        HubApp app;
        app.Build(scene);
        // Levels count from 0 and scene names from 1, so level 2 leads to the menu ending in 03.
        PlayerManager::Instance()->SetPathwayLevel(2);
        HubGlobals::SetCurrentMenu(menu);
        // NewContent has no menu to go back to: the call returns false and the child stays in the
        // scene "test" where the app began.
        EXPECT_EQ(HubGlobals::BackToMenu(true), menu != NewContent);
        EXPECT_EQ(app.Place(), scene) << EnumName(menu);
        EXPECT_EQ(HubGlobals::ProceedToNextActivity(), menu == Pathway);
    }
}

TEST(HubGlobals, LeaveTheChildWhereItIsWhenAMenuIsMissing) {
    HubApp app;
    for (const char* scene : {"hub_filter_menu", "hub_pathway_menu_LW_05"}) app.TakeOut(scene);
    HubGlobals::SetCurrentMenu(Songs);
    EXPECT_FALSE(HubGlobals::BackToMenu(true));
    // Level 8 asks for the scene ending in 09, as the log below confirms. A failed return must not
    // set the flag for the next activity.
    EXPECT_FALSE(HubGlobals::LoadPathwayMenu(8));
    EXPECT_EQ(app.Place(), "test");
    EXPECT_FALSE(HubGlobals::ProceedToNextActivity());
    EXPECT_TRUE(app.HasLogged("There is no scene hub_filter_menu"));
    EXPECT_TRUE(app.HasLogged("There is no scene hub_pathway_menu_LW_09"));
}

TEST(HubGlobals, KeepTheParentsSwitchAndWhatTheChildHasEarned) {
    HubApp app;
    HubGlobals::Init();
    EXPECT_FALSE(HubGlobals::IS_UNLOCKED_ALL() || HubGlobals::ProceedToNextActivity());
    HubGlobals::SetUnlockedAll(true);
    HubGlobals::ForceProceedToNextActivity();
    // This acts as a fresh start of the app: the values in memory are reset, and Init has to bring
    // back what was stored.
    AtStart::RunAll();
    EXPECT_FALSE(HubGlobals::IS_UNLOCKED_ALL());
    HubGlobals::Init();
    EXPECT_TRUE(HubGlobals::IS_UNLOCKED_ALL() && HubGlobals::ProceedToNextActivity());
}

TEST(HubGlobals, ChooseWrongAnswersThatAreClearlyWrong) {
    const auto choose = HubGlobals::ChooseSafeDistractoryLetters;
    // c, k and ck sound alike, so none of them may be a wrong answer for another. That leaves just
    // s for "ck" and for "c".
    EXPECT_EQ(choose("ck", "c,k,ck,s"), Texts{"s"});
    EXPECT_EQ(choose("c", "c,k,ck,s"), Texts{"s"});
    EXPECT_EQ(choose("s", "c,k,ck,s"), (Texts{"c", "k", "ck"}));
    // Blanks around a letter are trimmed, an empty entry between two commas is kept, and every
    // copy of the right answer goes. Favourite things differ: they keep one "a".
    EXPECT_EQ(choose("a", "b, a ,c"), (Texts{"b", "c"}));
    EXPECT_EQ(choose("x", "a,,b"), (Texts{"a", "", "b"}));
    EXPECT_EQ(choose("a", "a,a,b"), Texts{"b"});
    EXPECT_EQ(HubGlobals::ChooseSafeFavouriteThings("a", "a,a,b"), (Texts{"a", "b"}));
}

TEST(HubGlobals, KnowTheRegion) {
    TestApp app;
    // The region decides and not the language, in capitals or small letters: Welsh in "cy-gb"
    // counts, while "en" without a region doesn't.
    for (const auto& [locale, isUk] : {std::pair{"en-GB", true}, {"cy-gb", true}, {"en-US", false}, {"en", false}}) {
        Device::SetLocale(locale);
        EXPECT_EQ(HubGlobals::IsLocalUK(), isUk) << locale;
    }
    EXPECT_TRUE(app.HasLogged("Locale=gb IsUk=True"));
}

TEST(HubGlobals, UnlockLettersThatAnActivityFeatures) {
    HubApp app;
    PlayerManager& player = *PlayerManager::Instance();
    player.UnlockLetter("s");
    HubGlobals::CheckLettersAreUnlocked({"s", "sh"});
    EXPECT_TRUE(player.IsLetterUnlocked("sh"));
    EXPECT_TRUE(app.HasLogged("Letter is not unlocked. Letter: sh"));
    // The blank after the s matters, because without it the text would also be found in the
    // message about "sh".
    EXPECT_FALSE(app.HasLogged("Letter is not unlocked. Letter: s "));
}

}  // namespace Hub
