/*
 * Checks that a Value of any kind can be read as number, fraction, truth and text, that values of
 * different kinds are never equal, and that floats survive the way through text. The table gives
 * one row to each value with its four readings.
 */
#include "engine/base/Value.h"

#include "engine/base/Text.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

TEST(Value, ReadsAsAnyKind) {
    constexpr int MOST = std::numeric_limits<int>::max();
    struct Case {
        Value value;
        int number;
        float fraction;
        bool truth;
        const char* text;
    };
    // Whole numbers lose their fraction and stop at the ends of int, as 1e30 does. Text is read as
    // far as it makes a number: "1e-99" gives the int 1, since that reading stops at the e, but
    // the float 0. Only "", "0" and "false" are false among the texts, so "nan" is true.
    const Case cases[] = {
        {{}, 0, 0, false, ""},
        {5, 5, 5, true, "5"},
        {0, 0, 0, false, "0"},
        {-2.75f, -2, -2.75f, true, "-2.75"},
        {0.1f, 0, 0.1f, true, "0.1"},
        {1e30f, MOST, 1e30f, true, "1e+30"},
        {true, 1, 1, true, "true"},
        {false, 0, 0, false, "false"},
        {"12 apples", 12, 12, true, "12 apples"},
        {" +3.5", 3, 3.5f, true, " +3.5"},
        {"-99999999999", -MOST - 1, -99999999999.0f, true, "-99999999999"},
        {"1e-99", 1, 0, true, "1e-99"},
        {"nan", 0, 0, true, "nan"},
        {"apples", 0, 0, true, "apples"},
        {"", 0, 0, false, ""},
        {"0", 0, 0, false, "0"},
        {"false", 0, 0, false, "false"},
    };
    for (auto& [value, number, fraction, truth, text] : cases) {
        EXPECT_EQ(value.asInt(), number) << text;
        EXPECT_EQ(value.asFloat(), fraction) << text;
        EXPECT_EQ(value.asBool(), truth) << text;
        EXPECT_EQ(value.asString(), text);
    }
}

TEST(Value, IsEqualByKindAndContent) {
    EXPECT_EQ(Value("a"), Value(std::string("a")));
    EXPECT_EQ(Value(), Value());
    // Each of the five may equal itself alone.
    const Value ones[] = {1, 1.0f, true, "1", {}};
    for (auto& a : ones)
        for (auto& b : ones) EXPECT_EQ(a == b, &a == &b);
    EXPECT_EQ(static_cast<int>(Value(true).getType()), 6);  // saved files hold these numbers
    EXPECT_EQ(static_cast<int>(Value("").getType()), 7);
    EXPECT_EQ(static_cast<int>(Value(1).getType()), 2);
}

TEST(Text, NumbersComeBackTheSame) {
    for (float number : {0.1f, 1.0f / 3, 1e-40f, 16777216.0f, -123456.789f, std::numeric_limits<float>::max()})
        EXPECT_EQ(leadingFloat(toText(number)), number);
}
