/*
 * Places things by fractions of the view's safe area and scales lengths given in hundredths of it.
 * The first request for the area or a place in it reads the rectangle from the view and derives
 * the ratios, which are then shared by all callers. After a reset the next such request reads them
 * again.
 */
#include "muvex/utils/VisibleRect.h"

#include "engine/app/Director.h"

namespace muvex {

using engine::Director;
using engine::Rect;
using engine::Vec2;

Rect VisibleRect::s_visibleRect;
Vec2 VisibleRect::offsetRatioPoint;
float VisibleRect::offsetRatio = 0;

void VisibleRect::lazyInit() {
    // An empty size means not read yet. Without a view it stays empty, and the next request tries
    // again.
    if (s_visibleRect.size != engine::Size()) return;
    const auto* view = Director::get().getView();
    if (!view) return;
    s_visibleRect = view->getSafeAreaRect();
    offsetRatioPoint = Vec2(s_visibleRect.size) / 100;
    offsetRatio = offsetRatioPoint.x;
}

void VisibleRect::reset() {
    s_visibleRect = {};
    offsetRatioPoint = {};
    offsetRatio = 0;
}

const Rect& VisibleRect::getVisibleRect() {
    lazyInit();
    return s_visibleRect;
}

Vec2 VisibleRect::percent(float x, float y) {
    const Rect& rect = getVisibleRect();
    // An area at (0, 40) of size 400 by 800 gives (200, 440) for (0.5, 0.5).
    return rect.origin + Vec2(rect.size) * Vec2(x, y);
}

Vec2 VisibleRect::left() { return percent(0, 0.5f); }
Vec2 VisibleRect::right() { return percent(1, 0.5f); }
Vec2 VisibleRect::top() { return percent(0.5f, 1); }
Vec2 VisibleRect::bottom() { return percent(0.5f, 0); }
Vec2 VisibleRect::center() { return percent(0.5f, 0.5f); }
Vec2 VisibleRect::leftTop() { return percent(0, 1); }
Vec2 VisibleRect::rightTop() { return percent(1, 1); }
Vec2 VisibleRect::leftBottom() { return percent(0, 0); }
Vec2 VisibleRect::rightBottom() { return percent(1, 0); }

// Both coordinates take the width's ratio, so that shapes keep their proportions.
void VisibleRect::scaleToView(Vec2& point) { point *= offsetRatio; }
void VisibleRect::scaleToView(float& length) { length *= offsetRatio; }
void VisibleRect::scaleHToView(float& length) { length *= offsetRatioPoint.x; }
void VisibleRect::scaleVToView(float& length) { length *= offsetRatioPoint.y; }

float VisibleRect::getNoBorderZoomRatio() {
    const auto& director = Director::get();
    const auto* view = director.getView();
    // A window 1080 wide that shows 540 units, at a content scale of 2, gives 1080 / 540 / 2 = 1.
    return view->getFrameSize().width / view->getVisibleRect().size.width / director.getContentScaleFactor();
}

}  // namespace muvex
