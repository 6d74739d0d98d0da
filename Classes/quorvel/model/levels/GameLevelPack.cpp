/*
 * Fills a pack with its index, its full number of levels and how many of these are locked.
 */
#include "quorvel/model/levels/GameLevelPack.h"

namespace quorvel {

GameLevelPack* GameLevelPack::create(int index, int levelCount, int lockedLevelCount) {
    auto* pack = engine::autoreleased(new GameLevelPack);
    pack->index_ = index;
    pack->levelCount_ = levelCount;
    pack->lockedCount_ = lockedLevelCount;
    return pack;
}

}  // namespace quorvel
