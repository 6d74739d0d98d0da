/*
 * Shows a session's race and hands its touches on to the flow. init() puts up nothing but a dusk
 * sky; build() adds the pause button, the touch listener, the lap counter and the hand, and then
 * lets the level build itself from its files. Until build() has made the lap counter,
 * setTotalLapCount() and setCurrentLapNumber() have no lapBar_ to write to. endRace() lets go of
 * the hand, after which calls to show it do nothing.
 */
#include "dreskel/view/DRKGameplayScene.h"

#include "common/view/effects/Confetti.h"
#include "dreskel/DRKGameplaySession.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/model/level/LevelFiles.h"
#include "dreskel/view/DRKGameplayView.h"
#include "dreskel/view/Flow.h"
#include "dreskel/view/hud/Lettering.h"
#include "dreskel/view/screens/Overlays.h"
#include "engine/base/Random.h"
#include "engine/input/InputListener.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/spritehelper.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

namespace {

constexpr engine::ColorRgb CONFETTI_COLORS[] = {
    {255, 201, 60}, {255, 155, 61}, {242, 88, 107}, {43, 134, 197}, {47, 181, 143}, {255, 246, 227},
};

}  // namespace

bool DRKGameplayScene::init() {
    GameplayScene::init();
    setAnchorPoint({0, 0});
    showSky(DUSK);
    DRKGameplaySession::getInstance()->getView()->getBackground()->moveBy({1080, 0});  // the moon clear of the title
    return true;
}

bool DRKGameplayScene::build() {
    // Reading comes first, so that a level that can't be read returns false before anything is
    // added or built_ is set.
    const auto files = LevelFiles::read(DRKGameLevel::NUMBER);
    if (!files) return false;
    Assertion::make(!built_);
    built_ = true;

    addPauseButton();
    listenToTouches();
    lapBar_ = LapCountingScoreBar::create();
    nodehelper::set(lapBar_->getLabel())->pos(VisibleRect::leftTop() + Vec2(60, -60))->name("laps")->add(this);
    addHand();
    // The moon begins clear of the laps.
    DRKGameplaySession::getInstance()->getView()->getBackground()->moveBy({2600, 0});
    // Last, because whatever the level reports through Display while it builds, such as its lap
    // total, is written to lapBar_.
    DRKGameplaySession::getInstance()->getLevel()->build(*files);
    return true;
}

// The coin counter has the same place, so the picture is three times as high as the disc at its foot.
void DRKGameplayScene::addPauseButton() {
    auto* button = overlays::addIcon(this, "pause", 40, VisibleRect::percent(0.9f, 0.9f));
    // The disc fills the lowest third, so its middle is at 1/6 of the height, and 1.25 / 3 makes
    // the touch area a quarter higher than the disc, not than the picture.
    buttonhelper::helper()->touchareaanchor({0.5f, 1.0f / 6})->touchareascale({1.25f, 1.25f / 3});
    overlays::makeButton(button, [] { flow()->showPause(); });
}

void DRKGameplayScene::listenToTouches() {
    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [](engine::Touch* touch, engine::Event*) { return flow()->pressFinger(touch->getId()); };
    listener->onTouchEnded = [](engine::Touch* touch, engine::Event*) { flow()->liftFinger(touch->getId()); };
    // A cancelled touch lifts its finger too, or the flow would still count it as pressed.
    listener->onTouchCancelled = listener->onTouchEnded;
    registerListener(listener, this);
    backkey::pauses(this, [] { return flow()->showPause(), true; });
}

// The same sky over itself would show two moons.
void DRKGameplayScene::showSky(const std::string& picture) {
    if (std::exchange(sky_, picture) == picture) return;
    DRKGameplaySession::getInstance()->getView()->getBackground()->setBgTexture(picture);
}

void DRKGameplayScene::setCurrentLapNumber(int lapsCompleted) {
    // The lap being raced is one more than the laps completed, kept between 1 and the total: of 3
    // laps, 0 completed shows 1, 2 shows 3, and 3 still shows 3.
    lapBar_->setScore(std::max(1, std::min(lapsCompleted + 1, lapBar_->getMaxScore())));
}

void DRKGameplayScene::addHand() {
    constexpr Vec2 FINGERTIP(0.29f, 0.78f);
    Node* ring = spritehelper::newsprite("Gameplay/Tutorial/fingerRing.png")->get();
    Node* hand = spritehelper::newsprite("Gameplay/Tutorial/fingerGuide.png")->anchor(FINGERTIP)->get();
    hand_ = common::PressingHand::create(hand, ring, {.scale = 1.3f});
    handsWord_ = lettering::withShadow("Hold");
    nodehelper::set(handsWord_)->pos({-44, 34})->name("hold")->add(hand_);
    auto* hints = DRKGameplaySession::getInstance()->getView()->getLayer(viewlayer::PLAIN);
    nodehelper::set(hand_)->name("finger")->pos(VisibleRect::percent(0.7f, 0.7f))->cascadeCandO(true)->add(hints);
}

// A racer that skips over a crest is to let go for a few frames only, which nobody could follow.
void DRKGameplayScene::showHand(bool shown) {
    constexpr float DOUBT = 0.1f;  // seconds
    if (!hand_) return;
    // Drops a wait that is still running. A false followed within 0.1 seconds by a true therefore
    // leaves the finger down, and a second false starts the wait again.
    hand_->unschedule("letGo");
    if (shown) return moveHand(true);
    hand_->scheduleOnce("letGo", DOUBT, [this](float) { moveHand(false); });
}

// It lifts its finger while it fades.
void DRKGameplayScene::moveHand(bool shown) {
    constexpr float MOVE = 0.15f, COME = 0.1f, GO = 0.6f;  // seconds
    if (!hand_ || std::exchange(handPresses_, shown) == shown) return;
    handsWord_->setString(shown ? "Hold" : "Let go");
    shown ? hand_->press(MOVE) : hand_->lift(MOVE);
    hand_->fadeTo(shown ? 255 : 0, shown ? COME : GO);
}

void DRKGameplayScene::endRace(bool won) {
    moveHand(false);
    // A letGo that is still scheduled may fire after this; moveHand() then finds no hand and
    // returns.
    hand_ = nullptr;
    if (!won) return;
    constexpr int IN_FRONT_OF_RESULT = overlays::SCREEN_Z + 1;
    auto* confetti = common::confettiFountain(
        this,
        {.nextColor = [] { return engine::pickOne(CONFETTI_COLORS); }, .zOrder = IN_FRONT_OF_RESULT, .seconds = 1});
    confetti->setPosition(VisibleRect::getVisibleRect().origin + Vec2(VisibleRect::getVisibleRect().size.width / 2, 0));
}

void DRKGameplayScene::createProgressBar(Player* player, const Range<float>& track, float width) {
    auto* bar = autoreleased(new PlayerProgressBar(player, track, width));
    DRKGameplaySession::getInstance()->getView()->addChild(bar, 1);
    bar->initBar();
    // The count is taken before the new bar joins the list, so the first lies at the top and the
    // third 8 units lower.
    bar->setPosition(VisibleRect::leftTop() - Vec2(0, 4) * static_cast<float>(progressBars_.size()));
    progressBars_.pushBack(bar);
}

}  // namespace dreskel
