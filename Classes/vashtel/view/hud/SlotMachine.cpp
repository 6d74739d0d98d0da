/*
 * Runs one round of a three-reel slot machine, from sliding in to the verdict. setShown() flips a
 * timed switch, whose callback creates the reels or puts them away. Reels stop one by one through
 * stopCurrentRoll(), or together through stopAllAndHide(), which queues the rest of the round as
 * one action. That ends in finishRound(), which hides the machine and tells the listener whether
 * all the reels agree. While busy_ is set, setShown() is refused.
 */
#include "vashtel/view/hud/SlotMachine.h"

#include "common/view/OnStage.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/positionhelper.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

#include <algorithm>

namespace vashtel {

namespace {

constexpr int FIRST_LEVEL_WITHOUT_RULE = 5;
constexpr int ROUND_TAG = 1;
constexpr int BLINK_TAG = 2;

// The reels carry one picture of each group.
std::vector<std::string> drawReelIcons() {
    const std::vector<const char*> groups[] = {
        {"lemonIcon.png", "horseshoeIcon.png", "peachIcon.png", "bananaIcon.png", "bellIcon.png"},
        {"cherryIcon.png", "questionMarkIcon.png", "sevenIcon.png", "dollarIcon.png", "watermelonIcon.png"},
        {"barIcon.png", "grapesIcon.png", "diamondIcon.png", "cloverIcon.png"},
    };
    std::vector<std::string> icons;
    // The groups share no picture, so the three on a reel differ and equal positions mean equal
    // pictures.
    for (const auto& group : groups) icons.emplace_back(engine::pickOne(group));
    return icons;
}

}  // namespace

SlotMachine* SlotMachine::create() {
    auto* machine = engine::autoreleased(new SlotMachine);
    machine->init();
    return machine;
}

bool SlotMachine::init() {
    ScreenObject::init();
    setContentSize({nodehelper::vs.width / 2, 40});
    nodehelper::newscale9sprite()->size(getContentSize())->add(this)->center(nullptr);
    // The first reason that a beginner has to aim.
    auto* rule = labelhelper::newlabel(11, "Keep the combo: 3 alike win!")->add(this)->posrparent({0.5f, 0})->addy(-9);
    rule_ = dress::addRim(rule->getlabel());
    nodehelper::set(this)->name("slotMachine")->visible(false);
    shownSwitch_ = muvex::TimedSwitch<bool>::create(
        this, [this](bool shown) { shown ? rollIn() : rollOut(); }, 0.5f, false);
    return true;
}

// This comes last, as shownSwitch_ is null afterwards and setShown() can't be called any more.
void SlotMachine::shutDown() { std::exchange(shownSwitch_, nullptr)->stop(); }

bool SlotMachine::setShown(bool shown) {
    if (busy_ || shownSwitch_->get() == shown) return false;
    shownSwitch_->set(shown);
    return true;
}

void SlotMachine::rollIn() {
    if (running::model()->getShip()->isDestroyed()) return shownSwitch_->set(false);  // too late to win anything
    createRolls();
    rule_->setVisible(running::scene()->getJuiceBar()->getLevelIndex() < FIRST_LEVEL_WITHOUT_RULE);
    nodehelper::set(this)->visible(true)->scale(1);
    dress::popIn(this, 0);
}

void SlotMachine::rollOut() {
    dress::popOut(this, 0, false);
    // The reels leave rolls_ at once but stay on the scene until they have popped out. If new ones
    // have come in by then, the machine stays visible for them.
    const auto putAway = [this, old = std::exchange(rolls_, {})] {
        for (const auto& roll : old) roll->removeFromParent();
        setVisible(!rolls_.empty());
    };
    actionhelper::newaction()->sequence()->delay(0.5f)->func(putAway)->end()->run(this);
}

void SlotMachine::createRolls() {
    const std::vector<std::string> icons = drawReelIcons();
    std::vector<float> offsets;
    muvex::positionhelper::getEvenDistributionAroundCenterForTotalWidth(offsets, getContentSize().width, 0.1f, 3);
    for (const float offset : offsets) {
        auto* roll = SlotMachineRoll::create({35, 35}, icons);
        nodehelper::set(roll)->add(this)->centerWithSize(this)->addx(offset);
        roll->setStopped(false, -1);
        rolls_.emplace_back(roll);
    }
}

// Stops the first reel still rolling, from left to right. With match it lands where its left
// neighbour did: if the first shows position 1, the second and third follow to 1 and win. The
// first has no neighbour and gets -1.
void SlotMachine::stopCurrentRoll(bool match) {
    const auto rolling = std::ranges::find_if(rolls_, [](const auto& roll) { return !roll->isStopped(); });
    if (rolling == rolls_.end()) return;
    (*rolling)->setStopped(true, match && rolling != rolls_.begin() ? rolling[-1]->getPositionIndex() : -1);
    if (rolling + 1 == rolls_.end()) stopAllAndHide(true);
}

void SlotMachine::stopAllAndHide(bool evaluate) {
    // The end of a run also cuts short what a broken combo has begun, or it would go on over the next run.
    if (!evaluate && busy_ && shownSwitch_->get()) {
        for (const int tag : {ROUND_TAG, BLINK_TAG}) stopActionByTag(tag);
        // The last step of the stopped action would have done this; without it setShown() would
        // refuse from now on.
        busy_ = false;
    }
    if (!isShown()) return;
    // They are still on their way, or came in behind a pause.
    if (rolls_.empty() || (evaluate && !running::model()->isRunning())) {
        // Tries again until there are reels and the game is running, or until the machine is no
        // longer shown.
        common::callLater(this, 0, [this, evaluate] { stopAllAndHide(evaluate); });
        return;
    }

    busy_ = true;
    auto* steps = actionhelper::newaction()->sequence();
    for (const auto& roll : rolls_) {
        // Only reels still rolling cost time. With one stopped and two rolling, the verdict comes
        // after 0.75 + 0.75 + 0.25 = 1.75 seconds, and busy_ lasts a second longer. Without
        // evaluation it takes 0.25.
        if (evaluate && !roll->isStopped()) steps->delay(0.75f);
        steps->func([roll] { roll->setStopped(true, -1); });
    }
    steps->delay(0.25f)->func([this, evaluate] { finishRound(evaluate); });
    steps->delay(1)->func([this] { busy_ = false; })->end()->tag(ROUND_TAG)->run(this);
}

void SlotMachine::finishRound(bool evaluate) {
    // Sets the switch directly, because setShown() would refuse while busy_ is still set.
    const auto hide = [this] { shownSwitch_->set(false); };
    if (!evaluate || rolls_.empty()) return hide();

    const auto matchesFirst = [this](const auto& roll) {
        return roll->getIconIndex() == rolls_.front()->getIconIndex();
    };
    const bool won = std::ranges::all_of(rolls_, matchesFirst);
    // Set before the listener is called, which reads it to choose the prize.
    successIconIndex_ = won ? rolls_.front()->getPositionIndex() : -1;
    if (won) {
        actionhelper::newaction()->sequence()->blink(0.25f, 4)->func(hide)->end()->tag(BLINK_TAG)->run(this);
    } else {
        hide();
    }
    if (listener_) listener_(won);
}

}  // namespace vashtel
