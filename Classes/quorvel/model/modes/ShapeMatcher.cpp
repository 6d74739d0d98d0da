/*
 * Tests whether a shape can lie inside a target by trying turns, offsets and, on request,
 * mirroring against a grid of the target's cells. The constructor moves the target to the origin
 * and fills the grid, `fit` searches it, and `toTarget` and `fromTarget` convert cells for the
 * place that was found.
 */
#include "quorvel/model/modes/ShapeMatcher.h"

#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/block/Block.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;

ShapeMatcher::ShapeMatcher(Points target) : target_(std::move(target)) {
    if (target_.empty()) return;
    const engine::Size size = BoardMath::normalizePoints(target_).size;
    width_ = static_cast<int>(size.width);
    height_ = static_cast<int>(size.height);
    cells_.resize(static_cast<std::size_t>(width_ * height_));
    // With a height of 3, the cell (2, 1) has the index 2 * 3 + 1 = 7.
    for (const Vec2& cell : target_) cells_[static_cast<std::size_t>(cell.x) * height_ + cell.y] = true;
}

bool ShapeMatcher::has(const Vec2& cell) const { return cells_[static_cast<std::size_t>(cell.x) * height_ + cell.y]; }

Vec2 ShapeMatcher::mirror(const Vec2& cell) const { return {static_cast<float>(width_ - 1) - cell.x, cell.y}; }

Vec2 ShapeMatcher::toTarget(const Place& place, const Vec2& cell) const {
    return place.mirrored ? mirror(cell + place.offset) : cell + place.offset;
}

// Undoes `toTarget` in reverse order. With a width of 4 and the offset (1, 0), a mirrored (0, 0)
// goes to (2, 0); back again, 2 mirrors to 1, and 1 - 1 is 0.
Vec2 ShapeMatcher::fromTarget(const Place& place, const Vec2& cell) const {
    return (place.mirrored ? mirror(cell) : cell) - place.offset;
}

bool ShapeMatcher::fit(Points& shape, bool allowMirror, Place& place) const {
    if (target_.empty() || shape.size() > target_.size()) return false;

    for (const bool mirrored : {false, true}) {
        if (mirrored && !allowMirror) break;
        for (int rotations = 0; rotations < 4; ++rotations) {
            const engine::Size size = BoardMath::normalizePoints(shape).size;
            // These limits keep each cell inside the grid, which `has` relies on as it checks no
            // bounds.
            for (int x = 0; x <= width_ - static_cast<int>(size.width); ++x) {
                for (int y = 0; y <= height_ - static_cast<int>(size.height); ++y) {
                    const Place here{rotations, mirrored, Vec2(static_cast<float>(x), static_cast<float>(y))};
                    if (!std::all_of(shape.begin(), shape.end(),
                                     [&](const Vec2& cell) { return has(toTarget(here, cell)); })) {
                        continue;
                    }
                    place = here;
                    return true;
                }
            }
            // Four turns restore the first one, so the mirrored pass starts from the same turn.
            BoardMath::rotateCW(shape);
        }
    }
    place = {4, allowMirror, {}};
    return false;
}

// `shape_` is shared scratch space, so calls on one matcher must not overlap.
bool ShapeMatcher::fit(const BlockList& blocks) const {
    shape_.clear();
    for (const Block* block : blocks) shape_.push_back(block->getGridPosition());
    Place place;
    return fit(shape_, true, place);
}

}  // namespace quorvel
