#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Size.h"
#include "engine/math/Vec2.h"

namespace muvex {

// What of the design area a player sees (the visible rectangle), and what of that is free of notches and round
// corners (the safe area).
class view {
public:
    static void init();  // once at launch, after nodehelper::inithelper()

    static bool isSafeAreaSupported() { return safeAreaSupported; }  // is there a notch or the like?
    static float width(float width);                                 // shrunk as the safe area shrinks the screen
    static float height(float height);
    static float getSafeAreaBottomHeight();  // the unsafe band at the bottom, 0 without one
    static float getSafeAreaTopHeight();
    static engine::Rect getVisibleRect(bool withUnsafeBands);

    // These remember both rectangles from their first use on.
    static void lazyInitialize();
    static engine::Vec2 getSafeAreaOrigin();
    static engine::Size getSafeAreaSize();
    static engine::Vec2 getVisibleOrigin();
    static engine::Size getVisibleSize();
    static engine::Vec2 getPositionRelativeSafeArea(const engine::Vec2& r);
    static engine::Vec2 getPositionRelativeVisible(const engine::Vec2& r);

    static engine::Vec2 convertUiTouchLocationToVisibleViewRatio(const engine::Vec2& location);
    static engine::Vec2 convertVisibleViewRatioToUiTouchLocation(const engine::Vec2& r);

private:
    static bool safeAreaSupported;
    static float widthScale;
    static float heightScale;
    static bool variablesInitialized;
    static engine::Rect safeAreaRect;
    static engine::Rect visibleRect;
};

}  // namespace muvex
