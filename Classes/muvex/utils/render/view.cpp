/*
 * Answers questions about the visible rectangle and the safe area, both read from the Director's
 * view, which must exist by then. init() compares the two and derives the scales that width() and
 * height() use. The origin and size getters and the relative positions work from remembered
 * copies, while the bands and the touch conversions ask the view anew.
 */
#include "muvex/utils/render/view.h"

#include "engine/app/Director.h"
#include "engine/app/View.h"

#include <cmath>

namespace muvex {

using engine::Rect;
using engine::Size;
using engine::Vec2;

bool view::safeAreaSupported = false;
float view::widthScale = 1;
float view::heightScale = 1;
bool view::variablesInitialized = false;
constinit Rect view::safeAreaRect;
constinit Rect view::visibleRect;

void view::init() {
    // Makes the next lazy getter read both rectangles again.
    variablesInitialized = false;
    const Size safe = getVisibleRect(false).size;
    const Size visible = getVisibleRect(true).size;
    // Differences under 1 count as none. With 400 by 800 visible and 400 by 740 safe, the safe
    // area is supported, widthScale is 1 and heightScale 0.925, so height(100) gives 92.5.
    safeAreaSupported = std::abs(visible.width - safe.width) >= 1 || std::abs(visible.height - safe.height) >= 1;
    // The scales may keep old values here, since width() and height() ignore them while the flag
    // is false.
    if (!safeAreaSupported) return;

    widthScale = safe.width / visible.width;
    heightScale = safe.height / visible.height;
}

float view::width(float width) { return safeAreaSupported ? width * widthScale : width; }
float view::height(float height) { return safeAreaSupported ? height * heightScale : height; }

float view::getSafeAreaBottomHeight() {
    // The distance between the lower edges: 30 if the visible area starts at 0 and the safe one at
    // 30. The top band compares the upper edges in the same way.
    return safeAreaSupported ? getVisibleRect(false).getMinY() - getVisibleRect(true).getMinY() : 0;
}

float view::getSafeAreaTopHeight() {
    return safeAreaSupported ? getVisibleRect(true).getMaxY() - getVisibleRect(false).getMaxY() : 0;
}

Rect view::getVisibleRect(bool withUnsafeBands) {
    const engine::View* screen = engine::Director::get().getView();
    return withUnsafeBands ? screen->getVisibleRect() : screen->getSafeAreaRect();
}

void view::lazyInitialize() {
    // From here on a changed screen goes unnoticed until init() runs again.
    if (variablesInitialized) return;
    safeAreaRect = getVisibleRect(false);
    visibleRect = getVisibleRect(true);
    variablesInitialized = true;
}

Vec2 view::getSafeAreaOrigin() {
    lazyInitialize();
    return safeAreaRect.origin;
}

Size view::getSafeAreaSize() {
    lazyInitialize();
    return safeAreaRect.size;
}

Vec2 view::getVisibleOrigin() {
    lazyInitialize();
    return visibleRect.origin;
}

Size view::getVisibleSize() {
    lazyInitialize();
    return visibleRect.size;
}

// Ratios run from 0 at the origin to 1 at the far corner, so (0.5, 0.5) is the middle.
Vec2 view::getPositionRelativeSafeArea(const Vec2& r) { return getSafeAreaOrigin() + r * Vec2(getSafeAreaSize()); }
Vec2 view::getPositionRelativeVisible(const Vec2& r) { return getVisibleOrigin() + r * Vec2(getVisibleSize()); }

// Undoes convertVisibleViewRatioToUiTouchLocation(): with 400 by 800 visible from (0, 0), a touch
// at (100, 200) gives (0.25, 0.25). Touches outside the rectangle give ratios below 0 or above 1.
Vec2 view::convertUiTouchLocationToVisibleViewRatio(const Vec2& location) {
    const Rect visible = getVisibleRect(true);
    const Vec2 inside = location - visible.origin;
    return {inside.x / visible.size.width, inside.y / visible.size.height};
}

Vec2 view::convertVisibleViewRatioToUiTouchLocation(const Vec2& r) {
    const Rect visible = getVisibleRect(true);
    return visible.origin + r * Vec2(visible.size);
}

}  // namespace muvex
