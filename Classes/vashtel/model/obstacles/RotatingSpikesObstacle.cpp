/*
 * Grows teeth one after another along the planet's rim, so that the row seems to wander round it.
 * A fully grown tooth calls for the next, and one that has shrunk away makes room for another, up
 * to MOST_TEETH at a time. The teeth come from a shared pool and have no bodies; update() finds a
 * hit by distance.
 */
#include "vashtel/model/obstacles/RotatingSpikesObstacle.h"

#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"

namespace vashtel {

namespace {

constexpr const char* TOOTH_PICTURE = "obstacles/rotatingSpike.png";
constexpr float TOOTH_SCALE = 2;

engine::Node* createTooth() {
    auto* tooth = muvex::ScreenObject::create();
    muvex::ContentLoader::init(tooth, TOOTH_PICTURE);
    // Anchored at the middle of its base, a tooth grows from the rim and not from its own centre.
    tooth->setAnchorPoint({0.5f, 0});
    return tooth;
}

}  // namespace

RotatingSpikesObstacle* RotatingSpikesObstacle::create() {
    auto* spikes = new RotatingSpikesObstacle;
    spikes->setColor(ObstacleManager::generateObstacleColor());
    return engine::created(spikes, spikes->init());
}

void RotatingSpikesObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    addDimPlanetAttachement();
    planet->addChild(this);
    spikeHalfWidth_ = muvex::ContentLoader::getTextureRect(TOOTH_PICTURE).size.width / 2 * TOOTH_SCALE;
    tryAddSpike();
    scheduleUpdate();
}

void RotatingSpikesObstacle::detachFromPlanet() {
    // Leaving the view also hands the teeth back to the pool, which goes by whether a node has a
    // parent.
    for (ScreenObject* spike : spikes_) spike->removeFromView();
    spikes_.clear();
    Obstacle::detachFromPlanet();
}

// The teeth run actions of their own, which pausing this node alone would not stop.
void RotatingSpikesObstacle::pause() {
    Obstacle::pause();
    for (ScreenObject* spike : spikes_) spike->pause();
}

void RotatingSpikesObstacle::resume() {
    Obstacle::resume();
    for (ScreenObject* spike : spikes_) spike->resume();
}

void RotatingSpikesObstacle::tryAddSpike() {
    if (spikes_.size() >= MOST_TEETH) return;
    auto* spike = static_cast<ScreenObject*>(
        running::model()->getObstacleManager()->getNodeCache("rotatingSpikes", createTooth)->get());
    spike->setColor(getColor());
    // Rotation is in clockwise degrees: at angle 0, on the planet's right, it is -90, which turns
    // a picture that points up to the left.
    spike->setRotation(muvex::MathUtils::fromRad(-PI / 2 - nextAngle_));  // its tip to the centre
    spike->hook()
        .pos(planet_->getPosition() + engine::Vec2::forAngle(nextAngle_) * planet_->getRadius())
        .zOrder(10)
        .view();
    spikes_.pushBack(spike);
    // Puts neighbouring bases one full tooth width apart. With a half width of 20 and a radius of
    // 100, the step is 2 * asin(0.2), about 0.4 radians or 23 degrees. The half width mustn't
    // exceed the radius, or asin has no result.
    nextAngle_ += 2 * std::asin(spikeHalfWidth_ / planet_->getRadius());

    growAndShrink(
        spike, TOOTH_SCALE, [this] { tryAddSpike(); }, [this, spike] { retire(spike); });
}

void RotatingSpikesObstacle::growAndShrink(Node* tooth, float scale, std::function<void()> onGrown,
                                           std::function<void()> onGone) {
    tooth->setScale(0);
    // A life lasts 0.25 + 1 + 0.25 = 1.5 seconds, and onGrown comes after the first quarter
    // second.
    auto* life = muvex::actionhelper::newaction()->sequence()->scaleto(0.25f, scale)->func(onGrown);
    life->delay(1)->scaleto(0.25f, 0)->func(onGone)->end()->run(tooth);
}

void RotatingSpikesObstacle::retire(ScreenObject* spike) {
    // Erased first, or a full row would make tryAddSpike() turn back.
    spikes_.eraseObject(spike);
    tryAddSpike();  // while this one is still taken: its action is running
    spike->removeFromView();
}

void RotatingSpikesObstacle::update(float) {
    if (!isWatchingShip()) return;
    const float reach = spikeHalfWidth_ + muvex::nodehelper::width(running::ship()) / 2;
    for (const ScreenObject* spike : spikes_) {
        const engine::Vec2 ship = running::ship()->getPosition() - spike->getPosition();
        // Negative when the ship is on the planet's side of the tooth's base. With the planet at 0
        // and a tooth at 100 to its right, a ship at 90 gives -10 * 100 and can be hit, while one
        // at 110 passes outside unharmed.
        const bool fromInside = ship.dot(spike->getPosition() - planet_->getPosition()) < 0;
        if (fromInside && ship.length() < reach) return destroyShip();
    }
}

}  // namespace vashtel
