/*
 * Checks that parsing keeps the order of keys and the line of each value, that mistakes are told
 * with file and line, and that writing gives compact, valid text. Lookups with a missing key give
 * a null value, so they can be chained without checks. One test bounds the time for a very large
 * object.
 */
#include "engine/data/json.h"

#include <gtest/gtest.h>

#include <chrono>

using Engine::Json;
using Engine::JsonError;

TEST(Json, KeepsTheOrderAndTheLinesOfTheFile) {
    const Json json = Json::Parse("{\n\"wheel\": 1, // turns\n\"balloon\": {\n\"up\": [2.5,\ntrue]}}", "scene.json");

    ASSERT_EQ(json.items.size(), 2u);
    EXPECT_EQ(json.items[0].name, "wheel");
    EXPECT_EQ(json["balloon"].line, 3);
    EXPECT_EQ(json["balloon"]["up"].items[1].line, 5);
    EXPECT_EQ(json["balloon"]["none"]["deeper"].kind, Json::Kind::Null);
    EXPECT_EQ(json.Write(false), R"({"wheel":1,"balloon":{"up":[2.5,true]}})");
}

TEST(Json, NamesFileAndLineOfAMistake) {
    // Far more levels than the call stack might bear, so the parser has to refuse them with an
    // error. The string must outlive the cases, which keep a bare pointer into it.
    const std::string deep(100'000, '[');
    const struct {
        const char *text, *message;
    } cases[] = {
        {"{\n\"a\": 1,\n\"a\": 2}", "x.json:3: the key \"a\" stands twice"},
        {"{\n\"a\": 1\n\"b\": 2}", "x.json:3: no JSON near \"b\": expected ',' or '}' before it"},
        {"{\"a\": [1, 2", "x.json:1: no JSON near"},
        {"", "x.json:1: no JSON near"},
        {"{} {}", "x.json:1: no JSON near"},
        {deep.c_str(), "x.json:1: too many levels"},
    };
    for (const auto& c : cases) {
        try {
            Json::Parse(c.text, "x.json");
            ADD_FAILURE() << c.text;
        } catch (const JsonError& error) {
            // Compares just the beginning, so a case may leave out the end of a message.
            EXPECT_EQ(std::string(error.what()).substr(0, std::string(c.message).size()), c.message);
        }
    }
}

TEST(Json, ReadsManyKeysQuickly) {
    std::string text = "{";
    for (int i = 0; i < 100'000; ++i) text += "\"key " + std::to_string(i) + "\":1,";
    // Replaces the comma after the last key, which would be a mistake in the text.
    text.back() = '}';
    const auto start = std::chrono::steady_clock::now();
    EXPECT_EQ(Json::Parse(text, "many").items.size(), 100'000u);
    // Keys must be checked for duplicates. Comparing each with all before it would take about 5
    // billion comparisons here.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3)) << "it once took 19 s";
}

TEST(Json, WritesFloatsAsShortAsTheyWere) {
    EXPECT_EQ(Json(0.1f).Write(), "0.1");
    // The byte ff can't occur in UTF-8 and is written as the replacement character U+FFFD, which
    // takes three bytes.
    EXPECT_EQ(Json("a\"\n\xff").Write(), "\"a\\\"\\n\xef\xbf\xbd\"");
}
