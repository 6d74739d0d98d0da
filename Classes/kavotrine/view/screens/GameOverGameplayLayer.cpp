#include "kavotrine/view/screens/GameOverGameplayLayer.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

namespace kavotrine {

using engine::Node;
using muvex::nodehelper;

bool GameOverGameplayLayer::init(const Actions& actions) {
    wires::GameOverGameplayLayer::init(actions);
    const auto* timeline = getStateTimeline();
    const auto* challenges = wires::model().getChallengeManager();
    if (timeline && challenges->hasServer() && timeline->score >= challenges->getMinumumChallengeGameScore()) {
        addSendButton();
    }
    return true;
}

void GameOverGameplayLayer::addSendButton() {
    Node* button = muvex::spritehelper::newsprite("buttonLong.png")->name("sendChallenge")->add(this)->get();
    nodehelper::set(button)->stw(0.6f * nodehelper::vs.width)->offsetfrom(getPlayButton(), {0, 10}, {0, 1});
    const engine::Rect box = nodehelper::getBox(button->getContentSize(), {0.1f, 0.14f, 0.8f, 0.8f});
    muvex::labelhelper::newlabel(24, muvex::stringhelper::get("ui", "send-challenge"))
        ->add(button)
        ->box(box, {0.5f, 0.5f});
    button->setCascadeOpacityEnabled(true);
    muvex::buttonhelper::set(button)
        ->callback([this, button] { sign(button); })
        ->disableonclick(true)
        ->setsimplepopout();
}

void GameOverGameplayLayer::sign(Node* button) {
    signing_ = banners_.askForName([this](const std::string& name) { submitRun(name); });
    muvex::actionhelper::newaction()->sequence()->scaleto(0.4f, 0)->easebackin()->removeself()->end()->run(button);
}

// The banner hangs elsewhere, and must not outlast the layer that it answers to.
void GameOverGameplayLayer::onExit() {
    if (const auto signing = std::exchange(signing_, nullptr)) signing->cancel();
    wires::GameOverGameplayLayer::onExit();
}

}  // namespace kavotrine
