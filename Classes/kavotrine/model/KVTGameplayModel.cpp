/*
 * Decides how a run begins, teaches a beginner and passes the end of the run on to the player.
 * resetStream draws a world, prepares it and waits for the tap. While lesson_ is set, onSteered
 * may hold the bird, until the score, the end of the run or a shutdown ends the lesson.
 */
#include "kavotrine/model/KVTGameplayModel.h"

#include "kavotrine/model/Wire.h"
#include "kavotrine/model/birds/WireBird.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/Display.h"

namespace kavotrine {

using wires::LevelType;

namespace {

constexpr int BEGINNERS_BEST = 2;
constexpr float WIPE_SECONDS = 0.7f;  // that may still lie over a new run

std::string uiText(const std::string& key) { return muvex::stringhelper::get("ui", key); }

}  // namespace

wires::PlayerBird* KVTGameplayModel::makePlayer() { return PlayerBird::create(); }
wires::Wire* KVTGameplayModel::makeWire() { return Wire::create(); }
wires::WireBird* KVTGameplayModel::makeWireBird() { return WireBird::create(); }

void KVTGameplayModel::resetStream() {
    // The lesson is settled before the sign is chosen, because lesson_ selects the wording. The
    // record in SunnySky decides, whichever world is drawn next.
    endLesson();
    if (getRecord(LevelType::SunnySky) <= BEGINNERS_BEST) beginLesson();

    const LevelType type = getRecords().drawAvailableLevelType();
    const bool isNewWorld = getRecords().markPlayed(type);
    prepareRun(type, !isNewWorld);
    if (isNewWorld) {
        awaitStart(wideSign(uiText("level-unlocked")));
        // The cheer is put off so that the wipe does not hide it.
        return getPlayer()->cheer(WIPE_SECONDS);
    }
    awaitStart(lesson_ ? wideSign(uiText("tap-hint"), 0.7f) : wires::Bubbles::Sign{uiText("tap")});
}

void KVTGameplayModel::update(float dt) {
    getPlayer()->standUpright(getCurrentNormal());
    GameplayModel::update(dt);
}

void KVTGameplayModel::onIncrementScore(int score) {
    // The third point ends the lesson. It also does so after the banner was tapped away, as
    // lesson_ is still set then.
    if (lesson_ && score > BEGINNERS_BEST) {
        endLesson();
        wires::display().showBanner("tutorial", 3, uiText("great"));
    }
    GameplayModel::onIncrementScore(score);
}

void KVTGameplayModel::onGameOver(int score) {
    endLesson();
    GameplayModel::onGameOver(score);
    // Without a sleeper this does nothing, so a bird shocked by a live wire keeps that shape.
    getPlayer()->crash();
}

void KVTGameplayModel::shutDown() {
    endLesson();
    GameplayModel::shutDown();
}

wires::BirdSkeleton* KVTGameplayModel::createGhostFigure() {
    wires::BirdSkeleton* figure = GameplayModel::createGhostFigure();
    display().dress(figure);
    return figure;
}

// --- For a beginner ---

// The translator marks the line break with "%s".
void KVTGameplayModel::beginLesson() {
    std::string text = uiText("tutorial-hint");
    // Replaces the first mark alone; a text without one is shown as it is.
    if (const auto mark = text.find("%s"); mark != std::string::npos) {
        text = text.substr(0, mark) + '\n' + text.substr(mark + 2);
    }
    lesson_ = wires::display().showBanner("tutorial", 0, text);
}

void KVTGameplayModel::endLesson() {
    // lesson_ is already null when cancel runs, so repeated calls do nothing.
    if (const auto lesson = std::exchange(lesson_, nullptr)) lesson->cancel();
}

void KVTGameplayModel::onSteered(float) {
    // The speed counts in both directions along the normal. Within 70 units of a sleeper the bird
    // is not held.
    if (!lesson_ || isShowingSigns() || std::abs(getPlayer()->getSpeedAlong(getCurrentNormal())) <= 450) return;
    if (getPlayerDistanceToClosestWireBird() > 70) holdUntilTap({uiText("tap")});
}

}  // namespace kavotrine
