/*
 * Gathers the engine and helper names used for building pictures, with shortcuts for the screen's
 * rectangles and for a filled rectangle.
 */
#pragma once

#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"

namespace wistomere {

// What nearly every source file of the game builds its pictures with.
using engine::Node;
using engine::Rect;
using engine::RefPtr;
using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::Assertion;
using muvex::labelhelper;
using muvex::nodehelper;
using muvex::persistencehelper;
using muvex::spritehelper;
using muvex::stringhelper;

inline Rect visibleRect() { return muvex::view::getVisibleRect(true); }
inline Rect safeRect() { return muvex::view::getVisibleRect(false); }
inline float visibleWidth() { return visibleRect().size.width; }
inline float visibleHeight() { return visibleRect().size.height; }

// Splits a 0xRRGGBB colour into shares of 1. For 0x2BB673 the bytes are 43, 182 and 115, which
// give about 0.17, 0.71 and 0.45. Red isn't masked, so the colour must fit in 24 bits; opacity is
// passed separately.
inline nodehelper* newRectangle(const Rect& rect, int color, float opacity = 1) {
    const engine::ColorRgbaF fill((color >> 16) / 255.0f, (color >> 8 & 255) / 255.0f, (color & 255) / 255.0f, opacity);
    return muvex::primitivehelper::newprimitive()->fillcolor(fill)->drawfillsquare(rect);
}

}  // namespace wistomere
