#pragma once

#include "quorvel/view/QRVGameplayScene.h"

#include <set>

namespace quorvel {

// What the script of a level wants of the screen around the board.
class LevelWishes {
public:
    virtual bool showPanelsWhenLevelLoaded() = 0;
    virtual bool showAutosolveHint() = 0;
    virtual bool isHandShown() = 0;  // one that shows the player what to do
    virtual void getExcludedBackgroundColors(std::set<BackgroundColor>& excluded) = 0;

protected:
    ~LevelWishes() = default;
};

namespace flow {
LevelWishes* levelWishes();  // null without a level, or when it has no script
}

}  // namespace quorvel
