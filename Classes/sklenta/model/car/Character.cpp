/*
 * Drives a car along the road by pushing a small Box2D body a little in each frame. The controls
 * mostly just set tiltDirection_ and braking_, which drive turns into impulses and a lower speed;
 * those added through addControl also set accelerating_, without which there is no thrust. As the
 * car moves, updateCameras projects it onto the middle of its level and calls the supervisor's
 * finish at the end. A supervisor must be set before startLoop, which reads the active camera.
 */
#include "sklenta/model/car/Character.h"

#include "engine/base/Log.h"
#include "engine/input/InputDispatcher.h"
#include "engine/physics/Shapes.h"
#include "engine/physics/Vectors.h"
#include "muvex/utils/MathUtils.h"
#include "sklenta/model/car/WallRayCastCallback.h"
#include "sklenta/model/supervisors/LevelSupervisor.h"

#include <numbers>

namespace sklenta::model {

using namespace engine;
using muvex::Cancellable;

namespace {

constexpr float BODY_ANGLE_AHEAD = std::numbers::pi_v<float> / 2;  // the body's angle when the car heads along +x

// Once a frame, whatever its length.
constexpr float THRUST = 15;  // newtons
constexpr float STEERING_IMPULSE = 0.025f;
// Leaving out thrust and damping, 60 braked frames keep 0.98^60, about 30 percent, of the speed.
constexpr float BRAKE_FACTOR = 0.98f;
constexpr float STRAIGHTENING = 0.95f;

constexpr float TOP_SPEED = 6;     // metres a second
constexpr float LOOK_SPREAD = 10;  // degrees to each side

}  // namespace

Character* Character::create(World& world) { return autoreleased(new Character(world)); }

void Character::startLoop(const Vec2& point) {
    createBody();
    physics::setTransform(body_, SCALE.toMeters(point),
                          activeCamera_->getCursor()->getNormal().angle() + BODY_ANGLE_AHEAD);
    world_.display->addCharacterToView(this);
    updateCameras();  // the road is there before the car moves
    world_.loop->addUpdatable(this, [this](float) { drive(); });
}

void Character::createBody() {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.linearDamping = definition.angularDamping = 3;
    definition.allowSleep = false;
    body_.create(world_.collisions, definition, this);

    physics::addShape(body_, physics::circle(0.35f), {.density = 0.85f, .friction = 0.01f});
    CONTACTS.setContactType(body_, CAR);
}

void Character::destroyBody() {
    world_.contacts->unregisterListener(this);
    body_.destroy();
}

void Character::destroy() {
    world_.display->removeCharacterFromView(this);
    // The frame callbacks and the controls reach through body_, so they have to go before it.
    world_.loop->removeUpdatable(this);
    destroyControls();
    destroyBody();
    // Clears activeCamera_ before the cameras that it points into are freed.
    setLevelSupervisor(nullptr);
    cameras_.clear();
}

// startLoop adds the quarter turn that is taken off here. A body angle of 0 is a heading of -90
// degrees, along -y, and pi / 2 is one along +x.
Vec2 Character::getHeading() const { return Vec2::forAngle(body_->GetAngle() - BODY_ANGLE_AHEAD); }

void Character::kick() { body_->ApplyAngularImpulse(1, true); }

void Character::drive() {
    // In a world that stands still the pushes would pile up, and all come at once after the pause.
    if (!world_.collisions->getRunning()) return;
    if (accelerating_) {
        body_->ApplyForceToCenter(physics::toB2(getHeading() * THRUST), true);
        updateCameras();
    }
    if (tiltDirection_ != 0) body_->ApplyAngularImpulse(STEERING_IMPULSE * float(tiltDirection_), true);

    // The thrust acts in the next physics step, so this is still the speed that the last step
    // left.
    b2Vec2 velocity = body_->GetLinearVelocity();
    if (braking_) velocity *= BRAKE_FACTOR;
    const float topSpeed = TOP_SPEED * (getActiveLevel() ? getActiveLevel()->speedMultiplier : 1);
    // Scaling the whole vector keeps its direction: 8 m/s under a limit of 6 is multiplied by
    // 0.75.
    if (velocity.Length() > topSpeed) velocity *= topSpeed / velocity.Length();
    body_->SetLinearVelocity(velocity);
}

void Character::updateCameras() {
    if (!supervisor_) return;
    auto* cursor = activeCamera_->getCursor();
    cursor->projectForward(getPosition());
    if (!cursor->isAtEnd()) {
        // The cameras of the other levels follow the same point, so that the road beyond a seam
        // wakes too.
        for (const auto& camera : cameras_) camera->setCenter(cursor->getPoint());
        return;
    }
    const LevelSupervisor* before = supervisor_;
    supervisor_->finish(this);
    // The car may be on another level now, so its place is measured again there. Without a change
    // the same end would be found again, and the recursion wouldn't stop.
    if (supervisor_ != before) updateCameras();
}

void Character::addLevel(Level* level) { cameras_.push_back(level->createCamera(world_.viewSize)); }

void Character::removeLevel(Level* level) {
    // getActiveLevel reads through the active camera, so this comes before that camera is freed.
    if (getActiveLevel() == level) activeCamera_ = nullptr;
    std::erase_if(cameras_, [level](const auto& camera) { return camera->getLevel() == level; });
}

LevelCamera* Character::getCamera(const Level* level) const {
    const auto camera = std::ranges::find(cameras_, level, &LevelCamera::getLevel);
    return camera == cameras_.end() ? nullptr : camera->get();
}

void Character::setLevelSupervisor(LevelSupervisor* supervisor) {
    supervisor_ = supervisor;
    activeCamera_ = nullptr;
    if (supervisor) setActiveLevel(supervisor->getLevel());
}

bool Character::isPlayer() const { return supervisor_ && supervisor_->getPlayer() == this; }

void Character::setActiveLevel(const Level* level) {
    activeCamera_ = getCamera(level);
    if (activeCamera_) return activeCamera_->getCursor()->setFront();
    assertion();
    // Without a supervisor updateCameras returns early and doesn't reach for the missing camera.
    supervisor_ = nullptr;
}

WallRayCastCallback* Character::findWallAhead(const std::function<void(int)>& report, float distance,
                                              float spreadDegrees) const {
    // All three rays share this callback and its nearest distance, so a later ray reports only a
    // wall at least as near. Hits at 100, 90 and 95 make two reports, and the one at 90 has the
    // last word.
    auto* walls = WallRayCastCallback::create([&](b2Body* wall) {
        report(static_cast<const Polygon*>(physics::owner(wall))->getLeftWall() == wall ? -1 : 1);
    });
    for (float degrees : {0.0f, -spreadDegrees, spreadDegrees}) {
        const Vec2 end = getPosition() + getHeading().rotated(muvex::MathUtils::toRad(degrees)) * distance;
        physics::rayCast(world_.collisions->getWorld(), walls, body_->GetPosition(), SCALE.toMeters(end));
    }
    // The callback refers to the caller's report, which may be gone after the return, so it is
    // silenced here.
    walls->getCancellable()->cancel();
    return walls;
}

Cancellable* Character::addControl(std::function<void()> eachFrame) {
    Cancellable* control = Cancellable::create();
    world_.loop->addUpdatable(
        control, [eachFrame = std::move(eachFrame)](float) { eachFrame(); }, [control] { return !control->isDone(); });
    controls_.pushBack(control);
    // Nothing sets this back, so a car whose controls are cancelled is still pushed forward.
    accelerating_ = true;
    return control;
}

Cancellable* Character::createAutomaticControls() {
    return addControl([this] {
        // A free road isn't reported, so without this reset the car would go on turning after the
        // wall is passed. A left wall gives -1, and a negative impulse turns the car clockwise,
        // away from it.
        tiltDirection_ = 0;
        findWallAhead([this](int side) { tiltDirection_ = side; }, braking_ ? 200 : 130, LOOK_SPREAD);
        if (tiltDirection_ == 0) body_->SetAngularVelocity(body_->GetAngularVelocity() * STRAIGHTENING);
    });
}

// Only walls are reported, never a free road: after its first wall this driver keeps a foot on the brake.
Cancellable* Character::createArtificialIntelligenceControls() {
    return addControl([this] {
        const auto brake = [this](int side) {
            // It starts at 0, so the first wall on either side brakes. The same side again does
            // nothing, so a lifted finger releases the brake until a wall on the other side is the
            // one seen.
            if (std::exchange(lastWallSeen_, side) != side) braking_ = true;
        };
        findWallAhead(brake, 80, LOOK_SPREAD);
    });
}

Cancellable* Character::createTouchControls() {
    const RefPtr<TouchListener> listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch*, Event*) {
        addFingers(1);
        return true;
    };
    // A cancelled touch counts as a lifted finger, or the count would never get back to 0 and the
    // brake would stay on.
    listener->onTouchEnded = listener->onTouchCancelled = [this](Touch*, Event*) { addFingers(-1); };
    InputDispatcher::get().add(listener, 1);
    controls_.pushBack(Cancellable::create([listener] { InputDispatcher::get().remove(listener); }));
    return controls_.back();
}

// The driver may be braking already, but only a finger leaves a mark.
void Character::addFingers(int more) {
    const bool before = fingers_ > 0;
    fingers_ += more;
    // Only the steps from 0 to 1 and from 1 to 0 matter; a second finger changes nothing.
    if (before == (fingers_ > 0)) return;
    braking_ = !before;
    world_.display->setBreaking(this, braking_);
}

void Character::driveOffWhen(std::function<bool()> isTime) {
    Cancellable* wait = Cancellable::create();
    const auto look = [this, wait, isTime = std::move(isTime)](float) {
        if (wait->isDone() || !isTime()) return;
        // Cancelled first, so that the controls are added once and not again in each later frame.
        wait->cancel();
        createAutomaticControls();
        createArtificialIntelligenceControls();
        world_.display->driveOff(this);
    };
    world_.loop->addUpdatable(wait, look, [wait] { return !wait->isDone(); });
    controls_.pushBack(wait);
}

void Character::destroyControls() {
    // The list is emptied before the walk, so a cancel that reaches back into controls_ can't
    // disturb it.
    for (const auto& control : std::exchange(controls_, {})) control->cancel();
}

void Character::createCollectibleCollisionListener() {
    world_.contacts->registerBeginContactListener(this, [this](Ref* other) {
        if (isPlayer() && dynamic_cast<Character*>(other))
            world_.display->bump(SCALE.fromMeters(world_.contacts->getContactPoint()));
    });
    world_.contacts->registerListener(this, [this](Ref* other) {
        auto* coin = dynamic_cast<Collectible*>(other);
        if (!coin) return;
        // It holds the world and not the car, which may be destroyed before the call runs; whose
        // coin it is gets settled at the touch.
        const auto take = [coin, &world = world_, byPlayer = isPlayer()] {
            // It is touched in several steps before the first of these calls takes it.
            if (!coin->getBody()) return;
            if (byPlayer) {
                world.tour.takeCoin();
                world.display->takeCollectible(coin);
            }
            coin->getLevel()->removeCollectible(coin);
        };
        // Box2D locks its world during contact callbacks, so the coin's body can't be destroyed
        // until later.
        world_.calls.schedule(coin, take, 0);
    });
}

}  // namespace sklenta::model
