/*
 * Plays a block-shifting puzzle by trying moves on a copy of the board and then making the best
 * one with real drags. The goal runs from the menu through the tutorial and one whole game to a
 * second result. Each turn waits until input is enabled or the game is ending, rates the possible
 * shifts against a plain drop, and turns the winner into a touch. The best score seen at a result
 * stays in the pilot, and a later look at the result screen is compared with it.
 */
#include "pilots/fennoway/DropPilot.h"

#include "fennoway/Mvc.h"
#include "fennoway/controller/Controller.h"
#include "fennoway/controller/ShiftTouchListener.h"

namespace fennoway {

using engine::Vec2;
using muvex::IntPoint;

namespace {

const pilots::Licence<DropPilot> LICENCE("fennoway");

Vec2 onScreen(const IntPoint& cell) {
    return Mvc::gridLayer()->convertToWorldSpace(Mvc::gridLayer()->convertGridToWorld(Vec2(cell.x, cell.y)));
}

// Plays a copy of the board out after a shift. Higher is better; nothing when the shape can't go that far.
std::optional<int> rateShift(const IntPoint& cell, int columns) {
    Model copy;
    copy.createGrid(Level::COLUMNS, Level::ROWS, false);
    for (const model::Shape* shape : Mvc::model()->getShapes()) copy.createShapeForPoints(shape->points);
    // The copy has shapes of its own, so the one to move is looked up by cell; a pointer from the
    // live model would not belong to it. With zero columns the shape is not used and the result
    // always holds a value.
    model::Shape* shifted = copy.getShapeAt(cell);
    for (int step = 0; step < std::abs(columns); ++step) {
        if (!copy.move(shifted, {columns > 0 ? 1 : -1, 0})) return std::nullopt;
    }

    int rating = 0;
    for (copy.dropShapes(); !copy.findFullRows().empty(); copy.dropShapes()) {
        // One row goes at a time and the pile settles again before the next search, because
        // falling shapes can fill new rows or move the full ones.
        const int y = copy.findFullRows().back();
        copy.cutOutRow(y);
        copy.removeRow(y);
        rating += 100;
    }
    for (int y = 0; y < Level::ROWS; ++y) {
        int filled = 0;
        for (int x = 0; x < Level::COLUMNS; ++x) filled += copy.getShapeAt({x, y}) != nullptr;
        // Fuller rows gain by the square and height costs by the square: five filled cells give 25
        // - 5 = 20 in row 2, but 25 - 45 = -20 in row 6.
        rating += filled * filled - filled * y * y / 4;
    }
    return rating;
}

}  // namespace

bool DropPilot::reachGoal() {
    if (!leaveMenu() || !playTutorial() || !playToTheResult() || !playOn()) return false;
    return Mvc::gridLayer()->getScore().getHighestStreakIndex() > 0;
}

bool DropPilot::playOn() { return player.tap("continueButton") && player.untilUncovered() && playToTheResult(); }

bool DropPilot::findsProgress() {
    if (!leaveMenu() || Mvc::controller()->getLevel()->isTeaching()) return false;

    // Drops alone soon fill the board, and the result then shows the best of the earlier games.
    while (untilItsTurn() && !Mvc::gridLayer()->isEnding()) swipeDown();
    if (!player.untilShown("bestScoreValue")) return false;
    return bestScore_ > 0 && player.textOf("bestScoreValue") == std::to_string(bestScore_);
}

bool DropPilot::findsFirstWin() { return leaveMenu() && !Mvc::controller()->isTeaching(); }

bool DropPilot::leaveMenu() {
    if (!player.untilShown("playButton") || !player.untilUncovered() || !player.tap("playButton")) return false;
    return player.untilShown("pauseIcon") && player.untilUncovered();
}

bool DropPilot::untilItsTurn() {
    return player.until([] { return Mvc::gridLayer()->isInputEnabled() || Mvc::gridLayer()->isEnding(); }, 30);
}

bool DropPilot::playTutorial() {
    for (const auto& [cell, columns] : {std::pair(IntPoint(2, 3), 1), {{5, 3}, -2}, {{1, 0}, 1}}) {
        // Read before the shift, since each of the three set moves must raise the streak index to
        // count.
        const int before = Mvc::gridLayer()->getScore().getStreakIndex();
        shift(cell, columns);
        if (!untilItsTurn() || Mvc::gridLayer()->getScore().getStreakIndex() <= before) return false;
    }
    makeBestMove();
    if (!untilItsTurn()) return false;
    swipeDown();
    return !Mvc::controller()->getLevel()->isTeaching();
}

bool DropPilot::playToTheResult() {
    while (untilItsTurn() && !Mvc::gridLayer()->isEnding()) {
        player.seconds(0.8f);
        makeBestMove();
    }
    if (!player.untilShown("continueButton", 30)) return false;
    bestScore_ = std::max(bestScore_, Mvc::gridLayer()->getScore().getPoints());
    player.seconds(5);  // until the last thrown button has gone
    return true;
}

void DropPilot::makeBestMove() {
    const GridLayer* layer = Mvc::gridLayer();
    // A drop is the move to beat when it is allowed; otherwise the lowest int lets the first
    // possible shift win. Ties keep the earlier choice.
    int best = layer->isDropEnabled() ? rateShift({}, 0).value() : std::numeric_limits<int>::min();
    std::optional<std::pair<IntPoint, int>> move;
    for (const view::Shape* shape : layer->getShapes()) {
        if (!shape->movable || Mvc::model()->getTopShapes().contains(shape->modelShape)) continue;
        for (int way : {-1, 1}) {
            if (!layer->canMoveShapeOnGrid(shape, {way, 0})) continue;
            for (int columns = way; const auto rating = rateShift(shape->points.front(), columns); columns += way) {
                if (*rating <= best) continue;
                best = *rating;
                move = {shape->points.front(), columns};
            }
        }
    }
    move ? shift(move->first, move->second) : swipeDown();
}

void DropPilot::shift(const IntPoint& cell, int columns) {
    // Two columns make a drag of 2.4 column lengths, past the second step and short of a third; -1
    // makes -1.4.
    const float way = (columns + (columns > 0 ? 0.4f : -0.4f)) * ShiftTouchListener::COLUMN_DRAG;
    player.drag(onScreen(cell), onScreen(cell) + Vec2(way, 0), 6 * std::abs(columns));
}

// From the top of the last column, where no shape appears.
void DropPilot::swipeDown() {
    const Vec2 from = onScreen({Level::COLUMNS - 1, Level::ROWS - 1});
    player.drag(from, from - Vec2(0, 80));
}

}  // namespace fennoway
