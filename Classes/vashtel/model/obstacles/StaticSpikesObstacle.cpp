/*
 * Puts a turning, pulsing ring of spikes on the planet's centre and destroys the ship when it
 * comes too near. The motion is an endless action; the danger is a plain distance test that update
 * makes each frame.
 */
#include "vashtel/model/obstacles/StaticSpikesObstacle.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/nodehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"

namespace vashtel {

StaticSpikesObstacle* StaticSpikesObstacle::create() {
    auto* spikes = new StaticSpikesObstacle;
    return engine::created(spikes, spikes->initTinted("candy/spike.png", 0));
}

// Both sequences last 2 + 1 seconds, so growth and turn stay in step. The random peak is drawn
// once, when the action is built, and repeats on each lap.
engine::Action* StaticSpikesObstacle::getSpikeAction(float scale) {
    // clang-format off
    return muvex::actionhelper::newaction()->forever()->spawn()
        ->sequence()->scaleto(2, scale * (1.2f + 0.2f * chance()))->easesineout()
                    ->scaleto(1, scale)->easebackout()->end()
        ->sequence()->rotateby(2, 360)->easesineout()->rotateby(1, 180)->easebackout()->end()
        ->end()->end()->getaction();
    // clang-format on
}

void StaticSpikesObstacle::attachToPlanet(Planet* planet) {
    settleOn(planet);
    muvex::ResolutionUtil::scaleNodeToWidth(this, 2.2f * Planet::getOuterCoreRadius());
    addCentred(planet, this);
    addDimPlanetAttachement();
    // The scale is read after the fitting above, since the pulse returns to this value.
    runAction(getSpikeAction(getScale()));
    scheduleUpdate();
}

void StaticSpikesObstacle::update(float) {
    if (!isWatchingShip()) return;
    // Touching circles would need a factor of 0.5; with 0.4 they must overlap. Widths of 100 and
    // 30 give 52, not 65.
    const float reach =
        0.4f * (muvex::nodehelper::width(this) * planet_->getFullScale() + muvex::nodehelper::width(running::ship()));
    if (running::ship()->getPosition().distance(planet_->getPosition()) < reach) destroyShip();
}

}  // namespace vashtel
