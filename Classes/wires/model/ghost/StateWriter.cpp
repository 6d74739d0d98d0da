/*
 * Watches the bird's hop and collision counters and pushes a stamped state to the timeline when
 * one has changed. setContext takes the counters as they stand, and the step supplier must be set
 * before the first change is seen.
 */
#include "wires/model/ghost/StateWriter.h"

#include "muvex/model/path/Path.h"
#include "wires/model/player/PlayerBird.h"

#include <box2d/box2d.h>

namespace wires::ghost {

void StateWriter::setContext(StateWriterContext context) {
    context_ = std::move(context);
    lastHop_ = context_.bird->getHopSequence();
    lastCollision_ = context_.bird->getCollisionSequence();
}

void StateWriter::updateFrame() {
    const int hop = context_.bird->getHopSequence(), collision = context_.bird->getCollisionSequence();
    // Returning here leaves lastCollision_ alone: if both counters rise at once, the hop is saved
    // now and the touch on the next call, with the body as it is by then.
    if (std::exchange(lastHop_, hop) != hop) return saveHopState();
    if (std::exchange(lastCollision_, collision) != collision) saveNodeState();
}

void StateWriter::saveHopState() { context_.timeline->push({step_(), HopState{}}); }

void StateWriter::saveNodeState() {
    const b2Body* body = context_.bird->getBody();
    const b2Vec2 at = body->GetPosition(), speed = body->GetLinearVelocity();
    const int point = context_.path->getCurrentPathPoint()->getSequence();
    context_.timeline->push(
        {step_(), NodeState{at.x, at.y, speed.x, speed.y, point, context_.bird->getHorizontalDirection()}});
}

}  // namespace wires::ghost
