#pragma once

#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Knows a shape that is to be built, and finds out whether others fit into it: moved, turned by quarters and, if
// allowed, mirrored. Asking again and again allocates nothing.
class ShapeMatcher {
public:
    explicit ShapeMatcher(Points target);

    const Points& getTarget() const { return target_; }  // at the origin
    int getSize() const { return static_cast<int>(target_.size()); }

    // The first place where it fits: without a mirror before with one, fewer turns before more. `shape` moves to the
    // origin and stays in the turn that was tried last.
    struct Place {
        int rotations = 0;  // quarter turns; 4 when it doesn't fit
        bool mirrored = false;
        engine::Vec2 offset;  // of the turned shape in the target, or in the mirrored target
    };
    bool fit(Points& shape, bool allowMirror, Place& place) const;
    bool fit(const BlockList& blocks) const;  // anyhow

    // From the turned shape at the origin to the target. Leads back as well when it is mirrored.
    engine::Vec2 toTarget(const Place& place, const engine::Vec2& cell) const;
    engine::Vec2 fromTarget(const Place& place, const engine::Vec2& cell) const;

private:
    bool has(const engine::Vec2& cell) const;
    engine::Vec2 mirror(const engine::Vec2& cell) const;

    Points target_;
    int width_ = 0;
    int height_ = 0;
    std::vector<bool> cells_;  // column by column
    mutable Points shape_;     // of the blocks in question
};

}  // namespace quorvel
