/*
 * Gives a ship its round body and ties that body to a planet with a Box2D distance joint. The
 * tether and attachedPlanet_ belong together: tether() sets both and letGo() clears both, and
 * whatever replaces the body or the tether has to let go first. The gravity area is looked up here
 * from the model's planets, but the subclass decides what a new area means.
 */
#include "vashtel/model/ship/Orbiter.h"

#include "engine/physics/Physics.h"
#include "engine/physics/Vectors.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Display.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using engine::Vec2;

void Orbiter::createBody(int collisionType) {
    running::physics()
        ->createRoundBody()
        .radius(getRadius())
        .friction(0)
        .density(0.01f)
        .angularDamping(0.1f)
        .setBullet(true)
        .setHolder(collisionType)
        .build(this);
}

void Orbiter::freeBody() {
    // Box2D destroys a body's joints along with it, which would leave tether_ pointing at a dead
    // joint, so the tether goes first.
    letGo();
    CollisionEntity::freeBody();
}

Vec2 Orbiter::getVelocity() { return getBody() ? engine::physics::fromB2(getBody()->GetLinearVelocity()) : Vec2(); }

void Orbiter::push(const Vec2& force) {
    // The last argument wakes a sleeping body, which would otherwise ignore the force.
    if (getBody()) getBody()->ApplyForceToCenter(engine::physics::toB2(force), true);
}

void Orbiter::followBody() {
    setPosition(muvex::toView(getBody()->GetPosition()));
    const Vec2 velocity = getVelocity();
    // At rest it faces nowhere, and stands upright on the screen.
    setRotation(velocity == Vec2() ? -display().worldRotationDegrees() : -muvex::MathUtils::fromRad(velocity.angle()));
}

void Orbiter::setGravityAngle(float angle) {
    if (!getBody()) return;
    // A quarter turn from the given angle, along the circle: for an angle of 0 a clockwise ship
    // gets -PI / 2, the other way PI / 2.
    setBodyRotation(angle + (turningDirection_ > 0 ? -PI : PI) / 2);
    getBody()->SetAngularVelocity(0);
}

// --- The tether ---

float Orbiter::distanceTo(Planet* planet) {
    return muvex::toView(getBody()->GetPosition()).distance(planet->getPosition());
}

void Orbiter::setMoored(bool moored) {
    // Comes first because attachToPlanet() leads to tether(), which expects no tether.
    letGo();
    if (getBody()) getBody()->SetGravityScale(moored ? 1 : 0);
    if (moored && !running::model()->getPlanets().empty()) attachToPlanet(running::model()->getPlanets().front());
}

void Orbiter::tether(Planet* planet, float length) {
    if (!muvex::Assertion::make(!tether_)) letGo();
    attachedPlanet_ = planet;
    b2DistanceJointDef rod;
    rod.bodyA = running::physics()->getGroundBody();
    rod.bodyB = getBody();
    // The rod is fixed to the ground at the point where the planet stands now, not to the planet
    // itself.
    rod.localAnchorA = muvex::toPhysics(planet->getPosition());
    rod.length = rod.minLength = rod.maxLength = length * muvex::VIEW_TO_PHYSICS;
    tether_ = static_cast<b2DistanceJoint*>(engine::physics::createJoint(running::physics()->getWorld(), rod));
    engine::physics::setSpring(tether_, 8, 1);
}

void Orbiter::letGo() {
    // Nothing happens to the joint when there is none, so letting go twice does no harm.
    if (tether_) engine::physics::destroyJoint(std::exchange(tether_, nullptr));
    attachedPlanet_ = nullptr;
}

float Orbiter::getTetherLength() const { return tether_ ? tether_->GetLength() * muvex::PHYSICS_TO_VIEW : 0; }

void Orbiter::setTetherLength(float length) {
    if (tether_) tether_->SetLength(length * muvex::VIEW_TO_PHYSICS);
}

void Orbiter::resizePlanetAttachementRadius(float delta) {
    if (!tether_) return;
    const float half = muvex::nodehelper::width(this) / 2;
    // With a core of 60, a rim of 150 and a half width of 21 the length stays between 81 and 129.
    // Should the two limits cross, the core's wins.
    setTetherLength(std::max(attachedPlanet_->getCoreRadius() + half,
                             std::min(getTetherLength() + delta, attachedPlanet_->getRadius() - half)));
}

void Orbiter::togglePlanetAttachement() {
    if (!isActive()) return;
    // Has to be read before letGo() clears the planet.
    const bool wasFree = !attachedPlanet_;
    letGo();
    if (wasFree) attachToPlanet(running::model()->getClosestPlanet(this));
}

// --- Where it is ---

GravityArea* Orbiter::searchGravityArea(GravityArea* current, const GravityAreaContext& context) {
    // The current area is asked first, so where areas overlap its answer wins over the order of
    // the planets.
    if (GravityArea* area = current ? current->getGravityArea(&context) : nullptr) return area;
    for (Planet* planet : running::model()->getPlanets()) {
        if (GravityArea* area = planet->getGravityArea(&context)) return area;
    }
    return nullptr;
}

void Orbiter::findGravityArea(const GravityAreaContext& context) {
    setActiveGravityArea(searchGravityArea(gravityArea_, context));
}

}  // namespace vashtel
