/*
 * Takes the game from menu to race to result. startRace builds the scene and lets the loop run,
 * gravity rod events count the laps, and endRace sends the event that comes back as showGameOver.
 * All pausing goes through setGamePaused, and overlayKind_ lets one overlay at a time hold up the
 * race. Opening a session destroys the controller of the one before, so the work that follows sits
 * in static functions that fetch session, scene and controller anew.
 */
#include "dreskel/controller/DRKGameplayController.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "dreskel/DRKGameplayBootstrap.h"
#include "dreskel/controller/DRKAppSession.h"
#include "dreskel/model/camera/CameraMonitorAction.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "dreskel/model/career/Career.h"
#include "dreskel/model/gravity/GravityRod.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "dreskel/view/screens/GameOverGameplayLayer.h"
#include "dreskel/view/screens/MenuGameplayLayer.h"
#include "dreskel/view/screens/Overlays.h"
#include "dreskel/view/screens/SettingsLayer.h"
#include "dreskel/view/screens/StageSelectLayer.h"
#include "dreskel/view/screens/TransitionLayer.h"
#include "dreskel/view/screens/animals/GameplayCharacterSelectLayer.h"
#include "dreskel/view/screens/levels/LevelSelectionLayer.h"
#include "engine/app/Director.h"
#include "engine/base/LogOnce.h"
#include "engine/render/TextureCache.h"
#include "muvex/controller/input/ScrollingInputHandler.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/layerhelper.h"

namespace dreskel {

using namespace muvex;
using engine::Director;

namespace {

constexpr float ROLL_ON_TIME = 1;  // seconds from the line to the result
constexpr float FADE_TIME = 0.5f;  // from one stage to the next
// Marks the delayed resume that showPause leaves on the scene, so that setGamePaused can find and
// cancel it.
constexpr int RESUME_TAG = 1;

// These helpers ask for the session at every call. A result kept across openSessionIn would point
// into the session that has ended.
DRKGameplaySession* session() { return DRKGameplaySession::getInstance(); }
DRKGameplayScene* scene() { return session()->getScene(); }
EntityManager* field() { return session()->getLevel()->getEntityManager(); }

}  // namespace

Flow* flow() { return DRKGameplayController::current(); }

DRKGameplayController* DRKGameplayController::current() { return session()->getController(); }

DRKGameplayController* DRKGameplayController::openSessionIn(engine::Scene* stage) {
    stage->addChild(DRKGameplayBootstrap::createSession()->getScene());
    // Sent once the new scene is on the stage: the app session answers by moving the star counter
    // into it.
    EventDispatcher::dispatchEvent(DRKAppSession::EVENT_SCENE_CHANGED, stage);
    return current();
}

// The listener from bootstrap captures this, so it must not outlive the controller.
DRKGameplayController::~DRKGameplayController() { EventDispatcher::deleteListeners(this); }

void DRKGameplayController::bootstrap() {
    addInputHandler(autoreleased(new ScrollingInputHandler));
    EventDispatcher::registerListener(GravityRod::EVENT_GRAVITYPLANE_CHANGED, this, [this](Event* event) {
        if (const auto* turns = muvex::senderOf<GravityRodPlayerData>(event)) countLap(*turns);
    });
}

// --- The race ---

void DRKGameplayController::setGamePaused(bool paused) {
    // Any newer decision about the pause cancels a resume that is still waiting. Otherwise a pause
    // set within 0.3 seconds after the settings panel rolled out would be undone by it.
    scene()->stopActionByTag(RESUME_TAG);
    paused_ = paused;
    session()->getLoop()->setRunning(!paused);
}

// False tells the caller that the press was not taken, so it can go elsewhere.
bool DRKGameplayController::pressFinger(int finger) {
    if (paused_ || phase_ == Phase::Over) return false;
    session()->getLevel()->getReins()->press(finger);
    return true;
}

void DRKGameplayController::liftFinger(int finger) {
    // Unlike a press, a lift also counts during a pause: a finger raised then would otherwise
    // still hold the reins when the race goes on.
    if (phase_ == Phase::Racing) session()->getLevel()->getReins()->letGo(finger);
}

// Runs for every racer's turn. Each racer stores its own lap, but the display and the lap count
// follow the player alone.
void DRKGameplayController::countLap(const GravityRodPlayerData& turns) {
    turns.player->setCurrentLapNumber(turns.getLap());
    if (turns.player.get() == field()->getPlayer()) {
        scene()->setCurrentLapNumber(turns.getLap());
        // A lap counts the first time it is reached. With lapsCounted_ at 2, a turn that gives lap
        // 3 begins it; falling back to 2 and coming to 3 again changes nothing.
        if (phase_ == Phase::Racing && turns.getLap() > lapsCounted_) beginLap();
    }
    // Checked after any racer's turn, not just the player's. endRace sets the phase to Over, so it
    // can't run twice.
    if (phase_ == Phase::Racing && session()->getLevel()->isRaceOver()) endRace();
}

void DRKGameplayController::beginLap() {
    ++lapsCounted_;
    career::countLap();
    // Crossing the line for the last time also raises the lap, and then there is no further round
    // to put stars out for.
    if (!session()->getLevel()->isPlayerHome()) session()->getLevel()->getStars()->bringBack();
}

void DRKGameplayController::endRace() {
    // Taken now, because the standing may still change before the result is shown a second later.
    result_ = session()->getLevel()->getStanding();
    // A race that ends without the player at home still shows a result, but leaves no place or
    // time in the career.
    if (session()->getLevel()->isPlayerHome()) career::countResult(result_.place, raceTime_);
    phase_ = Phase::Over;
    scene()->endRace(result_.place == 1);
    // Goes by way of the event, so the app session finds the controller that is current when the
    // delay is over.
    common::callLater(scene(), ROLL_ON_TIME, [] { EventDispatcher::dispatchEvent(DRKAppSession::EVENT_GAME_OVER); });
}

// --- Overlays ---

void DRKGameplayController::showMenu() {
    setGamePaused(true);
    setCurrentOverlayLayer(MenuGameplayLayer::create());
    scene()->addChild(currentOverlayLayer_, overlays::SCREEN_Z);
}

void DRKGameplayController::showGameOver() {
    if (!holdUp(Overlay::GameOver)) return;
    // After the line the stored result counts; if opened in mid-race, the standing of this moment
    // is shown.
    const auto& standing = phase_ == Phase::Over ? result_ : session()->getLevel()->getStanding();
    scene()->addChild(GameOverGameplayLayer::create(standing), overlays::SCREEN_Z);
}

void DRKGameplayController::showLevelSelection() {
    if (holdUp(Overlay::LevelSelection)) scene()->addChild(LevelSelectionLayer::create(), overlays::SCREEN_Z);
}

void DRKGameplayController::showStageSelectLayer() {
    overlays::rollIn(StageSelectLayer::create(), scene(), {.side = {0, -1}});
}

void DRKGameplayController::showCharacterSelection() {
    setGamePaused(true);
    auto* animals = GameplayCharacterSelectLayer::create();
    animals->setReturnCallback([animals] {
        // Closing the panel without a choice keeps the animal chosen before.
        if (animals->getChosen() != animals->NONE) career::chooseAnimal(animals->getChosen());
    });
    overlays::rollIn(animals, scene(), {.side = {0, 1}, .share = 240.0f / 260, .draggable = false});
}

void DRKGameplayController::showPause() {
    using enum SettingsLayer::ButtonType;
    // Once the race is over, the result is on its way and a pause panel would get between.
    if (phase_ == Phase::Over) return;
    setGamePaused(true);
    auto* panel = SettingsLayer::create({Restart, Home, Sound, Help});
    overlays::rollIn(panel, scene(), {.side = {1, 0}, .shrinks = false});
    panel->showWayOn();
    layerhelper::set(panel)->addrolloutlistener([] {
        const auto goOn = [] {
            // Looked up again after the delay. If the result or the level list has opened
            // meanwhile, it holds the pause and this resume must not break it.
            if (current()->overlayKind_ == Overlay::None) current()->setGamePaused(false);
        };
        actionhelper::newaction()->sequence()->delay(0.3f)->func(goOn)->end()->tag(RESUME_TAG)->run(scene());
    });
}

void DRKGameplayController::showSettings() {
    using enum SettingsLayer::ButtonType;
    setGamePaused(true);
    overlays::rollIn(SettingsLayer::create({Sound, Credits}), scene(),
                     {.side = {1, 0}, .share = 0.7f, .shrinks = false});
}

// Claims the pause for one overlay. When another already has it, false tells the caller to add
// nothing.
bool DRKGameplayController::holdUp(Overlay overlay) {
    if (overlayKind_ != Overlay::None) return false;
    overlayKind_ = overlay;
    setGamePaused(true);
    return true;
}

void DRKGameplayController::hide(Overlay overlay) {
    if (overlayKind_ != overlay) return;
    overlayKind_ = Overlay::None;
    setGamePaused(false);
}

void DRKGameplayController::resetCurrentOverlayLayer() {
    if (currentOverlayLayer_) currentOverlayLayer_->removeFromParent();
    currentOverlayLayer_.reset();
}

// --- From one session to the next: none of what runs later may touch this controller ---

void DRKGameplayController::showTransitionToMenu() {
    wipe([] { freshSession()->showMenu(); });
}

void DRKGameplayController::showTransitionToGameplay() { wipe(startRace); }

void DRKGameplayController::wipe(std::function<void()> behindThePanels) {
    engine::Scene* stage = Director::get().getRunningScene();
    if (stage->getChildByName(TransitionLayer::NAME)) return;  // a second finger was already down on a button
    setGamePaused(true);
    // Added to the engine's stage and not to the session's scene, so the panels stay while the
    // session behind them is replaced.
    stage->addChild(TransitionLayer::create(std::move(behindThePanels)), overlays::WIPE_Z);
}

// A scene that has been built belongs to a race already run or begun, so it calls for a new
// session. One that still shows the sky alone is used as it is, which lets the first race start
// from the menu's own session.
DRKGameplayController* DRKGameplayController::freshSession() {
    return scene()->isBuilt() ? openSessionIn(Director::get().getRunningScene()) : current();
}

// Static, because freshSession may destroy the controller that asked for the race. From there on
// it works with the one that was returned.
void DRKGameplayController::startRace() {
    DRKGameplayController* controller = freshSession();
    controller->resetCurrentOverlayLayer();
    overlays::removePanels(scene());  // a second finger may have opened one
    // Without a built scene the phase stays None, and the player is back at the menu.
    if (!scene()->build()) return controller->showMenu();
    controller->phase_ = Phase::Racing;
    controller->setGamePaused(false);
    // The time comes from the loop's own steps, so it stands still while setGamePaused has the
    // loop stopped.
    session()->getLoop()->addUpdatable(controller, [controller](float dt) { controller->raceTime_ += dt; });
    career::countRace();
}

void DRKGameplayController::restartAtMenu() {
    restart([] { current()->showMenu(); });
}

void DRKGameplayController::restartRace() { restart(startRace); }

// Changes stages by way of a black scene, and does the heavy work there: the textures are purged
// and the next session is built before the fade begins.
void DRKGameplayController::restart(std::function<void()> open) {
    auto* night = engine::Scene::create();
    night->addChild(engine::ColorLayer::create({0, 0, 0, 255}));
    // Put off to a later step, because openSessionIn destroys the controller whose restartRace or
    // restartAtMenu is still running here.
    night->scheduleOnce("clearsession", 0, [open = std::move(open)](float) {
        engine::TextureCache::get().purge();
        auto* stage = engine::Scene::create();
        openSessionIn(stage);
        // The night is still the running scene at this point. startRace copes because the session
        // just opened is not built yet, so freshSession returns it and opens none in the night.
        open();
        common::answerAfter(stage, FADE_TIME / 2);  // the first half of the fade belongs to the night
        Director::get().replaceScene(stage, FADE_TIME);
    });
    Director::get().replaceScene(night);
}

// --- Racers ---

void DRKGameplayController::setPlayerPhysicsParameters(const std::string& file) {
    const auto entries = PlayerPhysics::read(file);
    // The player keeps the physics it has when the file yields no entry.
    if (entries.empty()) return engine::logErrorOnce(file, "%s: no playerPhysics", file.c_str());
    if (Player* player = field()->getPlayer()) player->setPhysics(entries.front());
}

void DRKGameplayController::setPlayerPhysicsParameters(parser::ParsableEntity* entity, Player* player) {
    player->setPhysics(PlayerPhysics::from(*entity, entity->name));
}

void DRKGameplayController::setPlayerByColor(const std::string& name) {
    Player* player = field()->getPlayerByColor(name);
    // An unknown colour leaves the player, camera and lap display untouched.
    if (!player) return;
    field()->setPlayer(player, false);
    // On a straight no turn would finish what one step of the camera begins.
    const float gravity = player->getBody()->GetGravityScale();
    // Positive gravity eases the camera to 0 degrees and negative gravity to 180. With none, the
    // racer's own rotation is undone: a racer turned by 30 gives -30.
    session()->getCamera()->easeRotationTo(gravity == 0 ? -player->getRotation() : gravity > 0 ? 0 : 180);
    // The display still shows the lap of the former player, and would until this one's next turn.
    scene()->setCurrentLapNumber(player->getCurrentLapNumber());
    CameraMonitorAction::follow(player);
}

}  // namespace dreskel
