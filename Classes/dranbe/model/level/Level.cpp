/*
 * Runs one level from its files to its removal. Loading builds the physics world, obstacles and
 * spikes, then the pin, surface and hint, and registers a step function with the physics. That
 * step drops the sausage from the pin when a touch lifts the surface, then watches it: a lost one
 * is replaced, a stuck one can complete the level. After that, delayed calls show the picture and
 * let the pin pinch the sausage. Unloading stops listeners and delayed calls before it destroys
 * the objects they use.
 */
#include "dranbe/model/level/Level.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "engine/input/InputDispatcher.h"
#include "engine/physics/Joints.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

int Level::EVENT_LEVEL_STATUS_CHANGED = EventDispatcher::registerEventName();

// Moves the origin from the corner of the screen to its middle: on a 400 by 800 screen, (300, 400)
// becomes (100, 0).
Vec2 Level::fromCentre(const Vec2& screenPoint) { return screenPoint - Vec2(nodehelper::vs) / 2; }

// A cancelled level accepts nothing but Unloaded; other requests return false, change nothing and
// send no event.
bool Level::setStatus(LevelStatus status) {
    if (isCancelled() && status != LevelStatus::Unloaded) return false;
    status_ = status;
    EventDispatcher::dispatchEvent(EVENT_LEVEL_STATUS_CHANGED, this);
    return true;
}

// --- Loading ---

bool Level::load(const LevelMetaData& meta, const std::optional<LevelState>& state) {
    metaData = meta;
    levelState = state;
    if (!readFiles()) return false;
    hintText = localised("aim-here");
    buttonsColor = display()->isDarkMode() ? defaultDarkButtonsColor : defaultButtonsColor;
    if (meta.kind == LevelMetaData::Kind::Boss) audiohelper::playmusic("audio/bossMusic.mp3", true);

    Model::current()->createCollisionWorld(parser.scale * 100);
    for (const auto& parsed : parser.obstacles) createObstacle(parsed);
    // An obstacle may carry a spike on its body, so the obstacles have to be there first.
    createSpikes();
    pin = autoreleased(new SausagePin);
    setStatus(LevelStatus::Playing);
    // The pin and the Playing status are set before this hook, while colours, hint and surface
    // follow it, so values changed in the hook, such as hintText or bgColor, still take effect.
    handleLevelLoaded();

    display()->getBackground()->setColor(rgb(bgColor));
    display()->createPauseButton(buttonsColor);
    createHint();
    createPin();
    createSurface();
    sausageCounter = 1;
    if (autoSpawnFirstSausage_) spawnSausage();
    if (allowShowIntro_ && !meta.description.empty()) showIntro();
    if (createTouchInputListener_) listenToTouches();
    handleLevelUiCreated();

    // The surface is the key under which completeLevel removes this listener, leaving the touch
    // listener in place.
    b2::steps()->addPreSolveListener(surface, [this](float) { step(); });
    if (showSausageSurface_) display()->addSausageSurfaceToView(surface);
    return true;
}

bool Level::readFiles() {
    auto parsed = parser::LevelParser::create(metaData.name);
    if (!parsed) return false;
    parser = std::move(*parsed);
    // One missing picture refuses the whole level and ends the search, so later ones are not
    // logged.
    return std::ranges::all_of(parser.obstacles, [](const parser::Obstacle& obstacle) {
        const std::string path = obstacle.getFilePath();
        if (obstacle.placeholder || nodehelper::tryloadtexture(path)) return true;
        logErrorOnce(path, "%s: no such picture", path.c_str());
        return false;
    });
}

Obstacle* Level::createObstacle(const parser::Obstacle& parsed) {
    using enum Obstacle::Shape;
    // Where several physics flags are set, physicsless wins over box and box over round; with none
    // of them the shape is Outline.
    Obstacle* made = Obstacle::create({
        .name = parsed.name,
        .imagePath = parsed.placeholder ? "" : parsed.getFilePath(),
        .position = fromCentre(parsed.rect.getCenter()),
        .width = parsed.rect.size.width,
        .type = parsed.notSpiky ? b2::BLUNT : b2::SPIKY,
        .shape = parsed.physicsless    ? None
                 : parsed.boxPhysics   ? Box
                 : parsed.roundPhysics ? Round
                                       : Outline,
        .zOrder = getZOrderOffset() + parsed.zOrder,
    });
    made->attachSpike = parsed.attachSpike;
    made->attachedSpikeIndex = parsed.attachedSpikeIndex;
    levelHelper.obstacles.pushBack(made);
    if (!parsed.imageless) display()->addObstacleToView(made);
    return made;
}

void Level::createSpikes() {
    for (const parser::Spike& spike : parser.spikes) {
        // Index 0 on an obstacle takes any spike, another index just its own. The first match
        // carries the spike; without one the body stays null.
        const auto carrier = std::ranges::find_if(levelHelper.obstacles, [&](const Obstacle* candidate) {
            return candidate->attachSpike &&
                   (candidate->attachedSpikeIndex == 0 || candidate->attachedSpikeIndex == spike.index);
        });
        // Five types repeat, and a negative index counts as 0: index 7 gives FIRST_SPIKE + 2.
        const auto type = static_cast<b2::Type>(b2::FIRST_SPIKE + std::max(spike.index, 0) % 5);
        b2Body* body = carrier == levelHelper.obstacles.end() ? nullptr : (*carrier)->body;
        spikes.pushBack(SausageSpike::create(type, fromCentre(spike.start), fromCentre(spike.end), body));
    }
}

void Level::createHint() {
    Vec2 place = parser.hintEnd;
    // Equal ends mean that the file places no hint. The arrow then goes to the mean x and the
    // highest y of the spikes' starts, plus a twentieth of the screen: (100, 300) and (200, 500)
    // on a height of 800 give (150, 540).
    const bool given = parser.hintStart != parser.hintEnd;
    if (!given) {
        place = {};
        for (const parser::Spike& spike : parser.spikes) {
            place = {place.x + spike.start.x / parser.spikes.size(), std::max(place.y, spike.start.y)};
        }
        place.y += 0.05f * nodehelper::vs.height;
    }
    hint_.emplace(Hint::Settings{
        .position = fromCentre(place),
        .pointsDown = !given || parser.hintEnd.y < parser.hintStart.y,
        .text = hintText,
        .color = hintColor,
        .zOrder = getZOrderOffset() + 50,
        .shown = showHint_ && (given || !spikes.empty()),
        .lingers = keepHintShown_,
    });
    if (spikes.size() == 1 || (forceSpikeFeedback_ && !spikes.empty())) {
        hint_->pulseAround(spikes.front(), [this] { return !isReleasedSausageStuck(); });
    }
}

void Level::createPin() {
    const Vec2 position = fromCentre({parser.sausageRect.getMidX(), parser.sausageRect.getMaxY()});
    // The hidden place lies beyond the left edge at the same height. allowDoubleLinked needs a
    // state whose current level comes before the latest.
    pin->init({
        .position = position,
        .hiddenPosition = {-nodehelper::vs.width / 2 - b2::fromMeters(1.9666663f), position.y},
        .sausageSize = parser.sausageRect.size,
        .zOrder = getZOrderOffset() + parser.sausageZOrder,
        .allowDoubleLinked = levelState && levelState->latest > levelState->current,
    });
    display()->addSausagePinToView(pin, forceUseLongHand_);
}

void Level::createSurface() {
    const Rect& rect = parser.surfaceRect;
    const auto along = [&](float share) {
        return fromCentre({rect.getMinX() + share * rect.size.width, rect.getMidY()});
    };
    surface = SausageSurface::create(along(0.75f), along(0.25f), rect.size / 2);
    surface->zOrder = getZOrderOffset() + parser.surfaceZOrder;
}

void Level::showIntro() {
    introVisible_ = true;
    display()->showLevelIntro(metaData, false, later_.guard([this] {
        introVisible_ = false;
        handleIntroHidden();
    }));
}

void Level::listenToTouches() {
    touchListener_ = TouchListener::create();
    touchListener_->onTouchBegan = [this](Touch*, engine::Event*) { return touchDown = true; };
    touchListener_->onTouchEnded = [this](Touch*, engine::Event*) { touchDown = false; };
    touchListener_->onTouchCancelled = touchListener_->onTouchEnded;
    InputDispatcher::get().add(touchListener_, 1);

    b2::steps()->addPreSolveListener(touchListener_, [this](float) {
        // The exchange takes over the new state and returns the old one, so an unchanged touch
        // ends here and a press or release acts once. step reads surfaceLifted to drop the
        // sausage.
        if (std::exchange(surfaceLifted, touchDown) == touchDown) return;
        if (!touchDown) return surface->stopLift();
        surface->startLift();
        display()->createSausageSurfacePuffEffect();
    });
}

Obstacle* Level::findObstacle(const std::string& name, bool withBody) {
    Obstacle* found = withBody ? levelHelper.getObstacleWithBody(name, false) : levelHelper.getObstacle(name);
    return orStandIn(found, (withBody ? "solid obstacle is named " : "obstacle is named ") + name);
}

Obstacle* Level::orStandIn(Obstacle* found, const std::string& wanted) {
    if (found) return found;
    // The same wish gets the same obstacle again. The new entry already counts in the size, so the
    // first is placed three screen widths right of the middle and the next four, out of view and
    // apart.
    Obstacle*& standIn = standIns_[wanted];
    if (standIn) return standIn;

    const std::string file = "levels/" + metaData.name + "/level.txt";
    logErrorOnce(file, "%s: no %s", file.c_str(), wanted.c_str());
    const Vec2 aside(nodehelper::vs.width * (2 + standIns_.size()), 0);
    standIn =
        Obstacle::create({.imagePath = "circle.png", .position = aside, .width = 10, .shape = Obstacle::Shape::Round});
    levelHelper.obstacles.pushBack(standIn);
    return standIn;
}

void Level::setReleasedSausageOnFire() {
    if (Sausage* sausage = pin->getReleasedSausage()) display()->setSausageOnFire(sausage);
}

void Level::createSpeechBubbleImageOverSkeleton(const std::string& imageObstacle, const std::string& skeletonObstacle) {
    const auto* skeleton = dynamic_cast<SkeletonNode*>(nodeOf(obstacle(skeletonObstacle)));
    if (!skeleton) return;
    const Rect pose = skeleton->getPoseBounds();
    const Vec2 top =
        display()->getWorldNode()->convertToNodeSpace(skeleton->convertToWorldSpace({pose.getMidX(), pose.getMaxY()}));
    addEffect(display()->createSpeechBubbleWithImage(obstacle(imageObstacle)->getImagePath()), 70, top + Vec2(0, 20));
}

// --- Playing ---

void Level::spawnSausage() {
    pin->show();
    currentSausage = pin->getSausage();
    currentSausage->takesOneSpike = requireAllSpikes_;
    handleSausageSpawn();
}

// A sausage on the pin waits for the lift, a released one is checked for sticking or being lost,
// and without one nothing happens. The hint's switch also marks the first drop: once it is off,
// the hook is skipped.
void Level::step() {
    if (pin->getSausage()) {
        if (!surfaceLifted) return;
        pin->releaseSausage();
        if (!hint_->isOn()) return;
        hint_->set(false);
        return handleFirstSausageDrop();
    }
    if (!currentSausage) return;
    if (currentSausage->isStuck()) return keepStuckSausage();

    // World y is 0 in the middle, so on a height of 800 the bottom edge is at -400 and this line
    // at -520. A sausage that falls asleep without sticking is lost wherever it lies.
    const float failureLine = b2::toMeters(-0.65f * nodehelper::vs.height);
    if (currentSausage->isSleeping()) {
        playSound("audio/lightPop.wav");
    } else if (currentSausage->getBodies().front()->GetPosition().y >= failureLine) {
        return;
    }
    replaceLostSausage();
}

void Level::keepStuckSausage() {
    // Held here because the hook below may replace currentSausage, while the code after it still
    // means the one that stuck.
    const RefPtr<Sausage> sausage = currentSausage;
    playSound("audio/squish2.wav");
    jni::vibrateFeedback(4);
    handleSausageAttachedToSpike();
    levelHelper.sausages.pushBack(sausage);
    if (requireAllSpikes_ && findFreeSpike()) return spawnSausage();
    // Some bosses have a story to tell before the level is complete, and the player may not wait for its end.
    if (status_ == LevelStatus::Playing && metaData.kind != LevelMetaData::Kind::Other) Model::current()->keepWin();

    // An active magnet counts as help by itself, another boost only if this sausage was frozen.
    boostHelped_ = boostActive_ && (boostType_ == BoostType::Magnet || sausage->wasFrozen());
    if (currentSausage == sausage) currentSausage = nullptr;  // the hook may have brought the next
    if (allowCompleteLevel_) completeLevel(metaData.kind != LevelMetaData::Kind::Other);
}

void Level::replaceLostSausage() {
    display()->removeSausageFromView(currentSausage, true);
    currentSausage->destroy();
    spawnSausage();
    // The counter starts at 1, so the first loss offers nothing and the second and fourth do.
    // chooseBoost may enable a boost as it picks, so it runs only when the button is made.
    if (sausageCounter++ % 2 == 0 && allowBoost_) display()->createBoostButton(chooseBoost(), boostButtonOffset_);
}

// A kind that is new to the player comes first.
BoostType Level::chooseBoost() const {
    using enum BoostType;
    // Without a state the level counts as 0, which gives Magnet. Freeze joins from 20, Bubble from
    // 35; once both are known, Bubble comes up half of the time, Freeze and Magnet a quarter each.
    const int latest = levelState ? levelState->latest : 0;
    if (latest < 20) return Magnet;
    if (Model::current()->getBoost(Freeze)->setEnabled(true)) return Freeze;
    if (latest >= 35 && (Model::current()->getBoost(Bubble)->setEnabled(true) || uniformInt(0, 1) == 0)) return Bubble;
    return uniformInt(0, 1) == 0 ? Freeze : Magnet;
}

bool Level::isReleasedSausageStuck() const { return pin->getReleasedSausage() && pin->getReleasedSausage()->isStuck(); }

SausageSpike* Level::findFreeSpike() const {
    const auto free = std::ranges::find_if(spikes, [](const SausageSpike* spike) { return !spike->taken; });
    return free == spikes.end() ? nullptr : free->get();
}

// --- Winning ---

void Level::completeLevel(bool advance) {
    // A second call ends here, so the picture and the advance are scheduled once.
    if (status_ != LevelStatus::Playing) return;
    setStatus(LevelStatus::Completed);
    display()->destroyBoostButton();
    handleLevelComplete();
    hint_->vanish();
    display()->destroyPauseButton();
    b2::steps()->removePreSolveListener(surface);

    runLater(1.5f, [this, advance] {
        display()->showImprovedLevelComplete(levelState, findPicture(), later_.guard([this] { fetchSausage(); }));
        if (advance) Model::current()->advanceLevel();
    });
}

// What the file says, but moved to a sausage that was carried out of it, where there is backdrop. A boss's picture
// stays on its person.
Rect Level::findPicture() const {
    const Rect camera(fromCentre(parser.cameraRect.origin), parser.cameraRect.size);
    if (metaData.kind == LevelMetaData::Kind::Boss) return camera;
    const Sausage* sausage = pin->getReleasedSausage();
    const Obstacle* backdrop = levelHelper.getObstacle("backdrop");
    if (!sausage || sausage->getBodies().empty() || !backdrop) return camera;

    const Vec2 place = b2::fromMeters(sausage->getBodies()[Sausage::BODIES / 2]->GetPosition());
    const Vec2 middle = camera.getCenter(), world = backdrop->position;
    const Size screen = nodehelper::vs;
    // At this zoom the whole rectangle fits, and one axis may show more: 100 by 100 on a 400 by
    // 800 screen gives zoom 4 and 100 by 200 in view.
    const float zoom = std::min(screen.width / camera.size.width, screen.height / camera.size.height);
    // No shift while the sausage is inside the rectangle. Otherwise it ends up 0.3 of the length
    // from the new middle: 80 aside at length 100 shifts by 50. The clamp holds the view to the
    // backdrop, so with toWorld 0 and room 40 the shift is 40. Having 0 in both bounds keeps them
    // in order when room is negative.
    const auto shift = [&](float aside, float length, float toWorld, float room) {
        if (std::abs(aside) < length / 2) return 0.0f;
        const float inside = aside - std::copysign(0.3f * length, aside);
        return std::clamp(inside, std::min(0.0f, toWorld - room), std::max(0.0f, toWorld + room));
    };
    const Vec2 way(shift(place.x - middle.x, camera.size.width, world.x - middle.x,
                         (backdrop->getSize().width - screen.width / zoom) / 2),
                   shift(place.y - middle.y, camera.size.height, world.y - middle.y,
                         (backdrop->getSize().height - screen.height / zoom) / 2));
    const Rect moved(camera.origin + way, camera.size);
    return moved.containsPoint(place) ? moved : camera;  // or it has gone where no picture shows it
}

void Level::fetchSausage() {
    Sausage* sausage = pin->getReleasedSausage();
    // Nothing is fetched when the sausage is gone or the pin already holds another.
    if (!sausage || sausage->getBodies().empty() || pin->getSausage()) return;
    const auto isInPicture = [screen = Rect(nodehelper::vo, nodehelper::vs)](const b2Body* body) {
        return screen.containsPoint(
            display()->getWorldNode()->convertToWorldSpace(b2::fromMeters(body->GetPosition())));
    };
    if (std::ranges::none_of(sausage->getBodies(), isInPicture)) return;  // somebody has made off with it
    pin->changeSausagePosition(sausage);
    runLater(0.5f, [this, sausage] { pinchSausage(sausage); });
}

void Level::pinchSausage(Sausage* sausage) {
    display()->showPinchEffect(sausage);
    for (b2Body* body : sausage->getBodies()) {
        body->SetFixedRotation(false);
        body->SetLinearDamping(0.5f);
        body->SetAngularDamping(1);
        b2::FILTER.setContactOnlyWith(body, {});  // or it would stay behind on whatever stands in the way
        // Destroying a joint takes its edge along, so the exchange moves to the next edge first. A
        // null start skips the loop when the joints are to stay; those between the sausage's own
        // bodies are kept.
        for (b2JointEdge* edge = clearSpikeJoints_ ? body->GetJointList() : nullptr; edge;) {
            const b2JointEdge* joint = std::exchange(edge, edge->next);
            if (physics::owner(joint->other) != sausage) physics::destroyJoint(joint->joint);
        }
    }
    pin->attachToSausage(sausage);
    handleSausagePinched();
    runLater(0.5f, [this] { pin->hide(); });
}

// --- Unloading ---

void Level::destroy() {
    if (metaData.kind == LevelMetaData::Kind::Boss) audiohelper::playmusic("audio/music.mp3", true);
    setStatus(LevelStatus::Unloaded);
    // Delayed calls and step listeners hold this level, so they go before the objects they touch
    // are destroyed.
    later_.cancelAll();
    b2::steps()->removeAllPreSolveListeners();
    if (touchListener_) InputDispatcher::get().remove(touchListener_);
    // The ring follows a spike, so the hint goes before the spikes do.
    hint_.reset();

    display()->getBackground()->stopAllActions();
    display()->getBackground()->setColor(ColorRgb::WHITE);
    display()->destroyBoostButton();
    display()->destroyPauseButton();
    display()->removeSausageSurfaceFromView();
    display()->removeSausagePinFromView();

    // A sausage joins the list when it sticks; the current one, on the pin or falling, is added so
    // that the loop removes it too.
    if (currentSausage) levelHelper.sausages.pushBack(currentSausage);
    for (Sausage* sausage : levelHelper.sausages) {
        display()->removeSausageFromView(sausage, false);
        sausage->destroy();
    }
    for (Obstacle* thing : levelHelper.obstacles) {
        display()->removeObstacleFromView(thing);
        thing->destroy();
    }
    for (SausageSpike* spike : spikes) spike->destroy();
    surface->destroy();
    pin->destroy();

    // The member is emptied first, so a cancel that reaches back into it can't disturb the loop.
    for (Cancellable* cancellable : std::exchange(cancellables_, {})) cancellable->cancel();
    handleLevelUnloaded();
}

}  // namespace dranbe::model
