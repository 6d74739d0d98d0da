/*
 * Turns what the model reports into pictures, and taps and the back key into calls on the model.
 * While createWorld runs, the model announces its cars, road and coins here, and each gets an
 * entry in a map. From then on each car's update, run by the model's loop, moves its sprite; the
 * player's also moves the camera, the hint and the clock of a finished race. That clock is in
 * result_: finishRace sets it, goOn and followPlayer end a lost run by it, and endRun and
 * startCountdown clear it.
 */
#include "sklenta/controller/Controller.h"

#include "common/view/effects/Confetti.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/app/Director.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "sklenta/view/Bursts.h"
#include "sklenta/view/Masks.h"
#include "sklenta/view/RoadMarks.h"
#include "sklenta/view/screens/GameOverLayer.h"
#include "sklenta/view/screens/StartMessage.h"

namespace sklenta::controller {

using namespace engine;
using muvex::actionhelper;
using muvex::colorhelper;

namespace {

// Gives null both for a thing that was never added and for one whose picture hasn't been made yet.
// Looking up with find leaves the map as it is, where [] would add an entry.
template <class Thing, class Picture>
Picture* pictureOf(const std::map<const Thing*, RefPtr<Picture>>& pictures, const Thing* thing) {
    const auto found = pictures.find(thing);
    return found == pictures.end() ? nullptr : found->second.get();
}

}  // namespace

void Controller::init(model::Model* model, view::MainLayer* layer) {
    model_ = model;
    layer_ = layer;
    addB2DebugDrawToView();
    // The model calls back into this object while it builds, so model_ and layer_ must be set by
    // now.
    model_->createWorld();
    layer_->showMenu();
    layer_->refreshBackground(false);

    common::hearTouches(layer_, [this] { goOn(); });
    // The comma makes the answer true even when setGamePaused returns early because the game is
    // paused already.
    muvex::backkey::pauses(layer_, [this] { return setGamePaused(true), true; });
    view::StartMessage::show(layer_->getUiNode());
}

void Controller::addB2DebugDrawToView() {
    Node* shapes = model_->getCollisionWorld()->createDebugDrawNode();
    if (!shapes) return;
    layer_->getRoadNode()->addChild(shapes, 100);
    shapes->setCameraMask(view::FLAT_WORLD);
}

void Controller::setGamePaused(bool paused) {
    constexpr float RESUME_SECONDS = 0.5f;
    // Paused with no resume pending means that the pause or game over screen is up, so a second
    // one isn't stacked on it. During the half second before play resumes, the model is still
    // paused but the count isn't 0; pausing then cancels the resume and shows the screen again.
    if (paused && model_->isGamePaused() && resuming_.count() == 0) return;
    resuming_.cancelAll();
    model_->setGamePaused(paused);
    if (!paused) return;
    view::StartMessage::hide();
    model::Tour& tour = model_->getTour();
    const auto resumeSoon = [this, &tour] {
        // The world is made anew only if beginChosen says so; otherwise the same race goes on
        // where it stopped.
        if (tour.beginChosen()) model_->createWorld();
        resuming_.schedule(
            nullptr, [this] { setGamePaused(false); }, RESUME_SECONDS);
    };
    tour.choose(tour.getRace());
    layer_->showPause({.chosen = [&tour] { return tour.getChoice(); },
                       .last = tour.getLastRace(),
                       .undo = [this] { undoLevel(); },
                       .advance = [this] { advanceLevel(); }},
                      resumeSoon);
}

void Controller::advanceLevel() {
    model_->advanceLevel();
    layer_->refreshBackground(true);
}

void Controller::undoLevel() {
    model_->undoLevel();
    layer_->refreshBackground(true);
}

// Whoever is first is cheered, so that a lost race shows who has won it.
void Controller::finishRace(model::Character* car, bool first) {
    const bool isPlayer = car == model_->getPlayer();
    // Only the player's finish starts the clock. A van that comes first is cheered, but the race
    // stays open until the player is over the line.
    if (isPlayer) result_ = {first};
    if (!first) return layer_->burst(view::COUGH, car->getPosition() + car->getHeading() * 16);
    getControllerCharacter(car)->hop();
    for (const Vec2& post : view::finishPosts(car->getActiveLevel())) layer_->burst(view::CHEER, post);
    if (!isPlayer) return;
    common::throwConfetti(layer_->getUiNode());
    layer_->getUiNode()->setCameraMask(view::INTERFACE);
}

void Controller::goOn() {
    constexpr float EARLIEST = 1;
    // A tap counts only after a lost race, and not in its first second. After a win it does
    // nothing here.
    if (result_ && !result_->won && result_->age > EARLIEST) endRun();
}

void Controller::endRun() {
    // Cleared first, so that neither a tap nor the next frame can add a second game over layer.
    // The model is then paused directly, as this class's setGamePaused would bring up the pause
    // screen.
    result_.reset();
    model_->setGamePaused(true);
    Director::get().getRunningScene()->addChild(createGameOverLayer(), 2);
}

Node* Controller::createGameOverLayer() {
    model::Tour& tour = model_->getTour();
    const auto startAgain = [this, &tour] {
        tour.tryAgain();
        model_->createWorld();
        model_->setGamePaused(false);
    };
    return view::GameOverLayer::create({tour.getScore(), tour.getBest(), tour.isRecord()}, startAgain);
}

void Controller::setCameraCenter(const Vec2& target) {
    // Each call covers 95% of what is left, whatever the frame's length: from 100 away, 5 remain
    // after one call and 0.25 after two.
    cameraCenter_ = cameraCenter_.lerp(target, 0.95f);
    layer_->lookAt(cameraCenter_);
}

void Controller::addCharacterToView(model::Character* car) {
    const bool isPlayer = car == model_->getPlayer();
    // The map entry must exist before follow runs, because tilting and followPlayer look the
    // sprite up there. The car needs its body by now too.
    view::CarSprite* sprite = cars_[car] = layer_->createCharacterSprite(isPlayer);
    const auto follow = [this, car, sprite, isPlayer](float dt) {
        sprite->sync3d(car->getBody());
        if (car->isWaiting() && !model_->isGamePaused()) sprite->tremble();
        setCharacterTilted(car, car->getTiltDirection(), -15, 0.3f, false);
        // The colour is set anew in every frame, since the car may have reached a stretch of road
        // with another one.
        if (braking_.contains(car)) sprite->setStreakColor(markColor(car));
        if (isPlayer) followPlayer(dt);
    };
    // Puts the camera on the car at once, so that it doesn't glide over from where the last race
    // left it.
    if (isPlayer) cameraCenter_ = model::SCALE.fromMeters(car->getBody()->GetPosition());
    follow(0);
    model_->getLoop()->addUpdatable(sprite, follow, [sprite] { return sprite->getParent() != nullptr; });
}

void Controller::followPlayer(float dt) {
    constexpr float LOSER_DRIVES_ON = 5;  // seconds, past all that is written there
    const model::Character* player = model_->getPlayer();
    setCameraCenter(getControllerCharacter(player)->getPosition());
    showHint(model_->isGamePaused() ? model::Hint::None : player->getLevelSupervisor()->getHint());
    // The clock stands still during a pause, so a lost race doesn't end behind the pause screen.
    if (!result_ || model_->isGamePaused()) return;
    result_->age += dt;
    if (!result_->won && result_->age > LOSER_DRIVES_ON) endRun();
}

void Controller::showHint(model::Hint hint) {
    // Asked in every frame, but the layer is touched only when the hint changes. Going from one
    // hint to another keeps the node and just switches its state.
    if (std::exchange(hint_, hint) == hint) return;
    if (hint == model::Hint::None) return void(layer_->destroyHint());
    if (!layer_->hasHint()) layer_->createHint();
    layer_->setHintActive(hint == model::Hint::Hold);
}

view::CarSprite* Controller::getControllerCharacter(const model::Character* car) const { return pictureOf(cars_, car); }
Node* Controller::getControllerPolygon(const model::Polygon* polygon) const { return pictureOf(polygons_, polygon); }
Node* Controller::getControllerCollectible(const model::Collectible* coin) const { return pictureOf(coins_, coin); }

void Controller::setCharacterTilted(const model::Character* car, int direction, float angle, float seconds,
                                    bool force) {
    getControllerCharacter(car)->setTilted(direction, angle, seconds, force);
}

void Controller::fadeOutCharacter(model::Character* car) { getControllerCharacter(car)->fadeOut(); }

void Controller::removeCharacterFromView(model::Character* car) {
    // The skid mark is stopped while the sprite is still in the layer.
    setBreaking(car, false);
    if (const auto gone = cars_.extract(car)) layer_->removeCharacterSprite(gone.mapped());
}

void Controller::setBreaking(model::Character* car, bool braking) {
    // An earlier mark is ended first, so braking twice in a row replaces it and leaves no streak
    // without a handle.
    if (const auto earlier = braking_.extract(car)) earlier.mapped()->cancel();
    if (braking) braking_[car] = startStreak(car);
}

muvex::Cancellable* Controller::startStreak(const model::Character* car) {
    const RefPtr<view::CarSprite> sprite = getControllerCharacter(car);
    layer_->startStreak(sprite, markColor(car));
    // The handle holds its own reference to the sprite, so it can still be cancelled when the car
    // has left cars_.
    return muvex::Cancellable::create([layer = layer_, sprite] { layer->stopStreak(sprite); });
}

ColorRgb Controller::markColor(const model::Character* car) {
    return colorhelper::from(car->getActiveLevel()->getForegroundColor())->deltargb(-20)->get3B();
}

void Controller::driveOff(model::Character* car) {
    layer_->burst(view::DUST, car->getPosition() - car->getHeading() * 24);
}

void Controller::cutBend(const Vec2& mark) { layer_->burst(view::BRAVO, mark); }

void Controller::bump(const Vec2& at) {
    constexpr int PAUSE_TAG = 1;
    constexpr float PAUSE_SECONDS = 0.5f;
    // The tagged delay is used as a timer: while it runs, further bumps show nothing, which leaves
    // at most one burst in half a second.
    if (layer_->getActionByTag(PAUSE_TAG)) return;
    actionhelper::newaction()->delay(PAUSE_SECONDS)->tag(PAUSE_TAG)->run(layer_);
    layer_->burst(view::BUMP, at);
}

// The empty entry marks the polygon as known but not yet drawn; setPolygonActive ignores those
// without an entry.
void Controller::addPolygonToView(model::Polygon* polygon) { polygons_[polygon] = nullptr; }

void Controller::setPolygonActive(model::Polygon* polygon, bool active) {
    const auto found = polygons_.find(polygon);
    if (found == polygons_.end()) return;  // a wall
    auto& node = found->second;
    // The node is made on the first activation and afterwards only shown or hidden. Switching off
    // one that was never active makes nothing.
    if (!node && active)
        node = layer_->createPolygonNode(polygon->getPoints(), polygon->isExcrusion(),
                                         colorhelper::from(polygon->level->getForegroundColor())->get3B());
    if (node) node->setVisible(active);
}

void Controller::removePolygonFromView(model::Polygon* polygon) {
    const auto gone = polygons_.extract(polygon);
    // The picture may still be null here, if the stretch was never active.
    if (gone && gone.mapped()) layer_->removePolygonNode(gone.mapped());
}

void Controller::addCollectibleToView(model::Collectible* coin) { coins_[coin] = nullptr; }

void Controller::setCollectibleActive(model::Collectible* coin, bool active) {
    const auto found = coins_.find(coin);
    if (found == coins_.end()) return;
    auto& node = found->second;
    if (!node && active) {
        node = layer_->createCollectibleNode();
        // Placed once, when it is made; later calls change only whether it is seen.
        model::SCALE.sync(coin->getBody(), node);
    }
    if (node) node->setVisible(active);
}

void Controller::takeCollectible(model::Collectible* coin) {
    // Needs the coin's body, so it must be called before that is gone. The picture stays until
    // removeCollectibleFromView.
    const Vec2 at = model::SCALE.fromMeters(coin->getBody()->GetPosition());
    layer_->burst(view::GLINT, at);
    layer_->showScore(model_->getTour().getScore(), at);
}

void Controller::removeCollectibleFromView(model::Collectible* coin) {
    const auto gone = coins_.extract(coin);
    if (gone && gone.mapped()) layer_->removeCollectibleNode(gone.mapped());
}

// Paint on the road gets no entry in a map, so the controller can't look it up or remove it later.
// The same goes for the two methods below.
void Controller::addPathText(model::Level* level, const std::string& text) {
    view::paintText(layer_->getRoadNode(), level, text, false);
}

void Controller::addBouncePathText(model::Level* level, const std::string& text) {
    view::paintText(layer_->getRoadNode(), level, text, true);
}

void Controller::addFinishLine(model::Level* level) { view::paintFinishLine(layer_->getRoadNode(), level); }

}  // namespace sklenta::controller
