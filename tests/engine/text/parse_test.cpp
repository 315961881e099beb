/*
 * Reads numbers and truth values from texts: blanks around the value are fine, but anything else
 * left over, or a value that doesn't fit the type, gives an empty result.
 */
#include "engine/text/parse.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Parse, ReadsWholeTextsOnly) {
    EXPECT_EQ(ParseInt(" +12\n"), 12);
    EXPECT_EQ(ParseInt("-2147483648"), -2147483648);
    EXPECT_EQ(ParseLong("9223372036854775807"), 9223372036854775807);
    // The last one is one more than the largest int.
    for (const char* text : {"", " ", "+", "+-5", "--5", "12a", "1 2", "1.0", "0x10", "1,000", "2147483648"}) {
        EXPECT_FALSE(ParseInt(text)) << text;
    }

    EXPECT_EQ(ParseFloat(" -0.1 "), -0.1f);
    EXPECT_EQ(ParseDouble("+1E+20"), 1e20);
    EXPECT_EQ(ParseDouble(".5"), 0.5);
    // 1e39 would be fine as a double but lies above the largest float, about 3.4e38.
    for (const char* text : {"", ".", "1e", "1,5", "1.5f", "NaN", "Infinity", "-inf", "1e39"}) {
        EXPECT_FALSE(ParseFloat(text)) << text;
    }

    EXPECT_EQ(ParseBool("True"), true);
    EXPECT_EQ(ParseBool(" FALSE "), false);
    for (const char* text : {"", "1", "yes", "truer", "tru"}) EXPECT_FALSE(ParseBool(text)) << text;
}
