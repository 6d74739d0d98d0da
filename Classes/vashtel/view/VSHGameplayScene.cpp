/*
 * Builds the score, bars, clock and pause dial of a run, and shows words and messages over them.
 * init() makes the lasting widgets once; the clock and the juice bar are then only put on the
 * scene or taken off, so restartGame() can reset them either way. Points go straight into the
 * score while one shared label bounces with the sum under way. Hiding the interface records what
 * was visible, and a record that is not empty is the sign that it is hidden.
 */
#include "vashtel/view/VSHGameplayScene.h"

#include "muvex/controller/input/BackKey.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/hud/ClockMeter.h"
#include "vashtel/view/hud/EasyAdvanceBar.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/hud/MessageWidget.h"
#include "vashtel/view/hud/TouchFeedbackWidget.h"

#include <algorithm>

namespace vashtel {

namespace {

engine::Label* addScoreLabel(Node* scene) {
    return dress::addRim(
        labelhelper::newlabel(14, "0")->anchor({1, 0.5f})->posr({0.95f, 0.1f})->add(scene)->getlabel());
}

// Just below the screen.
Node* addRisingWords(Node* scene, const std::string& text) {
    auto* words = labelhelper::newlabel(24, text)->scaleToMaxWidth(nodehelper::vs.width - 20);
    words->name(VSHGameplayScene::RISING_WORDS)->zorder(100)->posr({0.5f, -0.1f})->add(scene);
    engine::Label* label = dress::addRim(words->getlabel());
    dress::endWithRun(label);
    return label;
}

void setOnScene(Node* widget, Node* scene, bool shown) {
    if (shown) {
        nodehelper::set(widget)->tryadd(scene);
    } else {
        widget->removeFromParent();
    }
}

}  // namespace

VSHGameplayScene::VSHGameplayScene() = default;
VSHGameplayScene::~VSHGameplayScene() = default;

// The widgets find themselves through the scene while they are initialised.
bool VSHGameplayScene::init() {
    GameplayScene::init();
    setAnchorPoint({0, 0});
    scoreLabel_ = addScoreLabel(this);
    scoreLabel_->setName("scoreLabel");
    scoreEffectLabel_ = addScoreLabel(this);
    nodehelper::set(scoreEffectLabel_)->name("scoreEffectLabel")->visible(false);

    // The clock and the juice bar are only made here; they join the scene through
    // setClockMeterVisible() and setJuiceBarVisible().
    clockMeter_ = engine::autoreleased(new ClockMeter);
    clockMeter_->init();
    juiceBar_ = engine::autoreleased(new JuiceBar);
    juiceBar_->init();
    nodehelper::set(juiceBar_)->posr({0.5f, 0.9f})->zorder(level::BAR);
    easyAdvanceBar_ = engine::autoreleased(new EasyAdvanceBar);
    easyAdvanceBar_->init();
    nodehelper::set(easyAdvanceBar_)->posr({0.05f, 0.5f})->add(this);
    touchFeedback_ = engine::autoreleased(new TouchFeedbackWidget);
    touchFeedback_->init();

    addPauseDial();
    return true;
}

// The dial and the back key share one action. Two nodes keep two reasons for hiding apart:
// setUiElementsHidden() switches the corner, the end of a run switches the dial inside it, so
// restoring the one does not bring back the other.
void VSHGameplayScene::addPauseDial() {
    const auto pause = [] { return flow()->pauseRun(); };
    muvex::backkey::pauses(this, pause);
    const Vec2 place = nodehelper::visibler({1, 1}) - Vec2(22, 22);
    pauseCorner_ = nodehelper::set(Node::create())->pos(place)->zorder(level::SCREEN - 1)->add(this)->get();
    Node* dial = dress::createRoundButton({"pauseDial", "widgets/buttons/pause.png", 26, false, 44.0f / 26}, pause);
    pauseCorner_->addChild(dial);
    dress::listen(pauseCorner_, VSHGameplayModel::EVENT_PALETTE_CHANGED,
                  [dial](muvex::Event*) { dial->setColor(dress::palette().buttonColor); });
    dress::listen(pauseCorner_, Flow::EVENT_TOGGLE_GAME_ENDED,
                  [dial](muvex::Event* event) { dial->setVisible(!flagOf(event)); });
}

void VSHGameplayScene::restartGame() {
    score_ = 0;
    scoreLabel_->setString("0");
    juiceBar_->reset();
    clockMeter_->reset();
    touchFeedback_->reset();
    easyAdvanceBar_->reset();
}

void VSHGameplayScene::setClockMeterVisible(bool visible) { setOnScene(clockMeter_, this, visible); }
void VSHGameplayScene::setJuiceBarVisible(bool visible) { setOnScene(juiceBar_, this, visible); }

void VSHGameplayScene::setUiElementsHidden(bool hidden) {
    if (!hidden) {
        for (const auto& state : std::exchange(visibilityStates_, {})) state.restoreToInitialState();
        scoreEffectLabel_->setVisible(scoreEffectCount_ > 0);  // its bounce may have ended meanwhile
        return;
    }
    // Recorded on the first call only: a second would note everything as invisible, and showing
    // would then bring nothing back.
    if (visibilityStates_.empty()) {
        for (Node* node : std::initializer_list<Node*>{clockMeter_, juiceBar_, messageWidget_, scoreLabel_,
                                                       scoreEffectLabel_, pauseCorner_}) {
            if (node) visibilityStates_.push_back({node, node->isVisible()});
        }
    }
    for (const auto& state : visibilityStates_) state.hide();
}

void VSHGameplayScene::holdWords(const std::string& name, bool held) {
    // Several words may share the name, so the loop goes on after a match. The pause stops their
    // rise where it is, and resuming carries on from there.
    for (Node* words : getChildren()) {
        if (words->getName() != name) continue;
        words->setVisible(!held);
        held ? words->pause() : words->resume();
    }
}

// Bounces that overlap share the label: 5 points, then 3 during the first bounce, show 5 and then
// 8, while the count goes 1, 2, 1, 0. Only the last to end hides the label and clears the sum. The
// moves are relative, 20 up and 20 down, so the label comes back to the score.
void VSHGameplayScene::addScoreEffect(int points) {
    const auto begin = [this, points] {
        if (scoreEffectCount_++ == 0) scoreEffectLabel_->setVisible(visibilityStates_.empty());
        scoreEffectTotal_ += points;
        scoreEffectLabel_->setString(std::to_string(scoreEffectTotal_));
    };
    const auto end = [this] {
        if (--scoreEffectCount_ > 0) return;
        scoreEffectLabel_->setVisible(false);
        scoreEffectTotal_ = 0;
    };
    // Seen only clear of the score, from which it rises and to which it returns.
    const auto fade = [this, score = scoreLabel_->getPositionY()](float) {
        // Nothing is seen up to 8 units above the score, half at 12, and all from 16 on.
        const float risen = scoreEffectLabel_->getPositionY() - score;
        nodehelper::set(scoreEffectLabel_)->opacity(std::clamp((risen - 8) / 8, 0.0f, 1.0f));
    };
    // A little longer than the bounce of 0.75 seconds, so that its last step finds the label back
    // on the score and leaves it transparent.
    actionhelper::newaction()->updatefunc(0.8f, fade)->run(scoreEffectLabel_);
    auto* bounce = actionhelper::newaction()->sequence()->func(begin)->moveby(0.5f, Vec2(0, 20))->easebackout();
    bounce->moveby(0.25f, Vec2(0, -20))->func(end)->end()->run(scoreEffectLabel_);
    score_ += points;
    scoreLabel_->setString(std::to_string(score_));
}

void VSHGameplayScene::showMessage(const char* text, const char* image, float duration) {
    hideMessage();
    messageWidget_ = MessageWidget::create(text, image);
    nodehelper::set(messageWidget_)->zorder(level::STRIP)->add(this)->centerWithSize(this);
    layerhelper::set(messageWidget_)->disablerollouttouch()->rollout({0, -1}, 40, 40, {});
    if (duration <= 0) return;
    actionhelper::newaction()->sequence()->delay(duration)->func([this] { hideMessage(); })->end()->run(messageWidget_);
}

void VSHGameplayScene::hideMessage() {
    // The member is cleared first, so a second call finds null and does nothing.
    if (const auto widget = std::exchange(messageWidget_, nullptr)) widget->hide();
}

// A widget that has already left its parent does not count, even while the member still points to
// it.
bool VSHGameplayScene::isMessageShown() const { return messageWidget_ && messageWidget_->getParent(); }

// From -0.1 of the height, two moves of 0.6 lead to 0.5 and then to 1.1, past the upper edge. The
// first slows down and the second speeds up, so the words linger in the middle.
void VSHGameplayScene::showRisingMessage(const std::string& text) {
    const Vec2 half(0, nodehelper::vs.height * 0.6f);
    actionhelper::newaction()
        ->sequence()
        ->moveby(1, half)
        ->easesineout()
        ->moveby(1, half)
        ->easesinein()
        ->removeself()
        ->end()
        ->run(addRisingWords(this, text));
}

// Rises from -0.1 to 0.6 of the height in a second, rests for 0.7 and fades in 0.3.
void VSHGameplayScene::showPrize(const std::string& text) {
    auto* rise = actionhelper::newaction()->sequence()->moveby(1, Vec2(0, nodehelper::vs.height * 0.7f))->easesineout();
    rise->delay(0.7f)->fadeout(0.3f)->removeself()->end()->run(addRisingWords(this, text));
}

}  // namespace vashtel
