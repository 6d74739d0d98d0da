#pragma once

#include "test/Prototype.h"

namespace test {

// Draws how a corner is rounded: once on the road itself, once on a line beside it. A drag moves the road's far end.
class BazierTurn : public Prototype {
public:
    void init() override;

    float getOffset() const { return offset_; }  // of the far end, to the right

private:
    void onTouchMoved(const engine::Touch& touch) override;
    void drawTurn(const engine::Vec2& from, const engine::Vec2& corner, const engine::Vec2& to);

    engine::DrawNode* pen_ = nullptr;
    float offset_ = 0;
};

}  // namespace test
