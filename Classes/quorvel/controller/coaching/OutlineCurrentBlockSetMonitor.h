#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Sprite.h"
#include "quorvel/controller/coaching/GameLevelStateMonitor.h"

namespace quorvel {

// Draws a circle round the piece that the player steers when it hasn't moved for a while.
class OutlineCurrentBlockSetMonitor : public GameLevelStateMonitor {
public:
    ~OutlineCurrentBlockSetMonitor() override;
    void init(QrvGameLevel* level) override;
    bool setOutlineVisible(bool visible);  // false when nothing changes

private:
    void countIdleSecond();
    bool showOutline();
    void hideOutline();

    int idleSeconds_ = 0;
    engine::RefPtr<engine::Sprite> outline_;  // null while hidden
};

}  // namespace quorvel
