/*
 * Looks up how a type of stage is played, and which goal a solution search has for a way of
 * spawning.
 */
#include "quorvel/model/modes/StageRules.h"

#include <iterator>

namespace quorvel {

const StageRules& StageRules::of(BoardStageType type) {
    using enum GameMode::SpawnType;
    // Stands for all the stages that follow; it is a plain number, so whoever counts with it must
    // stop at the last stage.
    constexpr int ALL = 1000;
    // In the order of BoardStageType.
    static constexpr StageRules RULES[] = {
        {OneByOne, 0, false, true},           // None
        {OneByOne, 0, false, false},          // NoBounceIterative
        {OneByOne, 0, false, true},           // SimpleIterative
        {Collective, 0, false, true},         // SimpleCollective
        {Collective, 0, false, false},        // NoBounceCollective
        {DoubleCollective, 1, true, true},    // DoubleCollective
        {AllCollective, ALL, true, true},     // AllCollective
        {BlankCollective, ALL, false, true},  // BlankCollective
    };
    const auto index = static_cast<std::size_t>(type);
    // A negative type becomes a huge index, so it too falls back to the first row.
    return RULES[index < std::size(RULES) ? index : 0];
}

BoardSolutionContext::Goal StageRules::goalOf(GameMode::SpawnType type) {
    using Goal = BoardSolutionContext::Goal;
    if (type == GameMode::SpawnType::OneByOne) return Goal::OneBlock;
    // Only BlankCollective has other stages' shapes lying there unheld, so its search covers them
    // all.
    return type == GameMode::SpawnType::BlankCollective ? Goal::AllShapes : Goal::Shape;
}

}  // namespace quorvel
