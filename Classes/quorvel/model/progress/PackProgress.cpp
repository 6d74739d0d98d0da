/*
 * Reads the stored percentages of a chapter's levels once, on construction, and answers from that
 * copy which levels are finished, how many stars they earned and which are open. What is stored
 * later shows only in a new object, while the latest unlocked chapter is read afresh with each
 * call.
 */
#include "quorvel/model/progress/PackProgress.h"

#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/model/levels/GameLevelPack.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/model/progress/LevelGrade.h"

namespace quorvel {

using muvex::persistencehelper;

PackProgress::PackProgress(const GameLevelPack* pack) {
    for (int level = 0; level < pack->getLevelCount(true); ++level) {
        const int code = GameLevelId::create(pack->getIndex(), level)->encode();
        percents_.push_back(persistencehelper::key(AppSession::LevelStarPercentage)->index(code)->getint());
    }
}

int PackProgress::getLatestUnlocked() { return persistencehelper::key(AppSession::UnlockedLevelPack)->getint(); }

bool PackProgress::isUnlocked(int pack) { return getLatestUnlocked() >= pack; }

int PackProgress::getStars(int level) const {
    return isFinished(level) ? LevelGrade::starsOf(getStarPercent(level)) : 0;
}

int PackProgress::countFinished() const {
    return static_cast<int>(std::count_if(percents_.begin(), percents_.end(), [](int percent) { return percent > 0; }));
}

int PackProgress::getLastFinished() const {
    int last = getLevelCount() - 1;
    while (last > 0 && !isFinished(last)) --last;
    return std::max(last, 0);
}

std::vector<bool> PackProgress::getOpenLevels() const {
    std::vector<bool> open;
    int ahead = 4;
    for (int level = 0; level < getLevelCount(); ++level) {
        const bool reached = level == 0 || isFinished(level);
        open.push_back(reached || ahead > 0 || isFinished(level - 1));
        // An unfinished level other than the first uses up one of the four, even if it is open
        // anyway. With nothing finished, levels 0 to 4 are open and 5 is closed.
        if (!reached) --ahead;
    }
    return open;
}

}  // namespace quorvel
