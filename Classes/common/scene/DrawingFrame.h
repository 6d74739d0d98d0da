#pragma once

#include "engine/math/Rect.h"

#include <optional>
#include <string>

namespace muvex::parser {
class ParsableEntity;
class ParsableEntityParser;
}  // namespace muvex::parser

namespace common {

// The frame in which a level or a panel was drawn, laid over a target such as the visible area: the widths are made
// equal, and the middles meet.
class DrawingFrame {
public:
    using Entity = muvex::parser::ParsableEntity;
    static constexpr engine::Vec2 MIDDLE{0.5f, 0.5f};

    struct Settings {
        bool widens = false;  // a target wider than 384 : 667 sees more of the drawing, not less of its height
        float scale = 1;      // the frame grows by this about its middle, so the drawing shrinks
    };

    // From the "bounds" of the file's first "view". Without a usable one: nothing, and a line that names `path`.
    static std::optional<DrawingFrame> read(const muvex::parser::ParsableEntityParser* file, const std::string& path,
                                            const engine::Size& target, const Settings& settings);
    DrawingFrame(const engine::Rect& view, const engine::Size& target) : view_(view), target_(target) {}

    const engine::Rect& getView() const { return view_; }
    float getScale() const { return target_.width / view_.size.width; }

    // `anchor` is the point of the frame, in fractions, that goes to the same point of the target.
    engine::Vec2 getPoint(const engine::Vec2& point, const engine::Vec2& anchor = MIDDLE) const;
    // Of the entity's "rect". It starts at the first corner and has a positive size, whichever corner that is.
    engine::Rect getRect(const Entity* entity, const engine::Vec2& anchor = MIDDLE) const;
    // The same, but the way up from an anchor at the top or bottom follows the target's height; without `keepAspect`
    // so does the rectangle's own height.
    engine::Rect getRectByHeight(const Entity* entity, const engine::Vec2& anchor, bool keepAspect) const;

    static bool hasCorners(const Entity* entity, const std::string& property = "rect");  // false for null
    static engine::Rect getOriginalRect(const Entity* entity);  // as drawn; its size may be negative
    static bool hasArea(const engine::Rect& drawn) { return drawn.size.width != 0 && drawn.size.height != 0; }

    // Where a picture goes that keeps its drawn distance to a reference and takes on its scale. Nothing when the
    // reference was drawn without a width.
    static std::optional<engine::Rect> placeBeside(const engine::Rect& drawn, const engine::Rect& referenceDrawn,
                                                   const engine::Rect& referencePlaced);

private:
    engine::Rect view_;
    engine::Size target_;
};

}  // namespace common
