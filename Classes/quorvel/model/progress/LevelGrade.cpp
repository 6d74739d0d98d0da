/*
 * Grades a level by where the player's move count falls among the best solutions, and keeps the
 * best percentage. The solution file yields move totals and a solution count, which LevelGrade::of
 * turns into a percentage, stars and a text key. Storing writes only an improvement, and adds the
 * same gain to the chapter's total.
 */
#include "quorvel/model/progress/LevelGrade.h"

#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/levels/BoardGameLevelSolutionDefinition.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using muvex::persistencehelper;

namespace {

struct Rating {
    int percent;  // from here on
    const char* text;
};
constexpr Rating RATINGS[] = {{100, "perfect"}, {80, "excellent"}, {60, "very-nice"}, {40, "not-bad"}};

}  // namespace

LevelSolutions LevelSolutions::read(const GameLevelId* level) {
    const std::string file = running::model()->getFileForSolution(level);
    auto* definition = BoardGameLevelSolutionDefinition::create();
    if (engine::Files::get().exists(file)) definition->fromDict(engine::readPropertyList(file));
    LevelSolutions solutions;
    for (const auto& stage : definition->stages) {
        solutions.count += stage.solutionCount;
        // Stages may list different numbers of solutions. The vector grows, filled with zeros, to
        // the longest list, so entry i adds up the i-th solution of those stages that have one.
        solutions.moves.resize(std::max(solutions.moves.size(), stage.solutions.size()));
        for (std::size_t i = 0; i < stage.solutions.size(); ++i) {
            solutions.moves[i] += stage.solutions[i].moves + stage.solutions[i].drops;
        }
    }
    return solutions;
}

int LevelGrade::starsOf(int percent) { return percent > 85 ? 3 : percent > 65 ? 2 : 1; }

LevelGrade LevelGrade::of(int moves, const std::vector<int>& solutionMoves, int solutionCount) {
    LevelGrade grade;
    if (solutionCount < 1) return grade;
    const auto reached =
        std::find_if(solutionMoves.begin(), solutionMoves.end(), [moves](int solution) { return solution >= moves; });
    // Solutions with fewer moves count as better: with totals 5, 7 and 9, a count of 20 and 7
    // moves played, one is better and the grade is 100 * 19 / 20 = 95. The cap at solutionCount -
    // 1 covers a player who is behind the whole list.
    const int better = std::min(solutionCount - 1, static_cast<int>(reached - solutionMoves.begin()));
    grade.percent = std::max(1, static_cast<int>(100LL * (solutionCount - better) / solutionCount));  // 0: not finished
    grade.stars = starsOf(grade.percent);
    const auto rating = std::find_if(std::begin(RATINGS), std::end(RATINGS),
                                     [&grade](const Rating& rating) { return grade.percent >= rating.percent; });
    grade.rating = rating == std::end(RATINGS) ? "you-did-it" : rating->text;
    return grade;
}

bool LevelGrade::store(const GameLevelId* level) const {
    if (level->getLevel() < 0) return false;  // made by chance: nobody finds it again
    const int before = persistencehelper::key(AppSession::LevelStarPercentage)->index(level->encode())->getint();
    if (percent <= before) return false;
    persistencehelper::key(AppSession::LevelStarPercentage)->index(level->encode())->setint(percent);
    // Only the gain is added: going from 60 to 80 raises the chapter by 20, so the level isn't
    // counted twice.
    persistencehelper::key(AppSession::ChapterStarsPercentage)->index(level->getPack())->deltaint(percent - before);
    persistencehelper::flush();
    return true;
}

}  // namespace quorvel
