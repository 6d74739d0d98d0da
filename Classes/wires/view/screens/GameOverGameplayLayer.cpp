#include "wires/view/screens/GameOverGameplayLayer.h"

#include "engine/base/Random.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

namespace wires {

using engine::Node;
using muvex::nodehelper;
using muvex::stringhelper;

void GameOverGameplayLayer::setStateTimeline(LevelType type, ghost::StateTimeline* timeline) {
    timeline_ = timeline;
    if (timeline) timeline->levelType = type;
}

bool GameOverGameplayLayer::init(const Actions& actions) {
    Overlay::init();
    setName("gameOver");
    addDim(this, 0.45f);
    playButton_ = addPlayButton([this, then = actions.playAgain] { dismiss(then, true); });
    const auto toMenu = [this, then = actions.toMenu] { dismiss(then, true); };
    menuButton_ = addMenuButton(80, toMenu);
    muvex::backkey::closes(this, toMenu);
    nodehelper::set(addCaption(this, 32, stringhelper::get("ui", "game-over")))->posr({0.5f, 0.85f});
    hint_ = addCaption(this, 20, "");
    nodehelper::set(hint_)->name("hint")->posr({0.5f, 0.05f});
    return true;
}

void GameOverGameplayLayer::showScore(int score, int best, bool newRecord) {
    Node* result = newRecord ? addRecordRibbon() : addCaption(this, 32, std::to_string(score));
    if (!newRecord) nodehelper::set(result)->name("finalScore")->posr({0.5f, 0.25f});
    const std::string caption = stringhelper::punctuated(stringhelper::get("ui", "best"), ':');
    Node* bestLabel = addCaption(this, 14, caption + " " + std::to_string(best));
    nodehelper::set(bestLabel)->name("best")->offsetfrom(result, {0, -2}, {0, -1});
    if (!newRecord) return;

    const float scale = result->getScale();
    nodehelper::set(result)->scale(0)->opacity(0);
    muvex::actionhelper* spring = muvex::actionhelper::newaction()->sequence()->delay(UNSEEN_SECONDS)->spawn();
    spring->scaleto(1, scale)->easeelasticout()->fadein(0.5f)->end()->end()->run(result);
}

// In the room between the two buttons: further down the menu button would lie on its end.
Node* GameOverGameplayLayer::addRecordRibbon() {
    const float top = playButton_->getBoundingBox().getMinY(), bottom = menuButton_->getBoundingBox().getMaxY();
    // The words are part of the picture, so a language may name one of its own.
    const bool translated = stringhelper::contains("ui", "newrecord-picture", false);
    const std::string picture = translated ? stringhelper::get("ui", "newrecord-picture") : "newrecord.png";
    nodehelper* ribbon = muvex::spritehelper::newsprite(picture)->name("newrecord")->add(this);
    return ribbon->stwh_min(0.9f * nodehelper::vs.width, top - bottom, false)->xr(0.5f)->y((top + bottom) / 2)->get();
}

void GameOverGameplayLayer::generateNextHint() { showHint("hint" + std::to_string(engine::uniformInt(1, 3))); }

void GameOverGameplayLayer::showHint(const std::string& key) {
    hint_->setString(stringhelper::get("ui", key));
    nodehelper::set(hint_)->visible(true)->scale(1)->scaleToMaxWidth(0.95f * nodehelper::vs.width);
}

void GameOverGameplayLayer::submitRun(const std::string& name) {
    const auto timeline = std::exchange(timeline_, nullptr);
    challenge::Manager* challenges = model().getChallengeManager();
    if (!timeline || !challenges) return;
    timeline->user = name;
    challenges->trySubmitGameData(timeline->score, timeline->levelType, timeline);
}

void GameOverGameplayLayer::onExit() {
    Overlay::onExit();
    submitRun("");
}

}  // namespace wires
