#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Rect.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/view/effects/BlockGridLineIterator.h"

namespace quorvel {

class BlockSet;
class BlockSetState;
class DisplayBlock;
class MainGameBoard;

// Arrows beside and below the falling set, and darker cells where it can go. The scene shows them while the player
// steers and no hand shows the way.
class HorizontalMovementArrowFeedback : public engine::Ref {
public:
    HorizontalMovementArrowFeedback();
    ~HorizontalMovementArrowFeedback() override;
    bool init();
    void setGameBoard(MainGameBoard* board);
    void update(float dt);
    void clear();

private:
    void showArrows(bool shown);
    void placeArrows(const BlockSet* set, const engine::Rect& box);
    void tintLanes(const BlockSet* set, const engine::Rect& box);
    void tintWayDown(const BlockSet* set);
    void callFromBelow(const BlockSet* set);
    void tintLine(const engine::Vec2& from, const engine::Vec2& to);

    engine::RefVector<engine::Sprite> tintedCells_;
    std::vector<engine::RefPtr<DisplayBlock>> calling_;
    muvex::AtomicRef<BlockSetState*> lastSet_;
    muvex::AtomicRef<BlockGridLineIterator*> line_;
    muvex::AtomicRef<engine::Sprite*> down_;
    muvex::AtomicRef<engine::Sprite*> left_;
    muvex::AtomicRef<engine::Sprite*> right_;
    float hiddenTime_ = 0;            // seconds until they come back after the board has turned
    MainGameBoard* board_ = nullptr;  // not held
};

}  // namespace quorvel
