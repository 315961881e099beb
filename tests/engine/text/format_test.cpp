/*
 * Writes values as text and compares the result letter by letter. Format fills numbered places in
 * a text, and each place may hand a pattern to its argument; FormatArgument::Text does the same
 * for a single value. The tables go through Expect, where an empty pattern asks for the plain form
 * of the value.
 */
#include "engine/text/format.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/math/ease.h"

using namespace Engine;

namespace {

struct Case {
    FormatArgument value;
    const char* pattern;
    const char* text;
};

// The check fails on the same line for each case of a table, so the message has to name the
// pattern.
void Expect(std::initializer_list<Case> cases) {
    for (const Case& c : cases) EXPECT_EQ(c.value.Text(c.pattern), c.text) << "under " << c.pattern;
}

}  // namespace

// Doubled braces stand for one brace, so "{{{0}}}" is a brace, the argument and a brace. A place
// without an argument, or one that can't be read as a place, stays in the text as it was written.
TEST(Format, FillsThePlacesOfAText) {
    EXPECT_EQ(Format("{1} of {0:00}: {1}", 7, "two"), "two of 07: two");
    EXPECT_EQ(Format("{{{0}}} {{0}}", 1), "{1} {0}");
    EXPECT_EQ(Format("{0} {1} {x} {} {0,5} {", 1), "1 {1} {x} {} {0,5} {");
    EXPECT_EQ(Format("{0} {-1} }"), "{0} {-1} }");
    EXPECT_EQ(Format("{0}{1}{2}{3}", 'a', std::string("b"), std::string_view("c"), static_cast<const char*>(nullptr)),
              "abc");
    EXPECT_EQ(Format("{0} {1} {2} {3}", true, Ease::InOutSine, Ease::Custom, Ease(50)), "True InOutSine Custom 50");
    // Without a pattern a vector gets two decimals; with one, the pattern goes to each of its
    // components.
    EXPECT_EQ(Format("{0} {0:0.#} {1}", Vec2(1, -2.345f), Vec3(1, 2, 3)), "(1.00, -2.35) (1, -2.3) (1.00, 2.00, 3.00)");
}

// The type decides how many digits are needed: 0.1f is "0.1" as a float, but widened to double it
// takes 17 digits to read back. 1e7f and 12345678.f are equally long, yet only the one with a
// single significant digit gets an exponent.
TEST(Format, WritesPlainNumbersAsShortAsTheyReadBack) {
    Expect({
        {0.1f, "", "0.1"},
        {0.1, "", "0.1"},
        {double(0.1f), "", "0.10000000149011612"},
        {-0.0, "", "-0"},
        {-60.0, "", "-60"},
        {9999999.f, "", "9999999"},
        {1e7f, "", "1E+07"},
        {12345678.f, "", "12345678"},
        {1e14, "", "100000000000000"},
        {1e15, "", "1E+15"},
        {-1.5e20, "", "-1.5E+20"},
        {0.0001, "", "0.0001"},
        {0.000012, "", "1.2E-05"},
        {std::numeric_limits<double>::denorm_min(), "", "5E-324"},
        {std::numeric_limits<float>::max(), "", "3.4028235E+38"},
        {std::numeric_limits<float>::quiet_NaN(), "F2", "NaN"},
        {-std::numeric_limits<double>::infinity(), "0.0", "-Infinity"},
        {std::numeric_limits<std::int64_t>::min(), "", "-9223372036854775808"},
        {std::numeric_limits<std::uint64_t>::max(), "", "18446744073709551615"},
    });
}

// Halves are rounded away from zero: 2.5 gives 3 and -0.125 gives -0.13, both exact in binary.
// Digits fill the places from the right and the surplus stays in front, so 12345 under "00:00" is
// 123:45.
TEST(Format, WritesNumbersUnderPatterns) {
    Expect({
        {2.5, "F0", "3"},
        {-0.125, "F2", "-0.13"},
        {-0.001, "F2", "-0.00"},
        {1.005, "F2", "1.00"},  // the double lies below the half
        {999.996f, "F2", "1000.00"},
        {7, "F1", "7.0"},
        {1e22, "F0", "10000000000000000000000"},
        {1234567.891, "N0", "1,234,568"},
        {-1234.5, "N", "-1,234.50"},
        {123, "N0", "123"},
        {-5, "D3", "-005"},
        {255, "X4", "00FF"},
        {255u, "x", "ff"},
        {-1, "X", "FFFFFFFF"},
        {7, "00", "07"},
        {123, "00", "123"},
        {0, "#", ""},
        {19.5f, "0.#", "19.5"},
        {21.0f, "0.#", "21"},
        {0.0004, "0.###", "0"},
        {0.7f, "0.###", "0.7"},
        {12, "0.00#", "12.00"},
        {0.1234, "0.00#", "0.123"},
        {0.256, "0.0%", "25.6%"},
        {2, "0%", "200%"},
        {1234567, "#,##0.0", "1,234,567.0"},
        {1234, "00:00", "12:34"},
        {12345, "00:00", "123:45"},
        {5, "0 '0.#' \\0s", "5 0.# 0s"},
        {5, "Q", "Q"},
    });
}

TEST(Format, WritesDates) {
    // The ticks added are 0.1234567 s, of which "O" shows seven decimals and "fff" the first
    // three.
    const DateTime eve{DateTime::At(2026, 12, 4, 8, 5, 9).ticks + 1'234'567};
    Expect({
        {eve, "", "12/04/2026 08:05:09"},
        {eve, "O", "2026-12-04T08:05:09.1234567Z"},
        {eve, "R", "Fri, 04 Dec 2026 08:05:09 GMT"},
        {eve, "yyyyMMddHHmmssfff", "20261204080509123"},
        {eve, "yyyy-MM-dd'T'HH:mm:ss'Z'", "2026-12-04T08:05:09Z"},
        {eve, "d.M.yy 'dusk'", "4.12.26 dusk"},
        {DateTime{}, "yyyy-MM-dd", "0001-01-01"},
    });
}
