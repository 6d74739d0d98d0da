#include "kavotrine/model/birds/PlayerBird.h"

#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/utils/render/ActionUtils.h"
#include "wires/model/wire/WireLink.h"

#include <box2d/box2d.h>

namespace kavotrine {

namespace {

// The hole that the bird makes: the link and its neighbours.
void hideAround(wires::WireLink* link) {
    link->setOpacity(0);
    for (const b2JointEdge* edge = link->getBody()->GetJointList(); edge; edge = edge->next) {
        const auto* holder = muvex::CollisionEntityHolder::of(edge->other);
        if (holder && dynamic_cast<wires::WireLink*>(holder->entity)) holder->entity->setOpacity(0);
    }
}

}  // namespace

PlayerBird* PlayerBird::create() {
    auto* bird = engine::autoreleased(new PlayerBird);
    bird->init();
    return bird;
}

bool PlayerBird::init() {
    wires::PlayerBird::init();
    setName("player");
    getBody()->SetFixedRotation(true);
    figure_ = wires::BirdSkeleton::create("test/simpleBird.png");
    wear(figure_);
    return true;
}

void PlayerBird::reset() {
    wires::PlayerBird::reset();
    figure_->stopAllActions();
    figure_->setOpacity(255);
    figure_->makeNormal();
}

void PlayerBird::onElectrocute() {
    muvex::actionhelper::newaction()->fadeout(0.5f)->run(figure_);
    figure_->electrocute();
}

void PlayerBird::onTouchWire(wires::WireLink* link) {
    if (!link->hasJoint()) return;
    hideAround(link);
    if (breakWireAt(link) && !figure_->isSad()) figure_->makeHappy();
    if (link->isElectrified()) electrocute();
}

}  // namespace kavotrine
