/*
 * Gives a level its numbers: from the table for indices 0 to 38, drawn at random for others,
 * negative ones included. A drawn level isn't stored here, so the caller has to keep it if goal
 * text and progress are to agree.
 */
#include "lumotrine/model/levels/Level.h"

#include "engine/base/Random.h"

#include <algorithm>
#include <iterator>

namespace lumotrine {

namespace {

using enum Level::Goal;

// clang-format off
constexpr Level LEVELS[] = {
    {0, 1, 10, Dunks, 5},  {1, 1, 10, Dunks, 5},  {1, 1, 10, Dunks, 6},  {1, 1, 10, Dunks, 6},  {0, 2, 10, Dunks, 5},
    {0, 2, 10, Dunks, 5},  {1, 2, 10, Dunks, 7},  {1, 2, 10, Score, 8},  {1, 2, 10, Score, 10}, {1, 2, 10, Score, 12},
    {1, 2, 10, Burn, 1},   {1, 3, 10, Dunks, 8},  {1, 3, 10, Dunks, 5},  {1, 3, 10, Dunks, 6},  {1, 3, 10, Dunks, 7},
    {1, 3, 10, Score, 10}, {1, 3, 10, Score, 12}, {1, 3, 10, Score, 13}, {1, 3, 10, Burn, 2},   {1, 3, 10, Burn, 3},
    {1, 3, 6, Dunks, 8},   {1, 3, 6, Dunks, 5},   {1, 3, 6, Dunks, 6},   {1, 3, 6, Dunks, 7},   {1, 3, 6, Score, 9},
    {1, 3, 6, Score, 13},  {1, 3, 6, Score, 17},  {1, 3, 6, Burn, 3},    {1, 3, 6, Burn, 4},    {2, 4, 6, Dunks, 8},
    {2, 4, 6, Dunks, 5},   {2, 4, 6, Dunks, 6},   {2, 4, 6, Dunks, 7},   {2, 4, 6, Score, 9},   {2, 4, 6, Score, 13},
    {2, 4, 6, Score, 11},  {2, 4, 6, Burn, 3},    {2, 4, 6, Burn, 4},    {2, 4, 6, Burn, 5},
};
// clang-format on

}  // namespace

Level Level::at(int index) {
    if (index >= 0 && index < std::ssize(LEVELS)) return LEVELS[index];

    const float seconds = engine::uniformFloat(4, 6);
    const int kind = engine::uniformInt(0, 4);
    // Both ends of the range can come up, so Burn and Score are each drawn one time in five, Dunks
    // three times.
    if (kind == 0) return {3, 4, seconds, Burn, engine::uniformInt(2, 4)};
    if (kind == 1) return {3, 4, seconds, Score, engine::uniformInt(10, 20)};
    return {3, 4, seconds, Dunks, engine::uniformInt(5, 12)};
}

std::string Level::getGoalText() const {
    const std::string number = std::to_string(amount);
    if (goal == Dunks) return "Dunk " + number + " times";
    if (goal == Score) return "Get a score of " + number;
    // The table has a Burn level with the amount 1, while the other goals start at 5 or more.
    return "Burn " + number + (amount == 1 ? " hoop" : " hoops");
}

// Bounds 2 and 4 give 2 or 3. The inner max keeps equal bounds valid: 1 and 1 give 1, not a range
// from 1 to 0.
int Level::drawOwlCount() const { return engine::uniformInt(minOwls, std::max(minOwls, maxOwls - 1)); }

}  // namespace lumotrine
