/*
 * Pins the numbers behind the letter keys and checks that the four groups hold only names of keys.
 */
#include "hub/letter.h"

#include <gtest/gtest.h>

using Engine::EnumFromName;

TEST(Letter, KeysKeepTheirNumbersAndGroupsTheirNames) {
    const auto keys = Letter::KeyValues();
    ASSERT_EQ(keys.size(), 104u);
    EXPECT_EQ(keys.front(), "a_e");
    EXPECT_EQ(keys.back(), "y_y");
    // If one of these five keys gets another number, this fails even though the count of 104 still
    // holds.
    for (const auto& [name, number] : {std::pair{"a", 5}, {"z", 30}, {"ea", 42}, {"or", 61}, {"thr", 100}}) {
        EXPECT_EQ(EnumFromName<Letter::Keys>(name), Letter::Keys(number)) << name;
    }
    for (const auto& group :
         {Letter::SingleValues(), Letter::TeamValues(), Letter::BlendValues(), Letter::VowelValues()}) {
        for (const std::string& name : group) EXPECT_TRUE(EnumFromName<Letter::Keys>(name)) << name;
    }
    EXPECT_EQ(Letter::TeamValues().size(), 35u);
    EXPECT_EQ(Letter::VowelValues().size(), 19u);
}
