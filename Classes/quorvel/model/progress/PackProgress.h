#pragma once

#include <vector>

namespace quorvel {

class GameLevelPack;

// How far the player is in a chapter, read from what is stored.
class PackProgress {
public:
    explicit PackProgress(const GameLevelPack* pack);
    static bool isUnlocked(int pack);
    static int getLatestUnlocked();  // may lie one past the last chapter: then everything is done

    int getLevelCount() const { return static_cast<int>(percents_.size()); }
    int getStarPercent(int level) const { return percents_[static_cast<std::size_t>(level)]; }  // 0: not finished
    int getStars(int level) const;                                                              // 0 to 3
    bool isFinished(int level) const { return getStarPercent(level) > 0; }
    int countFinished() const;
    int getLastFinished() const;  // the highest one, 0 without any
    // Finished levels and those after one are open, and four more that the player may leave for later.
    std::vector<bool> getOpenLevels() const;

private:
    std::vector<int> percents_;
};

}  // namespace quorvel
