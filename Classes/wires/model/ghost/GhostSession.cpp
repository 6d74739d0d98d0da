/*
 * Replays a recorded run as a half-transparent bird in a physics world of its own, on a path grown
 * from the recording's seed. Before a step of that world, beforeStep() plays the states that are
 * due, then steers the bird and moves the path on. update() runs in the main loop, keeps the bird
 * upright and notices the end of the recording. Nothing is played until startSimulation() has
 * noted the step from which the recording counts.
 */
#include "wires/model/ghost/GhostSession.h"

#include "engine/physics/Physics.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/ViewLayer.h"
#include "wires/model/Bubbles.h"
#include "wires/model/Display.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/player/BirdSkeleton.h"

#include <box2d/box2d.h>

namespace wires::ghost {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

BirdSkeleton* createGhostlyFigure() {
    BirdSkeleton* figure = running::model().createGhostFigure();
    figure->setSlotColor(muvex::colorhelper::fromhex(0xF7561E)->get4F());
    return figure;
}

}  // namespace

GhostSession* GhostSession::create(StateTimeline* timeline, muvex::Path* playersPath) {
    auto* session = engine::autoreleased(new GhostSession);
    session->timeline_ = timeline;
    session->createGhostBird(playersPath);
    session->createSignBubble();
    return session;
}

GhostSession::~GhostSession() { destroy(); }

void GhostSession::createGhostBird(muvex::Path* playersPath) {
    world_ = muvex::CollisionWorld::create(&running::mainLoop());
    world_->setRunning(true, muvex::LoopableAdditionContext<float>::create());
    // The seed comes from the recording, so the path doesn't depend on the one that the player is
    // on.
    path_ = engine::autoreleased(new muvex::Path(muvex::random::Generator::create(timeline_->seed)));
    path_->init(nullptr, static_cast<float>(playersPath->getVisiblePathLength()),
                playersPath->getDistanceBetweenPoints());

    bird_ = Bird::create(*world_, path_, createGhostlyFigure());
    nodehelper::set(bird_)->zorder(200)->view()->updatable()->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadeto(0.5f, 120)->run(bird_);

    // The reader owns both callbacks, so that they don't keep this session alive; destroy() ends them.
    reader_ = StateReader::create({bird_, path_, timeline_});
    world_->getCollisionWorldTimeStepSupplier()->addPreSolveListener(reader_, [this](float) { beforeStep(); });
    running::mainLoop().addUpdatable(reader_, [this](float) { update(); });
}

void GhostSession::createSignBubble() {
    const engine::Rect screen = nodehelper::vr;
    // The source is a function because the world layer moves: the middle of the screen is worked
    // out anew at each call. On a screen of 1000 by 600 at the origin, the sign hides within 360
    // units of the middle and stays between (50, 50) and (950, 550).
    sign_ = SignBubble::create({
        .source = [middle = screen.getCenter()] { return middle - display().worldLayer()->getCenterPosition(); },
        .margin = 50,
        .hideDistance = 0.6f * screen.size.height,
        .bounds = {screen.origin + Vec2(50, 50), screen.size - engine::Size(100, 100)},
    });
    nodehelper::set(sign_)->zorder(100)->view()->stw(40)->pos(bird_->getPosition());
    signFigure_ = createGhostlyFigure();
    sign_->setSign(signFigure_);
    nodehelper::set(signFigure_)->stwparentaware(20);
    // Without a target SignBubble::update() does nothing, so the sign stays invisible for the
    // first half second.
    sign_->scheduleOnce("aim", 0.5f, [this](float) { sign_->setTarget(bird_); });
}

void GhostSession::startSimulation() {
    // If the world is at step 300 now, the reader is asked for step 40 when the world reaches 340.
    if (world_) startStep_ = world_->getCollisionWorldTimeStepSupplier()->getStepCount();
}

void GhostSession::beforeStep() {
    b2Body* body = bird_->getBody();
    if (!body || !startStep_) return;
    const auto step = static_cast<int64_t>(world_->getCollisionWorldTimeStepSupplier()->getStepCount() - *startStep_);
    // A loop, because several states can be due before the same step.
    while (reader_->isNextDue(step)) {
        const State state = reader_->next();
        // The first state sets the waiting bird free. This comes before the state is applied,
        // since a static body wouldn't answer to a hop.
        if (body->GetType() == b2_staticBody) engine::physics::setType(body, b2_dynamicBody);
        reader_->applyState(state);
        bird_->applyState(state);
        if (state.isHop()) signFigure_->flap();
    }
    const Vec2 normal = path_->getCurrentNormal();
    // The ghost has this world to itself, so its gravity can turn with the path.
    world_->setGravity(normal * running::settings().player.gravity);
    bird_->steer(normal);
    bird_->wearOffBoost(world_->getCollisionWorldTimeStepSupplier()->getStepDurationSeconds());
    while (bird_->hasPassed(path_->getCurrentPoint(), path_->getCurrentNormal())) path_->advancePoint();
}

void GhostSession::update() {
    bird_->standUpright(path_->getCurrentNormal());
    // Once the last state is played the run is over. Freeing the body also keeps this ending from
    // being repeated in the next frame.
    if (!bird_->getBody() || !startStep_ || reader_->hasNext()) return;
    bird_->freeBody();
    endBubble_ = Bubbles::enclose(bird_, 50);
    bird_->makeSad();
    signFigure_->makeSad();
}

void GhostSession::destroySignBubble() { sign_->removeFromView(); }

void GhostSession::destroyGhostBird() {
    // world_ tells whether there is still something to take down, so destroy() may follow this
    // call, and the destructor may follow destroy().
    if (!world_) return;
    // Both callbacks use the bird and its body, so they are unhooked before these go. The body is
    // freed while its world still exists.
    running::mainLoop().removeUpdatable(reader_);
    world_->setRunning(false);
    world_->getCollisionWorldTimeStepSupplier()->removeAllPreSolveListeners();
    bird_->freeBody();
    bird_->removeFromView();
    destroySignBubble();
    if (endBubble_) endBubble_->removeFromView();
    world_.reset();
}

void GhostSession::destroy() {
    // This has to come first, as it needs reader_ to find the callback in the main loop.
    // endBubble_ is kept, so hasEnded() still gives the same answer afterwards.
    destroyGhostBird();
    reader_.reset();
    timeline_.reset();
    path_.reset();
}

}  // namespace wires::ghost
