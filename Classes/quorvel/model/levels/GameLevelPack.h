#pragma once

#include "engine/base/Ref.h"

namespace quorvel {

// A chapter of levels. Locked levels are a reserve at its end that play doesn't lead to by itself.
class GameLevelPack : public engine::Ref {
public:
    static GameLevelPack* create(int index, int levelCount, int lockedLevelCount);

    int getIndex() const { return index_; }
    int getLevelCount(bool includeLocked) const { return includeLocked ? levelCount_ : levelCount_ - lockedCount_; }
    int getLockedLevelCount() const { return 0; }  // the player may open every level

private:
    int index_ = 0;
    int levelCount_ = 0;
    int lockedCount_ = 0;
};

}  // namespace quorvel
