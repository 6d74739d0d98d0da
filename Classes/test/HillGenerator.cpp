/*
 * Makes one random line in init, smooths it and draws it once; a drag then moves the whole layer,
 * so nothing is redrawn.
 */
#include "test/HillGenerator.h"

#include "engine/base/Random.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace test {

namespace {

float atLeast(float least, float spread) { return least + spread * engine::looseChance(); }

}  // namespace

void HillGenerator::init() {
    Prototype::init();
    const std::vector<engine::Vec2> hill = createHill(engine::Vec2(muvex::nodehelper::vs) / 2);
    std::vector<engine::Vec2> curve;
    // Windows of four successive points, each one point further on: twenty points give 17 pieces.
    // Adding 3 to i, rather than taking it from the unsigned size, keeps short lists from wrapping
    // round.
    for (std::size_t i = 0; i + 3 < hill.size(); ++i) {
        muvex::MathUtils::createBazierCurve(hill[i], hill[i + 1], hill[i + 2], hill[i + 3], curve);
    }
    addPen()->drawPoly(curve, false, RED);
}

std::vector<engine::Vec2> HillGenerator::createHill(const engine::Vec2& start) {
    std::vector<engine::Vec2> hill = {start};
    for (int i = 1; i < 20; ++i) {
        const float rise = i % 2 == 1 ? atLeast(2.5f, 12.5f) : -atLeast(40, 60);
        hill.push_back(hill.back() + engine::Vec2(atLeast(75, 25), rise));
    }
    return hill;
}

void HillGenerator::onTouchMoved(const engine::Touch& touch) {
    getLayer()->setPosition(getLayer()->getPosition() + touch.getDelta());
}

}  // namespace test
