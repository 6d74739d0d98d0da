/*
 * Shows the end of a run and sees to it that its recording is handed in once at most. init()
 * builds the buttons and an empty hint label, which showHint() later fills; showScore() adds
 * either the plain result or the record ribbon. The recording waits in `timeline_` until
 * submitRun() takes it out, and onExit() makes that call if nobody has done so before.
 */
#include "wires/view/screens/GameOverGameplayLayer.h"

#include "engine/base/Random.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

namespace wires {

using engine::Node;
using muvex::nodehelper;
using muvex::stringhelper;

// The type is written into the recording itself, because submitRun() reads it from there. With
// null there is nothing to submit later.
void GameOverGameplayLayer::setStateTimeline(LevelType type, ghost::StateTimeline* timeline) {
    timeline_ = timeline;
    if (timeline) timeline->levelType = type;
}

// Has to run before any call that shows or hides a hint, since `hint_` is null until then.
bool GameOverGameplayLayer::init(const Actions& actions) {
    Overlay::init();
    setName("gameOver");
    addDim(this, 0.45f);
    // The callbacks are copied into the lambdas, so `actions` may go once init() returns. Both
    // buttons end in dismiss(), where the first press wins.
    playButton_ = addPlayButton([this, then = actions.playAgain] { dismiss(then, true); });
    addMenuButton(80, [this, then = actions.toMenu] { dismiss(then, true); });
    muvex::backkey::ignores(this);
    nodehelper::set(addCaption(this, 32, stringhelper::get("ui", "game-over")))->posr({0.5f, 0.85f});
    hint_ = addCaption(this, 20, "");
    nodehelper::set(hint_)->name("hint")->posr({0.5f, 0.05f});
    return true;
}

// Adds new labels at each call, so it belongs once on a screen. With a record `score` isn't used:
// the ribbon takes its place, and `best` is the only number shown.
void GameOverGameplayLayer::showScore(int score, int best, bool newRecord) {
    engine::Label* bestLabel = addCaption(this, 14, getBestText(best));
    bestLabel->setName("best");
    if (!newRecord) {
        engine::Label* result = addCaption(this, 32, std::to_string(score));
        nodehelper::set(result)->name("finalScore")->posr({0.5f, 0.25f});
        nodehelper::set(bestLabel)->offsetfrom(result, {0, -2}, {0, -1});
        return;
    }
    Node* ribbon = addRecordRibbon();
    nodehelper::set(bestLabel)->offsetfrom(ribbon, {0, 5}, {0, 1});
    // The label is placed while the ribbon still has its full size. Only then does the ribbon
    // shrink to 0, to spring back to the scale kept here.
    const float scale = ribbon->getScale();
    nodehelper::set(ribbon)->scale(0)->opacity(0);
    muvex::actionhelper::newaction()->spawn()->scaleto(1, scale)->easeelasticout()->fadein(0.5f)->end()->run(ribbon);
}

std::string GameOverGameplayLayer::getBestText(int best) {
    return stringhelper::get("ui", "best") + ": " + std::to_string(best);
}

Node* GameOverGameplayLayer::addRecordRibbon() {
    // The words are part of the picture, so a language may name one of its own.
    const bool translated = stringhelper::contains("ui", "newrecord-picture", false);
    const std::string picture = translated ? stringhelper::get("ui", "newrecord-picture") : "newrecord.png";
    Node* ribbon = muvex::spritehelper::newsprite(picture)->name("newrecord")->add(this)->get();
    nodehelper::set(ribbon)->stw(0.9f * nodehelper::vs.width)->pos(muvex::VisibleRect::center() - engine::Vec2(0, 165));
    return ribbon;
}

void GameOverGameplayLayer::generateNextHint() { showHint("hint" + std::to_string(engine::uniformInt(1, 3))); }

void GameOverGameplayLayer::showHint(const std::string& key) {
    hint_->setString(stringhelper::get("ui", key));
    // The label is used again and again. An earlier long hint may have left it shrunk, so the
    // scale goes back to 1 before the new words are fitted.
    nodehelper::set(hint_)->visible(true)->scale(1)->scaleToMaxWidth(0.95f * nodehelper::vs.width);
}

void GameOverGameplayLayer::submitRun(const std::string& name) {
    // Emptying the field first makes a second call return at once, so a name given earlier isn't
    // replaced by the empty one from onExit(). The local reference keeps the recording alive
    // during the call. Without a manager the recording is dropped.
    const auto timeline = std::exchange(timeline_, nullptr);
    challenge::Manager* challenges = running::model().getChallengeManager();
    if (!timeline || !challenges) return;
    timeline->user = name;
    challenges->trySubmitGameData(timeline->score, timeline->levelType, timeline);
}

void GameOverGameplayLayer::onExit() {
    Overlay::onExit();
    submitRun("");
}

}  // namespace wires
