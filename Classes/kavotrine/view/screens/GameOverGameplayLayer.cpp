/*
 * Brings the result of a run onto the game over screen. init decides whether the run may be sent
 * as a challenge, and bringIn later animates either the best score or the final one, finding the
 * labels by name, so they must be there by then. A request for the player's name is held until the
 * layer leaves the stage, which cancels it.
 */
#include "kavotrine/view/screens/GameOverGameplayLayer.h"

#include "engine/base/Random.h"
#include "kavotrine/view/birds/Fluff.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"

#include <cmath>
#include <numbers>

namespace kavotrine {

using engine::Node;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr float COUNT_SECONDS = 0.4f;
constexpr float SINK_SECONDS = 0.2f;

}  // namespace

bool GameOverGameplayLayer::init(const Actions& actions) {
    wires::GameOverGameplayLayer::init(actions);
    const auto* timeline = getStateTimeline();
    const auto* challenges = wires::running::model().getChallengeManager();
    // There may be no timeline, so it is tested before its score is read. A score equal to the
    // minimum is good enough.
    if (timeline && challenges->hasServer() && timeline->score >= challenges->getMinumumChallengeGameScore()) {
        addSendButton();
    }
    return true;
}

// --- The score ---

void GameOverGameplayLayer::bringIn(int score, int countFrom, bool newRecord) {
    Node* pillow = getPlayButton();
    const float size = pillow->getScale();
    pillow->setScale(0.9f * size);
    // Easing back out carries the button a little beyond its own size before it settles there.
    actionhelper::newaction()->scaleto(0.3f, size)->easebackout()->run(pillow);

    auto* best = static_cast<engine::Label*>(getChildByName("best"));
    if (newRecord) {
        nodehelper::set(best)->moveAnchor({0.5f, 0});  // the ribbon is below it
        count(best, getBestText, countFrom, score);
        sinkToSize(best, 3, 0.6f);
        // A record ends here: the final score and the hint are left as they are.
        return loseFeathers();
    }
    // RESTS is 0.4 + 0.25 = 0.65 seconds, when the number starts to sink. The best score fades in
    // during that sinking, and the hint follows at 0.85 seconds.
    constexpr float REST = 0.25f, RESTS = COUNT_SECONDS + REST;
    auto* number = static_cast<engine::Label*>(getChildByName("finalScore"));
    const auto plain = [](int points) { return std::to_string(points); };
    count(number, plain, countFrom, score);
    sinkToSize(number, 2.6f, REST);
    best->setOpacity(0);
    actionhelper::newaction()->sequence()->delay(RESTS)->fadein(SINK_SECONDS)->end()->run(best);

    // Lowered by 20 here and raised by 20 below, so the hint ends where it was laid out.
    nodehelper::set(getHint())->addy(-20)->opacity(0);
    actionhelper* rise = actionhelper::newaction()->sequence()->delay(RESTS + SINK_SECONDS)->spawn();
    rise->fadein(0.3f)->moveby(0.3f, engine::Vec2(0, 20))->easesineout()->end()->end()->run(getHint());
}

// Writes the numbers in between with the given function. From 10 to 20, progress 0.5 shows 15. The
// last step writes the target itself, since a float cannot hold every large int exactly.
void GameOverGameplayLayer::count(engine::Label* label, std::string (*write)(int), int from, int to) {
    const auto show = [=](float progress) {
        const float number = std::lerp(static_cast<float>(from), static_cast<float>(to), progress);
        label->setString(write(progress < 1 ? static_cast<int>(number) : to));
    };
    show(0);
    actionhelper::newaction()->updatefunc(COUNT_SECONDS, show)->run(label);
}

// Its letters are set large meanwhile: grown ones would be blurred.
void GameOverGameplayLayer::sinkToSize(engine::Label* label, float times, float rest) {
    // Both are noted before anything changes, because setSmall has to restore them at the end.
    const float size = label->getFontSize(), scale = label->getScale();
    label->setFontSize(times * size);
    nodehelper::set(label)->scaleToMaxWidth(0.58f * nodehelper::vs.width);  // beside the menu button
    const auto setSmall = [=] {
        label->setFontSize(size);
        label->setScale(scale);
    };
    actionhelper* sink = actionhelper::newaction()->sequence()->delay(COUNT_SECONDS + rest);
    // With times at 3, letters of triple size at a third of the scale look as large as the normal
    // ones. Sinking to scale / times therefore lets setSmall swap the font size without a visible
    // jump.
    sink->scaleto(SINK_SECONDS, scale / times)->easesineinout()->func(setSmall)->end()->run(label);
}

void GameOverGameplayLayer::loseFeathers() {
    const auto burst = [this] {
        // Measured when the feathers burst, not when they are planned, as the pillow is still
        // changing its scale.
        const engine::Rect pillow = getPlayButton()->getBoundingBox();
        for (int i = 0; i < 14; ++i) {
            const engine::Vec2 out = engine::Vec2::forAngle(engine::uniformFloat(0, 2 * std::numbers::pi_v<float>));
            // The direction has length 1, so the seam is a point on the ellipse inside the
            // button's box: for a box of 200 by 100, straight right gives (100, 0).
            const engine::Vec2 seam = engine::Vec2(pillow.size) / 2 * out;
            fluff::feather(this, pillow.getCenter() + seam, out * engine::uniformFloat(15, 45) + engine::Vec2(0, 20),
                           3);
        }
    };
    actionhelper::newaction()->sequence()->delay(0.1f)->func(burst)->end()->run(this);
}

// --- The challenge ---

void GameOverGameplayLayer::addSendButton() {
    Node* button = muvex::spritehelper::newsprite("buttonLong.png")->name("sendChallenge")->add(this)->get();
    nodehelper::set(button)->stw(0.6f * nodehelper::vs.width)->offsetfrom(getPlayButton(), {0, 10}, {0, 1});
    const engine::Rect box = nodehelper::getBox(button->getContentSize(), {0.1f, 0.05f, 0.8f, 0.8f});
    muvex::labelhelper::newlabel(24, muvex::stringhelper::get("ui", "send-challenge"))
        ->add(button)
        ->box(box, {0.5f, 0.5f});
    // Lets the label fade together with the button.
    button->setCascadeOpacityEnabled(true);
    muvex::buttonhelper::set(button)
        ->callback([this, button] { sign(button); })
        ->disableonclick(true)
        ->setsimplepopout();
}

void GameOverGameplayLayer::sign(Node* button) {
    // The request is kept because its callback uses this layer, and onExit needs something to
    // cancel.
    signing_ = banners_.askForName([this](const std::string& name) { submitRun(name); });
    muvex::actionhelper::newaction()->sequence()->scaleto(0.4f, 0)->easebackin()->removeself()->end()->run(button);
}

// The banner hangs elsewhere, and must not outlast the layer that it answers to.
void GameOverGameplayLayer::onExit() {
    // The field is emptied before the cancelling, so a second exit finds nothing left to cancel.
    if (const auto signing = std::exchange(signing_, nullptr)) signing->cancel();
    wires::GameOverGameplayLayer::onExit();
}

}  // namespace kavotrine
