/*
 * Replays a recorded run on a ghost bird while stepping the world it flies in. The supplier cuts
 * frame time into fixed steps and, before each, has the reader apply the states that have come
 * due. Between two states physics alone moves the bird, so the steps must be counted as they were
 * in the recording.
 */
#include "wires/model/ghost/StateReader.h"

#include "engine/physics/Physics.h"
#include "muvex/model/path/Path.h"
#include "wires/model/player/Hopper.h"

#include <box2d/box2d.h>

namespace wires::ghost {

StateReader* StateReader::create(const StateReaderContext& context) {
    auto* reader = engine::autoreleased(new StateReader);
    reader->setContext(context);
    return reader;
}

void StateReader::applyState(const State& state) {
    const auto* node = std::get_if<NodeState>(&state.what);
    if (!node) return context_.bird->hop();
    b2Body* body = context_.bird->getBody();
    engine::physics::setTransform(body, {node->x, node->y}, 0);
    body->SetLinearVelocity({node->vx, node->vy});
    context_.bird->setHorizontalDirection(node->direction);
    context_.path->advanceToPoint(node->pathPoint);
}

muvex::CollisionWorldTimeStepSupplier* StateReader::createCollisionWorldTimeStepSupplier() {
    return StateReaderCollisionWorldTimeStepSupplier::create(this);
}

StateReaderCollisionWorldTimeStepSupplier* StateReaderCollisionWorldTimeStepSupplier::create(StateReader* reader) {
    auto* supplier = engine::autoreleased(new StateReaderCollisionWorldTimeStepSupplier);
    supplier->reader_ = reader;
    return supplier;
}

void StateReaderCollisionWorldTimeStepSupplier::step(float dt, b2World* world) {
    // A frame counts for 25 ms at most: after a hitch of 0.1 s the ghost falls behind instead of
    // racing to catch up.
    dt = std::min(dt, 0.025f);
    time_ += dt;
    // Time short of a full step stays in accumulator_ for the next frame. States go in before the
    // step, several at once if they share a number.
    for (accumulator_ += dt; accumulator_ >= stepDuration_; accumulator_ -= stepDuration_) {
        while (reader_->isNextDue(static_cast<int64_t>(stepCount_))) reader_->applyState(reader_->next());
        engine::physics::step(world, stepDuration_);
        ++stepCount_;
    }
}

}  // namespace wires::ghost
