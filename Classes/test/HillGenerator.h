#pragma once

#include "test/Prototype.h"

namespace test {

// A random hillside from the middle of the screen down to the right: a small rise, a long drop, and so on. A drag
// moves it, but not out of sight.
class HillGenerator : public Prototype {
public:
    void init() override;

    static std::vector<engine::Vec2> createHill(const engine::Vec2& start);  // its twenty tops and hollows

private:
    void onTouchMoved(const engine::Touch& touch) override;

    std::vector<engine::Vec2> curve_;  // from left to right
};

}  // namespace test
