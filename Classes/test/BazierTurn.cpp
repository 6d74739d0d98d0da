#include "test/BazierTurn.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace test {

using engine::Vec2;
using muvex::MathUtils;

void BazierTurn::init() {
    Prototype::init();
    pen_ = addPen();
}

void BazierTurn::onTouchMoved(const engine::Touch& touch) {
    constexpr float RADIUS = 40;
    offset_ += touch.getDelta().x;
    pen_->clear();

    const Vec2 start = Vec2(muvex::nodehelper::vs) * 0.3f;
    const Vec2 corner = start + Vec2(100, 0);
    const Vec2 end = corner + Vec2(offset_, 100);
    pen_->drawPoly({start, corner, end}, false, RED);

    const Vec2 in = (corner - start).normalized() * RADIUS;
    const Vec2 out = (end - corner).normalized() * RADIUS;
    const Vec2 rightOfIn = -in.perpendicular();
    const Vec2 rightOfOut = -out.perpendicular();
    pen_->drawLine(corner, corner + rightOfIn, YELLOW);
    pen_->drawLine(corner, corner + rightOfOut, YELLOW);

    // With offset_ 0 the legs are at right angles: the side turn begins at (-40, -40) from the
    // road's corner, ends at (40, 40) and has its own corner at (40, -40). The far leg keeps its
    // height of 100, so it is never parallel to the first and the two lines meet.
    const Vec2 turnBegins = corner + rightOfIn - in;
    const Vec2 turnEnds = corner + rightOfOut + out;
    const Vec2 sideCorner = MathUtils::getLineIntersection(turnBegins, turnBegins + in, turnEnds, turnEnds - out);
    pen_->drawDot(sideCorner, 1, GREEN);
    pen_->drawLine(start + rightOfIn, sideCorner, GREEN);
    pen_->drawLine(end + rightOfOut, sideCorner, GREEN);

    drawTurn(turnBegins, sideCorner, turnEnds);
    drawTurn(corner - in, corner, corner + out);
}

void BazierTurn::drawTurn(const Vec2& from, const Vec2& corner, const Vec2& to) {
    pen_->drawDot(from, 1, GREEN);
    pen_->drawDot(to, 1, GREEN);
    std::vector<Vec2> curve, thinned;
    MathUtils::createBazierCurve(from, corner, to, curve, 0.01f);
    MathUtils::trimToTargetDistance(curve, thinned, 2);
    pen_->drawPoly(thinned, false, BLUE);
}

}  // namespace test
