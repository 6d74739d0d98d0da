#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/controller/input/BoardClipperNode.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

class DisplayBlock;
class MainGameBoard;

// A streak of colour in the direction of a drop.
class GradientSprite : public engine::Sprite {
public:
    void draw(BlockDirection direction, float length);  // a negative length points the other way
};

// Shows the way that the falling set will take when the finger lifts.
class TouchFeedback : public engine::Ref {
public:
    TouchFeedback();
    ~TouchFeedback() override;
    bool init();

    virtual void update(float dt);
    virtual void setGameBoard(MainGameBoard* board);  // null ends it

    void setDropEnabled(bool enabled);
    void drawDropLine(float delta);  // units that the finger has moved; below 0: down
    bool canDropDown() const { return dropEnabled_ && delta_ < 0; }
    bool canDropUp() const { return dropEnabled_ && delta_ > 0; }
    void clearNodes();
    void showAnimateDrop(float seconds);  // plays it without a finger; nothing drops

private:
    void calculateNodes();

    engine::RefVector<GradientSprite> streaks_;  // one for each block of the leading face
    engine::RefVector<DisplayBlock> blocks_;
    muvex::AtomicRef<BoardClipperNode*> clipper_;
    float delta_ = 0;
    bool nodesComputed_ = false;
    bool up_ = false;
    bool dropEnabled_ = false;
    muvex::AtomicRef<MainGameBoard*> board_;
};

}  // namespace quorvel
