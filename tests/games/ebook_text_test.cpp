/*
 * Checks how marked words become text and how a sentence finds its times. Some tests hand tokens
 * straight to the layout or look at their colours; the last pairs a plain sentence with the marks
 * of a recording and looks at the times that its tokens get.
 */
#include "engine/draw/text/rich_text.h"
#include "games/ebooks/ebook_data.h"
#include "tests/hub/hub_app.h"

namespace EBooks {

static std::vector<NarratorTimeCodeData> Tokens(const std::vector<std::string>& codes) {
    std::vector<NarratorTimeCodeData> tokens;
    for (const std::string& code : codes) tokens.emplace_back(0.f, 1.f, code);
    return tokens;
}

TEST(EBookText, LaysOutWordsPunctuationAndLetters) {
    using Blocks = std::vector<std::string>;
    // The mark nl puts the line break in front of its word, and the comma joins the word before it
    // without a space.
    EXPECT_EQ(LayOut(Tokens({"Hello", ",", "world|nl"})), Blocks{"Hello, \nworld"});
    EXPECT_EQ(LayOut(Tokens({"Jack", "-", "in"})), Blocks{"Jack-in"});
    EXPECT_EQ(LayOut(Tokens({"x||nb"})), (Blocks{"", "x"}));
    EXPECT_EQ(LayOut(Tokens({"B|a"})),
              Blocks{"<sprite=\"ebook_font_sprite_letterling\" name=\"eb_letter_letterling_b\">"});
    EXPECT_EQ(Tokens({"oo|l"})[0].GetLWColor(), "#DA4E04");
    EXPECT_EQ(Tokens({"sh|l"})[0].GetLWColor(), "#F00");
}

TEST(EBookText, OutlinesColouredLetters) {
    const Hub::HubApp app;
    NarratorTimeCodeData letter(0, 1, "m|l");
    const std::string resting = letter.value();
    letter.Select();
    const std::string said = letter.value();
    ASSERT_TRUE(Engine::TakeApart(resting)[0].look && Engine::TakeApart(said)[0].look);
    EXPECT_GT(Engine::TakeApart(said)[0].look->glow, Engine::TakeApart(resting)[0].look->glow);
}

TEST(EBookText, GivesEachWordTheTimeOfItsOwnMark) {
    Engine::TestApp app;
    // Marks that begin with "=" stand for words, the others for sounds within them. The first
    // "=hat" at 0.2 goes to token 1 and the second to token 4, so a repeated word doesn't get the
    // earlier time again.
    const auto tokens =
        ReadTokens("A hat? A|nl hat!",
                   {{0, 0.1f, "=a"}, {0.1f, 0.1f, "ae"}, {0.2f, 0.5f, "=hat"}, {1, 1.1f, "=A"}, {1.2f, 1.5f, "=hat"}});
    ASSERT_EQ(tokens.size(), 6u);
    EXPECT_EQ(tokens[1].startTime, 0.2f);
    EXPECT_LT(tokens[2].endTime, 0);  // the question mark
    EXPECT_EQ(tokens[3].startTime, 1);
    EXPECT_TRUE(tokens[3].IsNewLine());
    EXPECT_EQ(tokens[4].endTime, 1.5f);

    const auto letter = ReadTokens("An X", {{0, 0.3f, "=an"}, {0, 0.1f, "ax"}, {0.3f, 0.8f, "=X"}});
    EXPECT_EQ(letter[1].startTime, 0.3f) << "not that of a sound";

    app.ExpectError("doesn't say \"cat\"");
    ReadTokens("A cat", {{0, 0.1f, "=a"}});
}

}  // namespace EBooks
