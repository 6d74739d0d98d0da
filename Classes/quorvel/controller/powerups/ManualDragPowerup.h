#pragma once

#include "engine/base/RefPtr.h"
#include "engine/math/Vec2.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/controller/powerups/Powerup.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Lets the player carry the piece anywhere by hand, cell by cell.
class ManualDragPowerup : public PausingPowerup {
public:
    void onBlockMovedLeft() { moveBlocks({-1, 0}); }
    void onBlockMovedRight() { moveBlocks({1, 0}); }
    void onBlockMovedUp() { moveBlocks({0, -1}); }
    void onBlockMovedDown() { moveBlocks({0, 1}); }
    void moveBlocks(const engine::Vec2& delta);  // as the player sees it; nothing where there is no room

    // The piece is put down by deactivate(), and moves as a whole: these have nothing to do.
    void onTap() {}
    void onDrop() { muvex::Assertion::fail(); }
    engine::Vec2 getBlocksetMidpoint() const;

private:
    void begin() override;
    void end() override;

    BlockDirection direction_ = BlockDirection::NONE;  // of the piece when it was taken up
    engine::RefPtr<engine::Sprite> marker_;
};

}  // namespace quorvel
