/*
 * Turns the planets reached in a run into the progress of a level, and rewards combos on the way.
 * The planet sequence event drives reachPlanet(), which fills the bar and announces a full one.
 * Passages that lead past the level's last planet are hidden as they are added. Combos open the
 * slot machine after a short delay and then stop its reels, and its verdict comes back through
 * payOut(). The length of a level is drawn when its index is set, but counts only from the next
 * reset().
 */
#include "vashtel/view/hud/JuiceBar.h"

#include "common/view/OnStage.h"
#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/view.h"
#include "muvex/view/effects/Particle.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/effects/EmojiEffect.h"
#include "vashtel/view/hud/SlotMachine.h"

#include <algorithm>

namespace vashtel {

using muvex::EventDispatcher;

namespace {

constexpr int JUICE_COLOR = 0xE3DC63;

struct Affirmation {
    int index;
    const char* picture;
};
constexpr Affirmation AFFIRMATIONS[] = {
    {0, "widgets/affirmations/amazing.png"},   {1, "widgets/affirmations/brilliant.png"},
    {2, "widgets/affirmations/fantastic.png"}, {3, "widgets/affirmations/terrific.png"},
    {4, "widgets/affirmations/noway.png"},     {5, "widgets/affirmations/superb.png"},
    {7, "widgets/affirmations/splendid.png"},  {10, "widgets/affirmations/wonderful.png"},
};

// The volume rises by a tenth a step from a floor of 0.25: step 0 gives 0.25, step 3 gives 0.55,
// and from step 8 on it is 1.
void playLouderWith(int sound, int step) {
    muvex::audiohelper::playpath(sound, false)
        ->volume(std::clamp(static_cast<float>(step) * 0.1f, 0.0f, 0.75f) + 0.25f);
}

void showNumberIn(engine::Label* label, int number, Node* circle) {
    label->setString(std::to_string(number));
    // The size is fitted after the text is set, so that a longer number still stays within 70
    // percent of the circle's width.
    const float side = nodehelper::width(circle) * 0.7f;
    nodehelper::set(label)->stwh_min(side, side, false)->pos(circle->getPosition());
}

}  // namespace

int JuiceBar::EVENT_ON_JUICEBARFULL = EventDispatcher::registerEventName();

JuiceBar::JuiceBar() = default;

JuiceBar::~JuiceBar() {
    EventDispatcher::deleteListeners(this);
    // The switch in the slot machine calls back into it, so it is stopped here along with the
    // listeners, which capture this bar.
    if (slotMachine_) slotMachine_->shutDown();
}

bool JuiceBar::init() {
    Node::init();
    setName("juiceBar");
    // The order matters: the index gives reset() a level length above 0, the slot machine is
    // placed by the bar's filling, and reset() uses both.
    setLevelIndex(muvex::persistencehelper::key(Key::LevelIndex)->getint());
    buildBar();
    slotMachine_ = SlotMachine::create();
    slotMachine_->setListener([this](bool won) { payOut(won); });
    nodehelper::set(slotMachine_)->add(this)->offsetfromy(barFill_, -60, -1);
    listen();
    reset();
    return true;
}

void JuiceBar::buildBar() {
    const float width = nodehelper::vs.width;
    const auto add = [this](const char* picture, float toWidth) {
        return spritehelper::newsprite(picture)->stw(toWidth)->zorder(1)->add(this);
    };
    barBackground_ = add("bar.png", width / 2)->y(muvex::view::getSafeAreaTopHeight() / 4)->get();
    barFill_ =
        add("bar.png", width / 2)->anchor({0, 0.5f})->color(JUICE_COLOR)->offsetto(barBackground_, {}, {-1, 0})->get();
    fullFillScale_ = barFill_->getScale();
    levelCircle_ =
        add("circle.png", width * 0.12f)->color(JUICE_COLOR)->offsetfrom(barBackground_, {1.5f, 0}, {-1, 0})->get();
    nextLevelCircle_ = add("circle.png", width * 0.12f)->offsetfrom(barBackground_, {-1.5f, 0}, {1, 0})->get();
    dress::addRim(barBackground_, "bar.png");
    for (Node* circle : {levelCircle_, nextLevelCircle_}) dress::addRim(circle, "circle.png");
    levelLabel_ = labelhelper::newlabel(16, "")->name("levelLabel")->zorder(1)->add(this)->color(0x323232)->getlabel();
    nextLevelLabel_ = labelhelper::newlabel(16, "")->zorder(1)->add(this)->color(0x323232)->getlabel();
    showLevelNumbers();
}

void JuiceBar::listen() {
    using muvex::Event;
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, this, [this](Event*) { reset(); });
    EventDispatcher::registerListener(Flow::EVENT_TOGGLE_GAME_ENDED, this, [this](Event* event) {
        // A check still waiting would open the slot machine again after the run is over.
        if (pendingComboCheck_) pendingComboCheck_->cancel();
        slotMachine_->stopAllAndHide(false);
        // A new index is not shown at once: the old numbers stay until this event comes with its
        // flag off.
        if (!flagOf(event)) showLevelNumbers();
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_PASSAGE_ADDED, this, [this](Event* event) {
        if (auto* passage = muvex::senderOf<PlanetPassage>(event)) hideIfBeyondLevel(passage);
    });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_SET_PLANET_SEQUENCE, this,
                                      [this](Event* event) { reachPlanet(numberOf(event)); });
    EventDispatcher::registerListener(Ship::EVENT_SHIP_DESTROYED, this, [this](Event*) {
        muvex::jni::vibrateFeedback(6);
        ++destroyedCount_;
    });
}

void JuiceBar::showLevelNumbers() {
    showNumberIn(levelLabel_, levelIndex_, levelCircle_);
    showNumberIn(nextLevelLabel_, levelIndex_ + 1, nextLevelCircle_);
}

// In level 0, the lesson, it counts unseen.
void JuiceBar::reset() {
    currentSequence_ = 0;
    for (Node* part : std::initializer_list<Node*>{barBackground_, barFill_, levelCircle_, nextLevelCircle_,
                                                   levelLabel_, nextLevelLabel_}) {
        part->setVisible(levelIndex_ != 0);
    }
    // The length is taken over only here, so a level index that changes during a run leaves that
    // run's planets and bar as they are.
    setMaxSequence(nextMaxSequence_);
    progress_ = 0;
    updateProgress();
    slotMachine_->setVisible(false);  // the last run's reels are still on their way out
    running::scene()->setJuiceBarVisible(true);
}

void JuiceBar::setLevelIndex(int index) {
    // Setting the same index again keeps the length already drawn, so another try at a level is as
    // long as the last. The initial -1 makes even a stored level 0 count as a change.
    if (std::exchange(levelIndex_, index) == index) return;
    // The length grows with the level and varies from the sixth on: level 3 has 8 planets, level
    // 10 has 10 to 15, and from level 20 on the cap keeps it at 25 or below.
    nextMaxSequence_ = std::min(engine::uniformInt(std::min(index, 5), index), 20) + 5;
}

void JuiceBar::advanceLevelIndex() {
    setLevelIndex(levelIndex_ + 1);
    muvex::persistencehelper::key(Key::LevelIndex)->setint(levelIndex_)->flush();
    destroyedCount_ = 0;
}

void JuiceBar::setMaxSequence(int planets) {
    muvex::Assertion::make(planets > 0);
    maxSequence_ = planets;
}

void JuiceBar::reachPlanet(int sequence) {
    muvex::jni::vibrateFeedback(2);
    currentSequence_ = sequence;
    if (!isFull()) {
        // With 8 planets, the fourth gives 0.5 and the eighth gives exactly 1, the value that
        // isFull() compares with. The check around this lets the event be scheduled just once a
        // run.
        progress_ = std::min(static_cast<float>(sequence) / static_cast<float>(maxSequence_), 1.0f);
        if (isFull()) muvex::EventScheduler::scheduleEvent(EVENT_ON_JUICEBARFULL);
    }
    updateProgress();
}

void JuiceBar::updateProgress() {
    barFill_->setScaleX(progress_ * fullFillScale_);
    // A tint still running would colour the circle again after it has been set back to white.
    nextLevelCircle_->stopAllActions();
    if (isFull()) {
        actionhelper::newaction()->tintto(0.5f, levelCircle_->getColor())->run(nextLevelCircle_);
        for (Node* part : std::initializer_list<Node*>{nextLevelCircle_, nextLevelLabel_}) dress::hop(part, 1.2f);
    } else {
        nextLevelCircle_->setColor(engine::ColorRgb::WHITE);
    }
}

// Hides a passage if either end lies past the last planet. With 8 planets, the passage from 8 to 9
// only disappears, while the one from 9 to 10 also deactivates planet 9. A missing planet doesn't
// count as beyond.
void JuiceBar::hideIfBeyondLevel(PlanetPassage* passage) const {
    const auto isBeyond = [this](Planet* planet) { return planet && planet->getSequence() > maxSequence_; };
    if (isBeyond(passage->getStartPlanet())) {
        passage->getStartPlanet()->setActive(false);
    } else if (!isBeyond(passage->getEndPlanet())) {
        return;
    }
    passage->setVisible(false);
    if (Node* arrows = passage->getArrowsNode()) arrows->setVisible(false);
}

void JuiceBar::showCombo(int count) {
    // The label is made once and kept in comboLabel_, even while hideCombo() has it off the bar.
    if (!comboLabel_) {
        comboLabel_ = dress::addRim(
            labelhelper::newlabel(20, "Combo")->name("comboLabel")->offsetfromy(levelCircle_, 0, 1)->getlabel());
    }
    nodehelper::set(comboLabel_)->tryadd(this);
    playLouderWith(soundhelper::combo, count);
    comboLabel_->setString("Combo x" + std::to_string(count));
    // This also stops a hideCombo() under way, which would otherwise remove the label at its end.
    // The new action aims at scale 1 and angle 0 themselves, because the old one may have stopped
    // anywhere.
    comboLabel_->stopAllActions();
    auto* spin = actionhelper::newaction()->sequence()->rotateby(0.2f, -180)->spawn();
    spin->scaleto(0.5f, 1)->easeelasticout()->rotateto(0.5f, 0)->easebackout()->end()->end()->run(comboLabel_);
}

void JuiceBar::hideCombo() {
    if (!comboLabel_ || !comboLabel_->getParent()) return;
    comboLabel_->stopAllActions();
    auto* spin = actionhelper::newaction()->sequence()->spawn();
    spin->scaleto(0.5f, 0)->easeelasticin()->rotateby(0.5f, 180)->easebackin()->end()->removeself()->end()->run(
        comboLabel_);
}

void JuiceBar::showAffirmation(int index) {
    playLouderWith(soundhelper::affirmation, index);
    const auto* praise = std::ranges::find(AFFIRMATIONS, index, &Affirmation::index);
    // Some indices, such as 6 and 8, have no picture and get the sound alone.
    if (praise == std::end(AFFIRMATIONS)) return;

    removeChildByName("affirmation");  // two words on top of each other can't be read
    Node* word = spritehelper::newsprite(praise->picture)
                     ->name("affirmation")
                     ->zorder(1)
                     ->add(this)
                     ->offsetfromy(barFill_, -10, -1)
                     ->get();
    dress::popIn(word, 0);
    dress::popOut(word, 1.5f, true);
    auto* sparks = muvex::Particle::create("particles/scatter.plist", 2);
    nodehelper::set(sparks)->pos(word->getPosition())->zorder(1)->add(this);
    dress::endWithRun(word);
    dress::endWithRun(sparks);
}

void JuiceBar::handleCombo(int) {
    if (slotMachine_->isShown()) slotMachine_->stopCurrentRoll(true);
    // Near the end there is no time left for a round: with 8 planets, the machine no longer opens
    // from the sixth on.
    if (isComboCheckPending() || currentSequence_ >= maxSequence_ - 2) return;
    pendingComboCheck_ = common::callLater(this, 0.2f, [this] {
        // Both are checked after the delay, since the bar may fill or the ship may gain a powerup
        // in the meantime. If the machine is already shown, setShown() changes nothing.
        if (!isFull() && !running::model()->getShip()->isPowerupActive()) slotMachine_->setShown(true);
    });
}

void JuiceBar::cancelCombo() {
    if (isComboCheckPending()) {
        pendingComboCheck_->cancel();
    } else {
        // A broken combo doesn't throw the round away: the remaining reels stop by themselves and
        // the result still counts.
        slotMachine_->stopAllAndHide(true);
    }
}

void JuiceBar::payOut(bool won) {
    EmojiEffect::show(won ? EmojiType::Happy : EmojiType::Sad, won ? 2 : 0.5f);
    Ship* ship = running::model()->getShip();
    if (!won || ship->isDestroyed() || flow()->isGameHasEnded()) return;
    const int position = slotMachine_->getSuccessIconIndex();
    // The first two pictures stand for one prize each, and the third draws between them.
    const int prize = position < 2 ? position : engine::uniformInt(0, 1);
    const ShipPowerup* before = ship->getPowerup();
    ship->activatePowerup(prize, true);
    muvex::jni::vibrateFeedback(3);
    if (ship->getPowerup() == before) return;  // it keeps one that it has picked up meanwhile
    running::scene()->showPrize(prize == 0 ? "You win: autopilot!" : "You win 5 fast lanes!");
}

}  // namespace vashtel
