/*
 * Maps points and rectangles from a drawing's view onto a target area. read checks the view and
 * builds the frame, getPoint does the mapping, and the two rectangle methods build on it. One
 * scale, taken from the widths, serves both axes, so pictures keep their proportions unless
 * getRectByHeight is told otherwise.
 */
#include "common/scene/DrawingFrame.h"

#include "engine/base/LogOnce.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/RenderUtils.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <algorithm>
#include <cmath>

namespace common {

using engine::Rect;
using engine::Size;
using engine::Vec2;

namespace {

constexpr float DESIGN_ASPECT = 384.0f / 667;  // width against height
constexpr float FURTHEST_VIEW = 1e6f;          // in the drawing's own units

// Corners may be drawn in any order, which makes their difference negative on either axis.
Size positive(const Size& size) { return {std::abs(size.width), std::abs(size.height)}; }

}  // namespace

std::optional<DrawingFrame> DrawingFrame::read(const muvex::parser::ParsableEntityParser* file, const std::string& path,
                                               const Size& target, const Settings& settings) {
    const Entity* entity = file->getFirst("view");
    if (!hasCorners(entity, "bounds")) {
        engine::logErrorOnce(path, "%s: no view with two corners", path.c_str());
        return std::nullopt;
    }
    const auto& corners = entity->getPoints("bounds");
    // A target of 768 by 667 is twice as wide as the design, so the view doubles and the drawing
    // shrinks to half. A target narrower than the design gives 1, never less.
    const float widening = settings.widens ? std::max(1.0f, target.width / target.height / DESIGN_ASPECT) : 1;
    const Rect view = muvex::RenderUtils::scaleRectBy({corners[0], positive(Size(corners[1] - corners[0]))}, MIDDLE,
                                                      widening * settings.scale, true);
    // getScale divides by the view's width and getRectByHeight by its height, so neither may be
    // zero.
    if (!hasArea(view)) {
        engine::logErrorOnce(path, "%s: the view is empty", path.c_str());
        return std::nullopt;
    }
    // Comparisons with a value that is not a number are false, so such a view is refused here too.
    if (!(view.origin.length() < FURTHEST_VIEW && Vec2(view.size).length() < FURTHEST_VIEW)) {
        engine::logErrorOnce(path, "%s: the view is too large", path.c_str());
        return std::nullopt;
    }
    return DrawingFrame(view, target);
}

Vec2 DrawingFrame::getPoint(const Vec2& point, const Vec2& anchor) const {
    // Take a view of 640 by 960 at (0, 0) and a target of 320 by 600, so the scale is 0.5. The
    // point (320, 960) goes to (160, 540) with the middle as anchor, and to (160, 600) with the
    // anchor (0.5, 1).
    return anchor * Vec2(target_) + (point - (view_.origin + anchor * Vec2(view_.size))) * getScale();
}

Rect DrawingFrame::getRect(const Entity* entity, const Vec2& anchor) const {
    const Rect drawn = getOriginalRect(entity);
    return {getPoint(drawn.origin, anchor), positive(drawn.size) * getScale()};
}

Rect DrawingFrame::getRectByHeight(const Entity* entity, const Vec2& anchor, bool keepAspect) const {
    Rect rect = getRect(entity, anchor);
    const float stretch = target_.height / view_.size.height / getScale();
    const float anchorY = anchor.y * target_.height;
    // In that example the stretch is 600 / 960 / 0.5 = 1.25. With the anchor at the bottom, a
    // rectangle drawn at y = 96 is first put at 48 and then at 60, a tenth of the way up in both
    // view and target.
    if (anchor.y != MIDDLE.y) rect.origin.y = anchorY + (rect.origin.y - anchorY) * stretch;
    if (!keepAspect) rect.size.height *= stretch;
    return rect;
}

bool DrawingFrame::hasCorners(const Entity* entity, const std::string& property) {
    return entity && entity->hasProperty(property) && entity->getPoints(property).size() >= 2;
}

Rect DrawingFrame::getOriginalRect(const Entity* entity) {
    if (!muvex::Assertion::make(hasCorners(entity))) return {};
    const auto& corners = entity->getPoints("rect");
    return {corners[0], Size(corners[1] - corners[0])};
}

std::optional<Rect> DrawingFrame::placeBeside(const Rect& drawn, const Rect& referenceDrawn,
                                              const Rect& referencePlaced) {
    if (referenceDrawn.size.width == 0) return std::nullopt;
    // If a reference drawn 100 wide at x = 0 was placed 50 wide at x = 10, a picture drawn at x =
    // 200 goes to 10 + 200 * 0.5 = 110.
    const float factor = referencePlaced.size.width / std::abs(referenceDrawn.size.width);
    return Rect(referencePlaced.origin + (drawn.origin - referenceDrawn.origin) * factor,
                positive(drawn.size) * factor);
}

}  // namespace common
