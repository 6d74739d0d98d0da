/*
 * Runs a turn as a chain of delayed callbacks. With the input off, runStep lets shapes fall,
 * clears full rows and rewards them, then calls itself until a step clears nothing; endCascade
 * then turns the input on and brings new shapes. Points go through addScore, which also tells the
 * host. endGame may strike at any moment, even during a cascade, and the state of the input
 * decides which of the two opens the result.
 */
#include "fennoway/view/board/BlockMotion.h"
#include "fennoway/view/board/GridLayer.h"
#include "fennoway/view/hud/Announcements.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/jni.h"

#include <algorithm>
#include <map>

namespace fennoway {

using engine::Vec2;
using muvex::audiohelper;
using muvex::IntPoint;

namespace {

constexpr float BURST_GAP_SECONDS = 0.05f;  // from cell to cell of a row
constexpr float LAST_WORDS_SECONDS = 2;

}  // namespace

// New shapes

void GridLayer::spawnTopShapes(bool showScore, bool animate) {
    if (!muvex::Assertion::make(quilt_->getTopShapes().empty())) return;
    quilt_->spawnTopShapes();
    // The model adds no shapes when they find no room, and that ends the game.
    if (quilt_->getTopShapes().empty()) return endGame("OUT OF ROOM", "Out Of Room", "audio/error.mp3");

    for (model::Shape* waiting : quilt_->getTopShapes()) {
        const view::Shape* shape = showShape(waiting, getRandomShapeColor());
        for (Block* block : animate ? getJoinablesForShape(shape) : std::vector<Block*>()) {
            block->setColor(lighter(shape->color.color, getPalette().waitingLighterBy));
            motion::dropIn(block, 100);
        }
        if (!showScore) continue;
        // Showing the effect is also what adds the points, so without showScore these blocks earn
        // nothing.
        showScoreEffect({.points = Score::POINTS_PER_BLOCK * static_cast<int>(shape->points.size()),
                         .color = shape->color.color,
                         .position = getScoreEffectPosition(shape),
                         .moveBy = {0, 5}});
    }
}

view::Shape* GridLayer::spawnCustomShape(const Points& points) {
    return showShape(quilt_->spawnCustomShape(points), getRandomShapeColor());
}

// Above the shape, but not up among the clock and the score.
Vec2 GridLayer::getScoreEffectPosition(const view::Shape* shape) const {
    const IntPoint origin = shape->getOrigin(), size = shape->getSize();
    // Uses the base position, so a leaning board doesn't shift the text.
    const Vec2 top = containerBasePosition_ + Vec2(origin.x + size.x / 2.0f, origin.y + size.y) * getCellSize();
    return {top.x, std::min(top.y + 20, boardRect_.getMaxY() + 2)};
}

Vec2 GridLayer::getScoreEffectPosition(const Vec2& cell) const { return convertGridToWorld(cell) + Vec2(0, 20); }

Vec2 GridLayer::getScoreEffectPosition() const {
    const engine::Rect board = getGridContainer()->getBoundingBox();
    return {board.getMidX(), board.getMinY()};
}

// The cascade

void GridLayer::dropShapesAndClearLines(std::function<void()> done) {
    getListener()->setInputEnabled(false);
    runStep(0, std::move(done));
}

void GridLayer::runStep(int depth, std::function<void()> done) {
    // Each step hands on its own copy of done, and only the step that clears nothing calls it. The
    // depth counts the steps that cleared rows before this one.
    const auto afterClearing = [this, depth, done](int rows) {
        if (rows > 0) {
            rewardStep(rows);
            return runStep(depth + 1, done);
        }
        endCascade(depth);
        if (done) done();
    };
    dropShapes(true, [this, afterClearing] { clearLines(true, afterClearing); });
}

void GridLayer::endCascade(int depth) {
    // Depth 0 means that this turn cleared no row at all.
    if (depth == 0) score_.endStreak();
    if (isEnding()) return runLater(LAST_WORDS_SECONDS, [this] { showResult(); });

    // Has to come before spawnTopShapes. If the new shapes find no room, endGame opens the result
    // only when it sees the input enabled, and no cascade is left to do it instead.
    getListener()->setInputEnabled(true);
    const auto isNearTheTop = [this](const view::Shape* shape) {
        return shape->getOrigin().y + shape->getSize().y > getGridSize().y - 3;
    };
    // Asked before the new shapes arrive, as those wait at the very top and would set it off
    // themselves.
    if (std::ranges::any_of(getShapes(), isNearTheTop)) showWarning();
    spawnTopShapes(true, true);
}

void GridLayer::dropShapes(bool animate, std::function<void()> done) {
    // Has to happen while the model still lists the waiting shapes.
    tintWaitingShapes(0);
    quilt_->clearTopShapes();
    std::vector<int> falls = quilt_->dropShapes();

    // A shape can go only when those below it have made room.
    float seconds = 0;
    // Say one block lies on another and both are to fall by 1. If the upper one is listed first,
    // it is blocked in the first pass, the lower one moves, and the second pass moves the upper
    // one. Its fall is then set to 0, so no shape moves twice. All falls start together, hence the
    // longest time and not the sum.
    for (bool moved = true; std::exchange(moved, false);) {
        for (std::size_t i = 0; i < falls.size(); ++i) {
            view::Shape* shape = getViewShape(quilt_->getShapes()[i]);
            if (falls[i] == 0 || !canMoveShapeOnGrid(shape, {0, -falls[i]})) continue;
            seconds = std::max(seconds, moveShapeOnGrid(shape, {0, -std::exchange(falls[i], 0)}, animate));
            moved = true;
        }
    }
    if (done) runLater(seconds, std::move(done));
}

int GridLayer::clearLines(bool animate, std::function<void(int)> done) {
    const std::vector<int> rows = quilt_->findFullRows();
    const int count = static_cast<int>(rows.size());
    const auto finish = [this, rows, count, done = std::move(done)] {
        for (int y : rows) quilt_->removeRow(y);
        removeStaleShapes();
        if (done) done(count);
    };
    if (count > 0) cutOutRows(rows);
    if (count == 0 || !animate) {
        finish();
        return count;
    }

    if (host_->isVibrationEnabled()) muvex::jni::vibrateFeedback(2);
    audiohelper::play("audio/applying.mp3", false, true);
    for (int y : rows) burstRow(y);
    // In a row of ten the last block starts to burst after 0.45 s and is gone after 0.75 s; the
    // rows are removed after 0.8 s. The count is returned at once, but done waits until then.
    runLater(getGridSize().x * BURST_GAP_SECONDS + 0.3f, finish);
    return count;
}

// The pieces of a cut shape keep its felt.
void GridLayer::cutOutRows(const std::vector<int>& rows) {
    // Noted down before the model cuts, because the cut shapes' views are gone afterwards. Stale
    // views have to go before the pieces are shown, since showShape expects cells without blocks.
    // Shapes that weren't cut still have their view and are passed over.
    std::map<IntPoint, view::JoinableColor> colors;
    for (const view::Shape* shape : getShapes()) {
        for (const IntPoint& point : shape->points) colors[point] = shape->color;
    }
    for (int y : rows) quilt_->cutOutRow(y);
    removeStaleShapes();
    for (model::Shape* piece : quilt_->getShapes()) {
        if (!getViewShape(piece)) showShape(piece, colors[piece->points.front()]);
    }
}

void GridLayer::burstRow(int y) {
    const int last = getGridSize().x - 1;
    for (int x = 0; x <= last; ++x)
        motion::burst(getBlockAt({x, y}), getShapeAt({x, y})->color.color, x * BURST_GAP_SECONDS);
    // The points for the row come as its last block starts to burst.
    runLater(last * BURST_GAP_SECONDS, [this, last, y] {
        showScoreEffect({.points = Score::POINTS_PER_LINE,
                         .color = getRandomShapeColor().color,
                         .position = getScoreEffectPosition(Vec2(last, y)),
                         .moveBy = {0, 15}});
    });
}

// Points

void GridLayer::rewardStep(int rows) {
    const auto showBonus = [this](const char* kind, int times, int points) {
        if (points == 0) return;
        showScoreEffect({.text = kind + std::to_string(times),
                         .points = points,
                         .color = getRandomShapeColor().color,
                         .position = getScoreEffectPosition(),
                         .moveBy = {0, -15},
                         .queued = true,
                         .banner = true});
    };
    showBonus("ROW x", rows, Score::getMultiLineBonus(rows));
    // Counts the step first, so that the combo bonus below includes it.
    handleCombo(rows);
    showBonus("COMBO x", score_.getComboIndex(), Score::getComboBonus(score_.getComboIndex()));

    if (score_.getStreakIndex() == 8) audiohelper::play("audio/congratsClapWithWoosh.mp3", false, true);
    if (score_.getStreakIndex() == 6) audiohelper::play("audio/congratsClap.mp3", false, true);
}

// From its second row on, a streak climbs a scale of nine notes.
void GridLayer::handleCombo(int rows) {
    // If the streak index goes from 2 to 5, notes 2, 3 and 4 sound after 0, 0.2 and 0.4 s. Going
    // from 0 to 1 is silent.
    const int first = std::max(score_.getStreakIndex(), 1);
    score_.countStep(rows);
    keepResult();
    for (int row = first; row < score_.getStreakIndex(); ++row) {
        const std::string note = "audio/rise/RisingComboHit0" + std::to_string(std::min(row, 9)) + ".mp3";
        runLater(0.2f * (row - first), [note] { audiohelper::play(note, false, true); });
    }
}

void GridLayer::addScore(int points) {
    score_.add(points);
    host_->handleAddScore(score_.getPoints(), points);
    keepResult();
}

void GridLayer::showScoreEffect(const ScoreEffectMessage& message) {
    addScore(message.points);
    messages_->show(message);
}

// The end

// A cascade that is under way still counts, and then opens the result itself.
void GridLayer::endGame(const std::string& words, const std::string& title, const char* sound) {
    if (isEnding()) return;
    audiohelper::play(sound, false, true);
    // Set before keepResult, which passes nothing on without it. The same words are then added
    // twice, the dark ones first and offset, as a shadow.
    ending_ = Ending{title, {}};
    ending_->words.pushBack(showGameOverMessage(messages_, words, {0, 0, 0, 200}, {2, -2}));
    ending_->words.pushBack(showGameOverMessage(messages_, words, engine::ColorRgba(lighter(rgb(0xEE2F6C), 40)), {}));
    host_->endLesson();
    keepResult();
    // Input that is off means a cascade is running, and endCascade will open the result. A second
    // timer here would open it twice.
    if (!isInputEnabled()) return;
    getListener()->setInputEnabled(false);
    runLater(LAST_WORDS_SECONDS, [this] { showResult(); });
}

// From the last words on: whoever closes the game then may never see its result.
void GridLayer::keepResult() {
    if (isEnding()) host_->keepResult(score_.getPoints(), score_.getHighestStreakIndex());
}

// A cascade goes on behind the pause screen, and may end the game there.
void GridLayer::showResult() {
    // Asks again every second until the overlay is closed.
    if (host_->isOverlayOpen()) return runLater(LAST_WORDS_SECONDS / 2, [this] { showResult(); });
    for (engine::Label* label : std::exchange(ending_->words, {})) hideTimesUpMessage(label);
    host_->createImprovedCompleteScene(score_.getPoints(), score_.getHighestStreakIndex(), ending_->title);
}

}  // namespace fennoway
