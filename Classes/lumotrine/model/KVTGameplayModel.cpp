/*
 * Holds the rules of the game of hoops. A reset reads the level from the controller and starts a
 * fresh tracker; steering then drains the energy, and each dunk refills it, scores and heats the
 * ball, until the tracker finds the goal reached. What the player sees is asked for through the
 * two displays. The chosen skin and the highest one unlocked are kept in storage.
 */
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
    // The skin in use counts as unlocked: with 2 stored as current and 1 as highest, the highest
    // becomes 2.
    maxUnlockedSkin_ = std::max(currentSkin_, common::readStoredInt(MAX_UNLOCKED_SKIN_KEY, 0, SKIN_COUNT - 1));
    // Read before the base class starts up, so that whatever it makes through the overrides below
    // finds the pattern there.
    netPattern_ = NetPattern::read("definitions/net");
    GameplayModel::bootstrap();
}

void KVTGameplayModel::shutDown() {
    cancelBanners();
    // The skin is taken off before the base class shuts down, while the player can still be
    // reached.
    getPlayer()->setSkin(nullptr);
    GameplayModel::shutDown();
}

wires::PlayerBird* KVTGameplayModel::makePlayer() { return PlayerBird::create(); }

wires::Wire* KVTGameplayModel::makeWire() { return Wire::create(); }

wires::WireBird* KVTGameplayModel::makeWireBird() { return WireBird::create(); }

void KVTGameplayModel::registerOwnCollisionTypes(muvex::CollisionWorld& world) {
    // These are static, so they hold the values of the world registered last, and must be set
    // before nets are made for it.
    WireNet::CollisionType = world.registerCollisionType();
    WireNet::CollisionFilter = world.popNextFilterCategory();
    Net::CollisionType = world.registerCollisionType();
    Net::CollisionFilter = world.popNextFilterCategory();
}

wires::BirdSkeleton* KVTGameplayModel::createGhostFigure() {
    wires::BirdSkeleton* figure = GameplayModel::createGhostFigure();
    // The shadow is the ghost's own picture in black, one layer behind it and shifted by a twelfth
    // of its size: 4 units for a figure 48 wide.
    muvex::nodehelper* shadow = muvex::spritehelper::newsprite(wires::running::settings().ghostPicture)->add(figure);
    shadow->color(0x000000)->opacity(0.2f)->zorder(-1)->center(figure)->addpos(engine::Vec2(figure->getContentSize()) /
                                                                               12);
    return figure;
}

// --- A run ---

void KVTGameplayModel::resetStream() {
    // Comes first, because announceLevel shows the goal of the level that is loaded here.
    resetLevel();
    display().setEnergyLevel(1);
    setSlowMo(false);
    announceLevel();

    // Marked under SunnySky whichever world is played, so the first run is the first of the whole
    // game and not of each world.
    const bool firstEver = getRecords().markPlayed(wires::LevelType::SunnySky);
    prepareRun(levelType_, !firstEver);
    const std::string words = muvex::stringhelper::get("ui", firstEver ? "level-unlocked" : "tap");
    awaitStart(firstEver ? wideSign(words, 0.7f) : wires::Bubbles::Sign{words});
}

void KVTGameplayModel::resetLevel() {
    const int index = display().levelIndex();
    // Replaces the whole tracker, so the dunks, points and burned hoops of the last run are gone
    // too.
    tracker_ = {.level = Level::at(index)};
    engine::Social::get().logEvent("Loaded Level", {{"value", std::to_string(index)}});
    engine::Social::get().logEvent("Loaded Level " + std::to_string(index));
}

void KVTGameplayModel::announceLevel() {
    cancelBanners();
    // The index counts from 0 and the banner from 1: index 0 reads "Level 1".
    levelBanner_ = wires::display().showBanner("level", 1, "Level " + std::to_string(display().levelIndex() + 1));
    goalBanner_ = wires::display().showBanner("tutorial", 2, tracker_.level.getGoalText());
    display().setFingerVisible(display().levelIndex() == 0);
}

// The goal goes first, or it would take the level's place.
void KVTGameplayModel::cancelBanners() {
    for (auto* banner : {&goalBanner_, &levelBanner_}) {
        // Emptying the field first makes repeated calls harmless, and they do happen: at a game
        // over and again when the next level is announced.
        if (const auto shown = std::exchange(*banner, nullptr)) shown->cancel();
    }
}

void KVTGameplayModel::steerPlayer(const engine::Vec2& normal) {
    // When takeDropping answers true, the usual steering is left out for this step.
    if (!getPlayer()->takeDropping()) GameplayModel::steerPlayer(normal);
}

void KVTGameplayModel::onSteered(float stepSeconds) {
    // The energy waits for the first dunk, so the player may take time over the first hoop.
    if (tracker_.dunks == 0) return;
    // The share of a full bar used up in this step. If it drains in 5 seconds, a step of 0.02
    // takes 0.004, and 250 such steps empty it.
    const float energy = getLevelSession()->decrementEnergyLevel(stepSeconds / tracker_.level.energyDrainSeconds);
    display().setEnergyLevel(energy);
    getPlayer()->setEnergyDepleted(energy <= 0);
}

void KVTGameplayModel::onDunk(WireNet* hoop) {
    if (!getWiresEnabled()) return;  // behind a screen the ball plays on, for nothing

    PlayerBird* ball = getPlayer();
    ball->onDunk();
    // Tested before heatBall changes the effect: the dunk that first makes the ball HIGH there
    // burns no hoop, but the next one does if it is still HIGH.
    if (ball->getSkinEffect() == PlayerSkin::EffectScale::HIGH) {
        hoop->burn();
        ++tracker_.hoopsBurned;
        display().flash();
    }
    heatBall(ball->getPerfectComboStreak());

    // Read after the ball's own onDunk, so this dunk is paid by the streak as it stands
    // afterwards.
    const int points = ComboStreak::pointsFor(ball->getPerfectComboStreak());
    ++tracker_.dunks;
    tracker_.score += points;
    wires::display().incrementScore(points);
    getLevelSession()->setEnergyLevel(1);
    // Goes with the refilled bar: a dunk also rescues a ball whose energy had just run out.
    ball->setEnergyDepleted(false);
    display().addAffirmationLabel(points, ball->getPosition());
    showPuff({.effect = common::EffectDefinition::Name::Cloud, .width = 200, .opacity = 0.5f, .seconds = 1},
             ball->getPosition());

    // Checked last, since completing the level makes the controller stop play and keep the score,
    // which must include these points.
    if (!tracker_.isComplete()) return;
    ball->beTheStar();
    display().showLevelComplete();
    display().setFingerVisible(false);
}

// A broken streak cools it by one step only.
void KVTGameplayModel::heatBall(int streak) {
    using enum PlayerSkin::EffectScale;
    // Looks at the present effect before it is replaced. From LOW, streaks of 1, 2, 0, 0 give
    // MEDIUM, HIGH, MEDIUM, LOW.
    const bool warm = streak == 1 || getPlayer()->getSkinEffect() == HIGH;
    getPlayer()->setSkinEffect(streak >= 2 ? HIGH : warm ? MEDIUM : LOW);
}

void KVTGameplayModel::onGameOver(int score) {
    GameplayModel::onGameOver(score);
    cancelBanners();
    getPlayer()->crash();
}

void KVTGameplayModel::abandonRun() {
    GameplayModel::abandonRun();
    if (!getPlayer()->isVisible()) getPlayer()->getSkin()->hideEffect();
    display().endPraise();
}

void KVTGameplayModel::setSlowMo(bool on) {
    // Scales the time step of the physics world: in slow motion a step of 0.02 seconds counts as
    // 0.005.
    wires::running::physicsWorld().getCollisionWorldTimeStepSupplier()->setStepTimeScale(on ? 0.25f : 1);
}

// --- Skins ---

PlayerSkin* KVTGameplayModel::createPlayerSkin(int index) const { return createSkin(index < 0 ? currentSkin_ : index); }

void KVTGameplayModel::setCurrentSkin(int index) {
    currentSkin_ = index;
    // The highest never falls: going back to skin 0 after unlocking 2 leaves it at 2.
    maxUnlockedSkin_ = std::max(maxUnlockedSkin_, index);
    common::storeInt(MAX_UNLOCKED_SKIN_KEY, maxUnlockedSkin_);
    common::storeInt(CURRENT_SKIN_KEY, index);
}

void KVTGameplayModel::tryUnlockSkin(int index) {
    const std::string key = "ssskinunlocked" + std::to_string(index);
    // Each skin is handed out once. Reaching its level again does not replace the one chosen
    // since.
    if (common::readStoredFlag(key)) return;
    common::storeFlag(key, true);
    setCurrentSkin(index);
    showNewSkinNotification(createPlayerSkin(index));
}

void KVTGameplayModel::showNewSkinNotification(const PlayerSkin* skin) {
    display().showSkinBanner(skin->getSpritePath());
}

}  // namespace lumotrine
