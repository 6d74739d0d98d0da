#pragma once

#include "engine/scene/Node.h"

namespace yabbel {

// The gloved hand that shows a drag over and over. The node lies at the origin of the board's layer.
class DealersHand : public engine::Node {
public:
    static DealersHand* create();

    void showDrag(const engine::Vec2& from, const engine::Vec2& to);  // in place of the last one
    void withdraw();

private:
    engine::Node* finger_ = nullptr;  // a child, from the first drag on
};

}  // namespace yabbel
