#pragma once

#include "engine/scene/Node.h"

namespace lumotrine {

// A page of the menu: nine balls, of which those not yet won are dark. A tick marks the one that is worn.
class BallSelectPage : public engine::Node {
public:
    static BallSelectPage* create(const engine::Size& size);

private:
    void addBall(int skin, const engine::Vec2& at);
    void tick(engine::Node* ball);

    float ballWidth_ = 0;
    engine::Node* checkmark_ = nullptr;  // a child
};

}  // namespace lumotrine
