/*
 * Runs the life of a level and gives it a voice: it lays out the board, shows messages and praise,
 * and clears the help away at the end. Pause events reach setResting(), which freezes the hand and
 * the hint message. Messages over the board pass through the scheduler and then a delay on the
 * scene, and a running number lets only the latest one appear. stop() ends a level for good, and
 * stopped_ then holds back late callbacks. The destructor also covers a level that was dropped
 * without stop().
 */
#include "quorvel/controller/lessons/QrvGameLevel.h"

#include "common/view/effects/Confetti.h"
#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/Labels.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/coaching/GameLevelStateMonitor.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"

namespace quorvel {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

void fadeOutAndRemove(Node* node, float seconds) {
    actionhelper::newaction()->sequence()->fadeout(seconds)->removeself()->end()->run(node);
}

}  // namespace

QrvGameLevel::QrvGameLevel() : handActionTag_(nodehelper::generateUniqueTag()) {
    const muvex::ListenAs on{this};
    on(QrvEvent::ON_GAME_PAUSED, [this] { setResting(true); });
    on(QrvEvent::ON_GAME_UNPAUSED, [this] { setResting(false); });
}

QrvGameLevel::~QrvGameLevel() {
    endSolutionMonitor();
    // After stop() this list is empty, so no monitor is ended a second time.
    for (const auto& monitor : monitors_) monitor->end();
    for (const auto& sprite : pulsatingSprites_) sprite->removeFromParent();
    muvex::EventDispatcher::deleteListeners(this);
}

void QrvGameLevel::start() { running::mode()->initGameBoard(); }

void QrvGameLevel::stop() {
    if (stopped_) return;
    clearPulsatingBlocks();
    removeBoardCollectibles();
    muvex::EventDispatcher::deleteListeners(this);
    endSolutionMonitor();
    for (const auto& monitor : monitors_) monitor->end();
    monitors_.clear();
    // From here on monitorSolutions() refuses to start, and a message still waiting for its turn
    // is dropped.
    stopped_ = true;

    fadeOutHandAndGuy();
    for (auto* node : {&hintMessage_, &touchHint_}) {
        // The member is emptied before the fade starts, so the touch hint's switch finds null and
        // begins no fade of its own on a node that is leaving.
        if (const auto leaving = std::exchange(*node, nullptr)) fadeOutAndRemove(leaving, 0.2f);
    }
    // The frame callback captures this level as a bare pointer. It is registered only once
    // monitorSnapPoint() has run.
    if (snapWatchAdded_) QRVGameplaySession::getInstance()->getLoop()->removeUpdatable(this);
}

// What the player is shown waits while a box holds play, or it would be over behind that box.
void QrvGameLevel::setResting(bool resting) {
    for (Node* node : {static_cast<Node*>(hand_), hintMessage_.get()}) {
        // A hand that was made but has no parent yet is left alone.
        if (node && node->getParent()) resting ? node->pause() : node->resume();
    }
}

void QrvGameLevel::fadeOutHandAndGuy() {
    for (auto* sprite : {&hand_, &guy_}) {
        const auto leaving = std::exchange(*sprite, nullptr);
        if (!leaving) continue;
        // A glide that is still running would go on moving the hand while it fades.
        leaving->stopAllActions();
        fadeOutAndRemove(leaving, 0.5f);
    }
}

// --- Messages ---

MessageRectangleLayer* QrvGameLevel::createMessageRectangleLayer(const std::string& id) {
    if (!modal::MessageRegistry::getInstance()->canDiplay(id, true)) return nullptr;
    auto* box = engine::autoreleased(new MessageRectangleLayer);
    box->setName(id);
    return box;
}

void QrvGameLevel::rolloutMessageRectangleLayer(MessageRectangleLayer* box, bool swallowTouches, bool modal,
                                                bool noShake) {
    auto* display = engine::autoreleased(new modal::DisplayBuilder);
    display->swallowTouches = swallowTouches;
    display->disableRolloutTouch = modal;
    display->shakeWhenClickedOutside = !noShake;
    display->message = box;
    modal::MessageRegistry::getInstance()->display(*display);
}

void QrvGameLevel::hideMessageRectangleLayer(const std::string& id) { modal::MessageRegistry::getInstance()->hide(id); }

void QrvGameLevel::showHintMessageOverGameBoard(const std::string& text, float seconds) {
    QRVGameplayScene* scene = running::scene();
    // Leaves before anything is changed: while the UI is hidden for a recording, the old message
    // and the counter stay as they are.
    if (scene->isRecordingGameplay() && scene->shouldHideUiWhileRecordingGameplay()) return;
    if (const auto old = std::exchange(hintMessage_, nullptr)) fadeOutAndRemove(old, 0.2f);

    // One voice at a time. The bird may begin to speak of the same thing, so this waits for the next frame at least.
    const auto speak = [level = engine::RefPtr(this), text, seconds, number = ++messageNumber_] {
        // Two requests in a row get the numbers 1 and 2. When the wait of the first is over,
        // messageNumber_ is already 2, so only the second speaks. The reference in the closure
        // keeps the level alive until then.
        if (!level->stopped_ && number == level->messageNumber_) level->sayOverBoard(text, seconds);
    };
    muvex::EventScheduler::scheduleFunction(
        [speak] {
            if (!running::board()) return;
            const float wait = running::board()->getView()->getSecondsOfGreeting();
            actionhelper::newaction()->sequence()->delay(wait)->func(speak)->end()->run(running::scene());
        },
        0, this);
}

void QrvGameLevel::sayOverBoard(const std::string& text, float seconds) {
    // The board may have gone during the delay, so it is looked up again.
    Node* message = running::board() ? running::scene()->showHintMessageOverGameBoard(text.c_str(), seconds) : nullptr;
    if (!message) return;
    nodehelper::set(message)->opacity(0.5f);
    actionhelper::newaction()->sequence()->delay(0.2f)->fadein(0.25f)->end()->run(message);
    hintMessage_ = message;
    // If the board stands still now, the pause event has already passed and won't reach this
    // message. It is paused by hand here, and setResting(false) wakes it later.
    if (!running::board()->isUpdateEnabled()) message->pause();
}

engine::Label* QrvGameLevel::initTutorialLabel(const std::string& text, bool) {
    auto* label = muvex::Labels::size(15)->color({225, 255, 225})->text(text)->create();
    muvex::labelhelper::set(label)->maxLineWidth(0.9f * nodehelper::vs.width)->posr({0.5f, 0.2f});
    return label;
}

void QrvGameLevel::createGuySprite() {
    if (guy_) return;
    guy_ = muvex::spritehelper::newsprite("tutorial/guy.png")->getsprite();
    // It starts beyond the lower left corner by its own full size, and it has no parent yet.
    const Vec2 outside = muvex::VisibleRect::leftBottom() - Vec2(guy_->getContentSize());
    nodehelper::set(guy_)->rot(20)->pos(outside)->zorder(100);
}

// --- Praise ---

// A small badge that opens into a pill with a word.
void QrvGameLevel::showAffirmation() {
    QRVGameplayScene* scene = running::scene();
    // All parts are children of the badge, and its action ends with removeself, so no member has
    // to keep it and the method can be static.
    Node* badge = nodehelper::newscale9sprite("small")
                      ->size({30, 30})
                      ->anchor({0.5f, 0.5f})
                      ->color(0x617281)
                      ->add(scene)
                      ->posrparent({0.5f, 0.1f})
                      ->addy(scene->getBottomBannerAdHeight())
                      ->get();
    muvex::spritehelper::newsprite("smallCircle.png")->color(0x6B7D8B)->add(badge)->stw(26)->center(badge);
    muvex::spritehelper::newsprite("levelCompleteCheckmark.png")->add(badge)->sth(14)->center(badge);

    const std::string word = "affirmation" + std::to_string(engine::uniformInt(0, 3));
    // Placed for the open pill, which is 120 wide, and invisible until the pill has opened.
    Node* label = muvex::labelhelper::newlabel(13, muvex::stringhelper::get("level", word))
                      ->anchor({0.5f, 0.5f})
                      ->add(badge)
                      ->center(badge)
                      ->x(65)
                      ->opacity(0)
                      ->get();

    badge->setScale(0);
    auto* action = actionhelper::newaction()->sequence();
    action->scaleto(0.2f, 1)->resizeto(0.25f, 120, 30)->easebackout();
    // The fades of the label are steps in the badge's own sequence, so the word comes after the
    // widening and is gone before the pill shrinks. The whole takes 0.2 + 0.25 + 0.1 + 1.5 + 0.1 +
    // 0.25 + 0.2 = 2.6 seconds.
    action->targeted(label)->fadein(0.1f)->end()->delay(1.5f)->targeted(label)->fadeout(0.1f)->end();
    action->resizeto(0.25f, 30, 30)->easebackin()->scaleto(0.2f, 0)->removeself()->end()->run(badge);
    muvex::audiohelper::play("audio/success3.wav", false, true);
}

void QrvGameLevel::showKonfetti() {
    const auto anyColor = [] { return Block::getColorRGB(Block::GenerateRandomColor()); };
    common::confettiFountain(running::scene(), {.nextColor = anyColor, .seconds = 1});
}

}  // namespace quorvel
