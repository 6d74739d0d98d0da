/*
 * Builds a turning band from its settings, once as Box2D edges and once as a picture, and decides
 * what its contacts mean. attachToPlanet sets the position, then makes the body and the pictures.
 * A contact may destroy the ship, if the band is spiked, or switch the band's collisions off, if
 * it pinches or covers the ship. update switches them on again when the two are apart; covers is
 * the geometric test behind both decisions.
 */
#include "vashtel/model/obstacles/Collider.h"

#include "engine/physics/Shapes.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/FilledPolygon.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"

namespace vashtel {

using engine::Vec2;
using muvex::MathUtils;

namespace {

// Walks a degree at a time, and keeps a point whenever it is `spacing` from the last.
void walkEdge(std::vector<Vec2>& points, float radius, float from, float to, float spacing) {
    const auto at = [radius](float degrees) { return Vec2::forAngle(MathUtils::toRad(degrees)) * radius; };
    const float step = to > from ? 1 : -1;
    points.push_back(at(from));
    // The walk stops short of the end, which gets its own point. With radius 200, 0 to 60 degrees
    // and spacing 60, a gap takes 18 degrees, so the points lie at 0, 18, 36 and 60. The arc must
    // stay well below a full turn: there the two ends meet, and the walk would stop at its first
    // step.
    for (float angle = from + step; (to - angle) * step > 0 && at(angle).distance(at(to)) >= spacing; angle += step) {
        if (at(angle).distance(points.back()) >= spacing) points.push_back(at(angle));
    }
    points.push_back(at(to));
}

}  // namespace

int Collider::CollisionType = -1;

Collider* Collider::create(const Settings& settings) {
    auto* collider = new Collider;
    collider->settings_ = settings;
    return engine::created(collider, collider->init());
}

void Collider::createColliderPoints(std::vector<Vec2>& outer, std::vector<Vec2>& inner, float arc, float radius,
                                    float width, float spacing) {
    walkEdge(outer, radius + width, 0, arc, spacing);
    walkEdge(inner, radius, arc, 0, spacing);
}

void Collider::createSpikePoints(std::vector<Vec2>& points, std::vector<float>& angles, float arc, float step,
                                 float radius, float margin) {
    // What doesn't fill a whole step is shared between both ends. An arc of 64 with step 10 and
    // margin 5 has room 54, so 4 is left over and the spikes stand at 7, 17 and so on to 57. An
    // arc shorter than two margins gets none.
    const float room = arc - 2 * margin;
    const float first = margin + std::fmod(room, step) / 2;
    for (float i = 0; i <= std::floor(room / step); ++i) {
        angles.push_back(MathUtils::toRad(first + step * i));
        points.push_back(Vec2::forAngle(angles.back()) * radius);
    }
}

void Collider::attachToPlanet(Planet* planet) {
    planet_ = planet;
    // A band that already has a body keeps it.
    if (!planet || getBody() || !muvex::Assertion::make(settings_.width > 0)) return;
    // The motor is anchored at the node's position, so this has to come before the body.
    hook().pos(planet->getPosition()).zOrder(200).view().updatable();
    createBody(planet->getRadius() + settings_.offset);
    createPictures(planet->getRadius() + settings_.offset);
}

void Collider::createBody(float radius) {
    createBareBody(CollisionType);

    const auto addEdge = [this](const std::vector<Vec2>& points) {
        b2FixtureDef fixture;
        fixture.restitution = 0.5f;
        return engine::physics::addChain(getBody(), muvex::allToPhysics(points), false, fixture);
    };
    std::vector<Vec2> outer, inner;
    createColliderPoints(outer, inner, settings_.arc, radius, settings_.width, 60);
    // Kept because only a touch of this edge lets the spikes strike; the inner edge and the ends
    // don't.
    outerEdge_ = addEdge(outer);
    // The inner edge also closes both ends: a ship that slipped into the hollow band would jam it and never get out.
    inner.insert(inner.begin(), outer.back());
    inner.push_back(outer.front());
    addEdge(inner);

    // Edges weigh nothing, and the motor needs something to turn.
    engine::physics::addShape(getBody(), engine::physics::circle(0.625f), {.density = 1, .friction = 1});

    running::physics()->createMotor(getBody(), getPosition(), MathUtils::toRad(settings_.speed), 32);
    running::physics()->collideOnlyWithShip(getBody());
}

void Collider::createPictures(float radius) {
    const engine::ColorRgb color = ObstacleManager::generateObstacleColor();
    std::vector<Vec2> outline;
    createColliderPoints(outline, outline, settings_.arc, radius, settings_.width, 10);
    auto* band = muvex::FilledPolygon::create(muvex::ContentLoader::loadTexture("square64x64.png"), outline, false);
    band->setColor(color);
    addChild(band);
    if (!settings_.spiked) return;

    std::vector<Vec2> feet;
    std::vector<float> angles;
    // 20 is the default width, so the feet stand on the outer edge of such a band.
    createSpikePoints(feet, angles, settings_.arc, 10, radius + 20, 5);
    for (size_t i = 0; i < feet.size(); ++i) {
        // Node rotation runs clockwise and the angles anticlockwise. A spike at angle 0 gets a
        // quarter turn to point outwards, one at 90 degrees none.
        muvex::spritehelper::newsprite("spike.png")
            ->stw(radius / 7)
            ->color(color)
            ->anchor({0.5f, 0})
            ->pos(feet[i])
            ->rotrad(PI / 2 - angles[i])
            ->add(this);
    }
}

void Collider::detachFromPlanet() {
    outerEdge_ = nullptr;
    // A band that is attached again can strike again.
    hasStruck_ = false;
    removeAllChildren();
    Obstacle::detachFromPlanet();
}

void Collider::handleCollision(muvex::CollisionEntityHolder*, b2Body*) {
    if (settings_.spiked && !hasStruck_ && running::physics()->isInContact(outerEdge_)) {
        hasStruck_ = true;
        running::ship()->scheduleDestroyToPieces(false, this);
    }

    // A band goes through walls and the ship doesn't. Caught between the two, it would stop the band for ever, or be
    // squeezed out of the corridor.
    if (!isPinchingShip() && !covers(muvex::toView(running::ship()->getBody()->GetPosition()), 0)) return;
    // Without masks the band collides with nothing until update finds the ship clear of it.
    lettingGo_ = true;
    muvex::CollisionEntityFilterManager::removeAllMasks(getBody());
}

void Collider::update(float dt) {
    Obstacle::update(dt);
    // The margin is wider than the 0 that starts the letting go: the whole ship has to be out, or
    // the returning edges would catch it.
    if (!lettingGo_ || !getBody() || covers(running::ship()->getPosition(), 1.5f * running::ship()->getRadius()))
        return;
    lettingGo_ = false;
    running::physics()->collideOnlyWithShip(getBody());
}

bool Collider::covers(const Vec2& point, float margin, float seconds) {
    const float halfArc = MathUtils::toRad(settings_.arc) / 2, halfWidth = settings_.width / 2;
    const float middle = planet_->getRadius() + settings_.offset + halfWidth;
    const float angle = getBody()->GetAngle() + MathUtils::toRad(settings_.speed) * seconds + halfArc;
    const Vec2 place = (point - getPosition()).rotated(-angle);
    return std::abs(place.length() - middle) < halfWidth + margin &&
           std::abs(place.angle()) < halfArc + margin / middle;
}

// A ship that slides along a wall into the band touches both for a moment, and bounces back: that is no pinch.
bool Collider::isPinchingShip() {
    constexpr int STEPS_OF_A_PINCH = 4;
    bool atWall = false;
    for (b2ContactEdge* edge = running::ship()->getBody()->GetContactList(); edge; edge = edge->next) {
        // Box2D also lists contacts whose bounding boxes merely overlap, so touching has to be
        // asked for. A static body counts as a wall.
        atWall |= edge->contact->IsTouching() && edge->other->GetType() == b2_staticBody;
    }
    const uint64_t step = running::physics()->getCollisionWorldTimeStepSupplier()->getStepCount();
    // Several contacts may report within one step, which must count once.
    if (!atWall || step == lastPinch_) return false;
    // exchange stores this step and gives the previous one. One missed step doesn't break the row:
    // steps 10, 11, 13 and 14 count 1 to 4 and make a pinch, whereas 16 after 13 starts again at
    // 1.
    pinchedSteps_ = step - std::exchange(lastPinch_, step) <= 2 ? pinchedSteps_ + 1 : 1;
    return pinchedSteps_ >= STEPS_OF_A_PINCH;
}

}  // namespace vashtel
