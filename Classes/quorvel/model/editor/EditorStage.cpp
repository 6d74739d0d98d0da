/*
 * Grows a random shape and cuts it into pieces. generateShape fills points_, generateSmallerShapes
 * cuts these into shapes_, and the caller records in spawnedShapes_ where the pieces ended up.
 * Changing cells with add, erase or offset leaves shapes_ alone, so it takes a new cut to bring
 * them in line.
 */
#include "quorvel/model/editor/EditorStage.h"

#include "engine/base/Random.h"
#include "quorvel/model/board/BoardMath.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

using engine::uniformInt;
using engine::Vec2;

namespace {

constexpr int ATTEMPTS = 100;   // to split a shape
constexpr int REJECTED = 1000;  // pieces that were too small, in one attempt
// The list mustn't be empty. The cell is copied first because erase invalidates the iterator.
Vec2 takeAny(Points& cells) {
    const auto any = cells.begin() + uniformInt(0, static_cast<int>(cells.size()) - 1);
    const Vec2 cell = *any;
    cells.erase(any);
    return cell;
}

}  // namespace

void EditorStage::add(int x, int y, bool skip) {
    if (!skip) points_.push_back(cellAt(x, y));
}

bool EditorStage::erase(int x, int y) {
    const auto found = std::find(points_.begin(), points_.end(), cellAt(x, y));
    if (found == points_.end()) return false;
    points_.erase(found);
    return true;
}

bool EditorStage::contains(int x, int y) const { return holds(points_, cellAt(x, y)); }

void EditorStage::clearPoints() {
    points_.clear();
    shapes_.clear();
}

void EditorStage::offset(const Vec2& by) {
    for (Vec2& cell : points_) cell += by;
    for (Points& shape : spawnedShapes_) {
        for (Vec2& cell : shape) cell += by;
    }
}

void EditorStage::generateShape(int size) {
    points_.clear();
    Points next = {{0, 0}};
    while (static_cast<int>(points_.size()) < size) {
        const Vec2 cell = takeAny(next);
        points_.push_back(cell);
        for (const Vec2& step : SIDES) {
            // `next` holds the free neighbours of the shape, once apiece, so whatever is drawn
            // from it hangs on to the shape.
            if (!holds(points_, cell + step) && !holds(next, cell + step)) next.push_back(cell + step);
        }
    }
    BoardMath::normalizePoints(points_);
}

// Each piece is a cell with some of its neighbours.
bool EditorStage::generateSmallerShapes(int maxPiece, int minPiece) {
    for (int attempt = 0; attempt < ATTEMPTS; ++attempt) {
        shapes_.clear();
        Points left = points_;
        int rejected = 0;
        while (!left.empty()) {
            // Cut from a copy: the cells of a rejected piece stay in `left`. A piece is one cell
            // and at most four neighbours, so a minPiece of 6 can't be met.
            Points rest = left;
            const Vec2 first = takeAny(rest);
            Points piece = {first};
            const int way = uniformInt(0, 3);
            for (int i = 0; i < 4 && static_cast<int>(piece.size()) < maxPiece; ++i) {
                const auto found = std::find(rest.begin(), rest.end(), first + SIDES[(way + i) % 4]);
                if (found == rest.end()) continue;
                piece.push_back(*found);
                rest.erase(found);
            }
            // When too many were rejected the attempt has failed, and any piece will do.
            if (static_cast<int>(piece.size()) < minPiece && rejected++ < REJECTED) continue;
            left = std::move(rest);
            shapes_.push_back(std::move(piece));
        }
        // Up to 1000 rejections are fine; the next one makes 1001, which lets the small piece
        // through and marks the attempt as failed. Even after the last failure shapes_ holds
        // pieces that cover the shape.
        if (rejected <= REJECTED) return true;
    }
    return false;
}

}  // namespace quorvel
