/*
 * Drags target shapes onto fitting places of a grid, first through the levels and then in the
 * endless mode. Each match waits in untilItsTurn(), then makeMatch() picks a target, has
 * holdOverMatch() carry it there, and lifts the finger. The best score is kept between endless
 * games, to be compared with the one on the screen.
 */
#include "pilots/yabbel/CardPilot.h"

#include "yabbel/Mvc.h"
#include "yabbel/controller/Controller.h"

namespace yabbel {

using engine::Vec2;
using muvex::IntPoint;

namespace {

const pilots::Licence<CardPilot> LICENCE("yabbel");

constexpr int LEVELS_TO_WIN = 21;

// Whether the shapes under the pattern fill it and no more.
bool fitsAt(const shapes::Points& pattern, const IntPoint& corner) {
    // Counts each shape once, then all its cells, also those outside the pattern. A pattern of 3
    // cells fits over shapes of 2 and 1, but not over two shapes of 2, which have 4 cells.
    view::Shapes covered;
    for (const IntPoint& point : pattern) {
        view::Shape* shape = Mvc::gridLayer()->getShapeAt(corner + point);
        if (!shape) return false;
        if (!covered.contains(shape)) covered.pushBack(shape);
    }
    return view::pointsOf(covered).size() == pattern.size();
}

// The lower left cell of the place.
std::optional<IntPoint> findPlace(const DraggableShapeNode* target) {
    // A target that knows its source shapes needs no search. For others the first fitting cell in
    // the grid's order will do.
    if (!target->sourceShapes.empty()) return shapes::getOrigin(view::pointsOf(target->sourceShapes));
    for (const view::GridCell& cell : Mvc::gridLayer()->getGrid()->getCells()) {
        if (fitsAt(target->shape->points, {cell.x, cell.y})) return IntPoint(cell.x, cell.y);
    }
    return std::nullopt;
}

}  // namespace

bool CardPilot::reachGoal() {
    for (int level = 1; level <= LEVELS_TO_WIN; ++level) {
        if ((level > 1 && !tapToContinue()) || !winLevel()) return false;
    }
    player.seconds(2);
    return player.tap("modeButton") && loseEndlessGameAfter(20);
}

bool CardPilot::playOn() { return tapToContinue() && loseEndlessGameAfter(14); }

bool CardPilot::findsProgress() {
    if (!untilItsTurn() || player.textOf("thisLevel/number") != std::to_string(LEVELS_TO_WIN + 1)) return false;
    if (!player.tap("levelSelectButton") || !player.untilShown("modeButton")) return false;
    player.seconds(2.5f);
    // The earlier best must be above 1, so that this game of one match shows a best score that was
    // kept and not just its own.
    return player.tap("modeButton") && bestScore_ > 1 && loseEndlessGameAfter(1);
}

bool CardPilot::findsFirstWin() { return untilItsTurn() && Mvc::controller()->getCareer().getHighestLevelIndex() == 1; }

bool CardPilot::untilItsTurn() {
    const auto isOpen = [] {
        const GridLayer* layer = Mvc::gridLayer();
        return layer && layer->getDragInput() && (layer->isBusy() || layer->getDragInput()->isAcceptingTouches());
    };
    // The wait also ends when the layer is busy, so an ending level gives false at once instead of
    // using up the time.
    return player.until(isOpen) && !Mvc::gridLayer()->isBusy() && player.untilUncovered();
}

bool CardPilot::holdOverMatch(const DraggableShapeNode* target) {
    const GridLayer* layer = Mvc::gridLayer();
    const std::optional<IntPoint> corner = findPlace(target);
    if (!corner) return false;

    const Vec2 finger = layer->convertToWorldSpace(target->getPosition());
    player.run().press(finger);
    player.run().frame();
    const IntPoint size = target->shape->getSize();
    // The middle of the cells: from corner 2, a width of 3 gives 3, and a width of 2 gives 2.5,
    // between two cells.
    const Vec2 middle =
        layer->convertGridToWorld(Vec2(corner->x + (size.x - 1) / 2.0f, corner->y + (size.y - 1) / 2.0f));
    // Moves the finger by what the shape itself still lacks, read after the press has had its
    // frame.
    player.run().move(finger + middle - target->shapeNode->getPosition(), 12);
    return target->matching;
}

bool CardPilot::makeMatch() {
    player.seconds(0.5f);  // to find it
    const auto& targets = Mvc::gridLayer()->getDragInput()->getTargetShapes();
    const auto next = std::ranges::find_if(targets, [](const DraggableShapeNode* target) { return !target->placed; });
    if (next == targets.end() || !holdOverMatch(*next)) return false;
    player.run().release();
    player.run().frame();
    return true;
}

bool CardPilot::winLevel() {
    // Running out of turns is the way out for a win, and the completion screen then tells it from
    // a wait that failed.
    for (int matches = 0; untilItsTurn(); ++matches) {
        if (matches == 40 || !makeMatch()) return false;
    }
    return player.untilShown("levelComplete") && player.untilUncovered();
}

bool CardPilot::loseEndlessGameAfter(int matches) {
    if (!player.untilShown("timeBar")) return false;
    for (int made = 0; made < matches; ++made) {
        if (!untilItsTurn() || !makeMatch()) return false;
    }
    if (!player.untilShown("gameOver/best", 15)) return false;
    // After games of 20 and 14 matches the best stays 20, while the score shows 14.
    bestScore_ = std::max(bestScore_, matches);
    player.seconds(1);
    return player.textOf("gameOver/score") == std::to_string(matches) &&
           player.textOf("gameOver/best") == std::to_string(bestScore_);
}

bool CardPilot::tapToContinue() {
    player.tap(Vec2(160, 200));
    return player.untilShown("transition") && player.untilUncovered();
}

}  // namespace yabbel
