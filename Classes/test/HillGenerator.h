#pragma once

#include "test/Prototype.h"

namespace test {

// A random hillside from the middle of the screen down to the right: a small rise, a long drop, and so on. A drag
// moves it.
class HillGenerator : public Prototype {
public:
    void init() override;

    static std::vector<engine::Vec2> createHill(const engine::Vec2& start);  // its twenty tops and hollows

private:
    void onTouchMoved(const engine::Touch& touch) override;
};

}  // namespace test
