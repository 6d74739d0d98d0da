/*
 * Pins down what others rely on in the random numbers, the clock and the lines that assertions
 * write. The generators get fixed seeds and the clock follows a script, so the outcome doesn't
 * depend on the moment of the run.
 */
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "tests/ErrorLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <array>
#include <limits>

using namespace engine;
using testing::ElementsAre;

// Levels and replays hold on to these numbers.
TEST(Random, DrawsTheSameNumbersEverywhere) {
    RandomEngine generator(2024);
    // All draws of this test come from one generator, so one more or one less shifts every number
    // expected after it.
    const auto draw = [&](int a, int b, int count) {
        std::vector<int> drawn;
        for (; count > 0; --count) drawn.push_back(uniformInt(generator, a, b));
        return drawn;
    };
    EXPECT_THAT(draw(0, 9, 8), ElementsAre(5, 7, 6, 7, 1, 5, 0, 8));
    EXPECT_THAT(draw(-3, 3, 8), ElementsAre(-2, 3, -3, -3, 2, 2, 1, 1));
    EXPECT_FLOAT_EQ(uniformFloat(generator, 10, 20), 14.738457f);
}

TEST(Random, ReachesBothEndsAndTakesThemInEitherOrder) {
    RandomEngine generator(1);
    std::array<int, 5> counts{};
    // The ends are given as 6 and 2, so results run from 2 to 6 and land in 0 to 4. Anything
    // outside makes at() throw.
    for (int i = 0; i < 5000; ++i) ++counts.at(static_cast<std::size_t>(uniformInt(generator, 6, 2) - 2));
    for (int count : counts) EXPECT_NEAR(count, 1000, 150);
    EXPECT_EQ(uniformInt(generator, 4, 4), 4);
    bool negative = false, positive = false;
    for (int i = 0; i < 50; ++i) {
        // This range holds 2^32 values, a count that doesn't fit into 32 bits.
        const int any = uniformInt(generator, std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
        (any < 0 ? negative : positive) = true;
        const float reversed = uniformFloat(generator, 5, -5);
        EXPECT_TRUE(reversed >= -5 && reversed <= 5);
    }
    EXPECT_TRUE(negative && positive);
}

TEST(Clock, MovesByTheScript) {
    Clock::script(1000);
    // 216,000 steps make 3,600 seconds on top of the first one. A clock that cut each step to 16
    // whole milliseconds would lose 144 seconds.
    for (int i = 0; i < 3600 * 60; ++i) Clock::advance(1.0 / 60);
    EXPECT_NEAR(static_cast<double>(Clock::millis()), 3601000, 1);
    // The clock is shared by all tests, so it is set back.
    Clock::useWallTime();
    EXPECT_GT(Clock::date(), 1'700'000'000);
}

namespace {

template <typename T>
struct Asserting {
    void method() const { assertion(); }
    static T* function(const T&) { return assertion(), nullptr; }
    void operator()(int) { assertion(); }
    ~Asserting() { assertion(); }
};

}  // namespace

TEST(Log, AssertionsNameTheirPlace) {
    using Function = std::function<int(float)>;
    // The type has parentheses of its own, which must not be taken for the start of a parameter
    // list when the name is cut out.
    ErrorLines errors;
    {
        Asserting<Function> object;
        object.method();
        object.function({});
        object(1);
    }
    [](int) { assertion(); }(1);
    std::vector<std::string> names;
    for (const std::string& line : errors.all()) {
        EXPECT_THAT(line, testing::MatchesRegex("tests/engine/base/ServicesTest function:.* line:[0-9]+"));
        const auto begin = line.find(':') + 1;
        names.push_back(line.substr(begin, line.rfind(" line:") - begin));
    }
    EXPECT_THAT(names, ElementsAre("method", "function", "operator()", "~Asserting", "operator()"));
}
