#include "lumotrine/model/KVTGameplayModel.h"

#include "common/model/Stored.h"
#include "engine/services/Ads.h"
#include "engine/services/Social.h"
#include "lumotrine/model/Display.h"
#include "lumotrine/model/Wire.h"
#include "lumotrine/model/WireBird.h"
#include "lumotrine/model/ball/Puff.h"
#include "lumotrine/model/ball/Skins.h"
#include "lumotrine/model/hoop/WireNet.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/Display.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/player/BirdSkeleton.h"

namespace lumotrine {

namespace {

constexpr const char* CURRENT_SKIN_KEY = "currentSkinIndexPersistenceKey";
constexpr const char* MAX_UNLOCKED_SKIN_KEY = "maxUnlockedSkinIndexPersistenceKey";

}  // namespace

void KVTGameplayModel::bootstrap() {
    engine::Ads::get().cache("bottom_banner");
    engine::Ads::get().cache("next_level");
    engine::Ads::get().show("bottom_banner");
    currentSkin_ = common::readStoredInt(CURRENT_SKIN_KEY, 0, SKIN_COUNT - 1);
    maxUnlockedSkin_ = std::max(currentSkin_, common::readStoredInt(MAX_UNLOCKED_SKIN_KEY, 0, SKIN_COUNT - 1));
    netPattern_ = NetPattern::read("definitions/net");
    GameplayModel::bootstrap();
}

void KVTGameplayModel::shutDown() {
    cancelGoalBanner();
    getPlayer()->setSkin(nullptr);
    GameplayModel::shutDown();
}

wires::PlayerBird* KVTGameplayModel::makePlayer() { return PlayerBird::create(); }

wires::Wire* KVTGameplayModel::makeWire() { return Wire::create(); }

wires::WireBird* KVTGameplayModel::makeWireBird() { return WireBird::create(); }

void KVTGameplayModel::registerOwnCollisionTypes(muvex::CollisionWorld& world) {
    WireNet::CollisionType = world.registerCollisionType();
    WireNet::CollisionFilter = world.popNextFilterCategory();
    Net::CollisionType = world.registerCollisionType();
    Net::CollisionFilter = world.popNextFilterCategory();
}

wires::BirdSkeleton* KVTGameplayModel::createGhostFigure() {
    wires::BirdSkeleton* figure = GameplayModel::createGhostFigure();
    muvex::nodehelper* shadow = muvex::spritehelper::newsprite(wires::settings().ghostPicture)->add(figure);
    shadow->color(0x000000)->opacity(0.2f)->zorder(-1)->center(figure)->addpos(engine::Vec2(figure->getContentSize()) /
                                                                               12);
    return figure;
}

// --- A run ---

void KVTGameplayModel::resetStream() {
    resetLevel();
    display().setEnergyLevel(1);
    setPace(1);  // also after a win
    gentleSeconds_ = 0;
    lesson_.reset();
    isCoached_ = false;
    announceLevel();

    const bool firstEver = getRecords().markPlayed(wires::LevelType::SunnySky);
    prepareRun(levelType_, !firstEver);
    const std::string words = muvex::stringhelper::get("ui", firstEver ? "level-unlocked" : "tap");
    awaitStart(firstEver ? wideSign(words, 0.7f) : wires::Bubbles::Sign{words});
}

void KVTGameplayModel::resetLevel() {
    const int index = display().levelIndex();
    tracker_ = {.level = Level::at(index)};
    engine::Social::get().logEvent("Loaded Level", {{"value", std::to_string(index)}});
    engine::Social::get().logEvent("Loaded Level " + std::to_string(index));
}

void KVTGameplayModel::announceLevel() {
    cancelGoalBanner();
    wires::display().showBanner("level", 1, "Level " + std::to_string(display().levelIndex() + 1));
    goalBanner_ = wires::display().showBanner("tutorial", 2, tracker_.level.getGoalText());
    display().showGoal(tracker_);
    display().setFingerVisible(display().levelIndex() == 0);
}

void KVTGameplayModel::onRunStarted() {
    if (!getChallengeManager()) lesson_ = Lesson::forLevel(display().levelIndex());  // a ghost couldn't wait
    hopsBefore_ = getPlayer()->getHopSequence();
    display().setFingerVisible(false);
    if (display().levelIndex() > 0 && tracker_.level.goal == Level::Goal::Dunks) cancelGoalBanner();  // the count tells
}

const Wire* KVTGameplayModel::getNextWire() const {
    const Wire* next = nullptr;
    for (const auto& any : getAllWires()) {
        const auto* wire = static_cast<const Wire*>(any.get());
        if (!wire->getHoop() || wire->getHoop()->isDunked()) continue;
        if (!next || wire->getSequence() < next->getSequence()) next = wire;
    }
    return next;
}

const Wire* KVTGameplayModel::getWireAbove(const Wire& wire) const {
    const Wire* above = nullptr;
    for (const auto& any : getAllWires()) {
        const auto* other = static_cast<const Wire*>(any.get());
        if (!other->getHoop() || other->getSequence() >= wire.getSequence()) continue;
        if (!above || other->getSequence() > above->getSequence()) above = other;
    }
    return above;
}

Roll KVTGameplayModel::foreseeRoll(const Wire& wire) const {
    const Wire* above = getWireAbove(wire);
    if (above && !above->getHoop()->isDunked()) return foreseeRoll(*above).through(above->getHoopPlace());
    Flight ball = Flight::of(*getPlayer());
    if (isWaitingInBubble()) ball.hop();
    while (ball.at.y > wire.getHoop()->getPositionY() + PlayerBird::RADIUS) ball.advance(1 / 60.0f);
    return {ball.at.x, ball.direction};
}

// Never two ropes without a bomb in a row, where a level has any: there would be nothing to do.
int KVTGameplayModel::drawBombs(const Wire& wire) const {
    const Wire* above = getWireAbove(wire);
    const bool isDue = tracker_.level.maxOwls > 1 && (!above || above->getBirds().empty());
    return std::max(tracker_.level.drawOwlCount(), isDue ? 1 : 0);
}

// As late as nobody sees it, since the ball's way depends on how it comes through the hoops above.
void KVTGameplayModel::seatBombs() {
    constexpr float MARGIN = 50;
    const float edge = getCurrentPoint().y - muvex::nodehelper::vs.height / 2 - MARGIN;
    for (const auto& any : getAllWires()) {
        auto* wire = static_cast<Wire*>(any.get());
        if (!wire->awaitsBombs()) continue;
        const bool inSight = wire->getLinks().front()->getPositionY() > edge;
        if (inSight || wire == getNextWire()) wire->seatBombs(drawBombs(*wire), foreseeRoll(*wire));
    }
}

void KVTGameplayModel::update(float dt) {
    GameplayModel::update(dt);
    if (!getWiresEnabled()) return;
    seatBombs();
    const Wire* next = getNextWire();
    if (!next || !isSteered()) return setPace(1);
    const RopeAhead rope(*next);
    if (lesson_) teach(rope);
    setPace(choosePace(rope, dt));
}

void KVTGameplayModel::teach(const RopeAhead& rope) {
    display().setFingerVisible(isWaitingInBubble() || isCoached_);
    isCoached_ = false;
    if (isWaitingInBubble()) {
        hopsBefore_ = getPlayer()->getHopSequence();
        return;
    }
    const Flight ball = Flight::of(*getPlayer());
    const bool hasWaited = getPlayer()->getHopSequence() == hopsBefore_;
    getPlayer()->setMayHop(hasWaited || rope.bears(ball) || !lesson_->keepsHopsLow());
    if (getLevelSession()->getEnergyLevel() <= 0) return;  // the run is as good as over
    const Lesson::Advice advice = lesson_->advise(ball, rope);
    isCoached_ = advice == Lesson::Advice::TapSoon;
    if (advice == Lesson::Advice::Tap) holdUntilTap({.text = muvex::stringhelper::get("ui", "tap"), .overhead = true});
    if (advice == Lesson::Advice::TurnAtThePole) {
        holdUntilTap({muvex::stringhelper::get("ui", "hint3"), {170, 44}, {0.05f, 0.1f, 0.9f, 0.8f}, 160, true});
    }
}

// Nobody is to lose by a bomb that has only just come into sight: time goes so slowly that it can be seen for a second.
float KVTGameplayModel::choosePace(const RopeAhead& rope, float dt) {
    constexpr float TO_SEE_A_BOMB = 1.2f;  // seconds
    const RopeAhead::Meeting next = rope.meet(Flight::of(*getPlayer()), TO_SEE_A_BOMB);
    const float seen = next.bomb ? next.bomb->getSecondsInSight() : 0;  // 0: it is still below the screen
    const float needed = seen > 0 ? TO_SEE_A_BOMB - seen : 0;
    // In steps that suit the screen's frames: others would jerk.
    const float pace = next.seconds >= needed ? 1 : next.seconds >= needed / 2 ? 0.5f : SLOW;
    if (pace < 1) next.bomb->swell();

    gentleSeconds_ = getPlayer()->getHopSequence() == hopsBefore_ ? std::max(0.0f, gentleSeconds_ - dt) : 0;
    if (isCoached_) return SLOW / 2;
    return gentleSeconds_ > 0 ? SLOW : pace;
}

void KVTGameplayModel::startGently() {
    gentleSeconds_ = 1;
    hopsBefore_ = getPlayer()->getHopSequence();
    for (const auto& wire : getAllWires()) {
        for (const auto& bomb : wire->getBirds()) static_cast<WireBird*>(bomb.get())->forgetSight();
    }
}

void KVTGameplayModel::setPace(float pace) {
    if (std::exchange(pace_, pace) == pace) return;
    wires::physicsWorld().getCollisionWorldTimeStepSupplier()->setStepTimeScale(pace);
}

void KVTGameplayModel::cancelGoalBanner() {
    if (const auto banner = std::exchange(goalBanner_, nullptr)) banner->cancel();
}

void KVTGameplayModel::steerPlayer(const engine::Vec2& normal) {
    if (!getPlayer()->takeDropping()) GameplayModel::steerPlayer(normal);
}

void KVTGameplayModel::onSteered(float stepSeconds) {
    if (tracker_.dunks == 0) return;
    const float energy = getLevelSession()->decrementEnergyLevel(stepSeconds / tracker_.level.energyDrainSeconds);
    display().setEnergyLevel(energy);
    getPlayer()->setEnergyDepleted(energy <= 0);
}

void KVTGameplayModel::onDunk(WireNet* hoop) {
    if (!getWiresEnabled()) return;  // behind a screen the ball plays on, for nothing

    PlayerBird* ball = getPlayer();
    ball->onDunk();
    if (ball->getSkinEffect() == PlayerSkin::EffectScale::HIGH) {
        hoop->burn();
        ++tracker_.hoopsBurned;
        display().flash();
    }
    heatBall(ball->getPerfectComboStreak());

    const int points = ComboStreak::pointsFor(ball->getPerfectComboStreak());
    ++tracker_.dunks;
    tracker_.score += points;
    wires::display().incrementScore(points);
    getLevelSession()->setEnergyLevel(1);
    ball->setEnergyDepleted(false);
    display().showProgress(tracker_, ball->getPosition(), ball->getSkinEffect() == PlayerSkin::EffectScale::HIGH);
    display().addAffirmationLabel(points, ball->getPosition());
    showPuff({.effect = common::EffectDefinition::Name::Cloud, .width = 200, .opacity = 0.5f, .seconds = 1},
             ball->getPosition());

    if (!tracker_.isComplete()) return;
    display().flash();
    ball->beTheStar();
    display().showLevelComplete();
    display().setFingerVisible(false);
}

// A broken streak cools it by one step only.
void KVTGameplayModel::heatBall(int streak) {
    using enum PlayerSkin::EffectScale;
    const bool warm = streak == 1 || getPlayer()->getSkinEffect() == HIGH;
    getPlayer()->setSkinEffect(streak >= 2 ? HIGH : warm ? MEDIUM : LOW);
}

void KVTGameplayModel::onGameOver(int score) {
    GameplayModel::onGameOver(score);
    setPace(1);
    cancelGoalBanner();
    display().setFingerVisible(false);
    getPlayer()->crash();
}

// --- Skins ---

PlayerSkin* KVTGameplayModel::createPlayerSkin(int index) const { return createSkin(index < 0 ? currentSkin_ : index); }

void KVTGameplayModel::setCurrentSkin(int index) {
    currentSkin_ = index;
    maxUnlockedSkin_ = std::max(maxUnlockedSkin_, index);
    common::storeInt(MAX_UNLOCKED_SKIN_KEY, maxUnlockedSkin_);
    common::storeInt(CURRENT_SKIN_KEY, index);
}

void KVTGameplayModel::tryUnlockSkin(int index) {
    const std::string key = "ssskinunlocked" + std::to_string(index);
    if (common::readStoredFlag(key)) return;
    common::storeFlag(key, true);
    setCurrentSkin(index);
    showNewSkinNotification(createPlayerSkin(index));
}

void KVTGameplayModel::showNewSkinNotification(const PlayerSkin* skin) {
    display().showSkinBanner(skin->getSpritePath());
}

}  // namespace lumotrine
