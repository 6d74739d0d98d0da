/*
 * Ties later work and input to a node's time on stage: callLater() wraps its function with
 * whileOnStage(), so the check is made when the time comes, not when the call is scheduled.
 */
#include "common/view/OnStage.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"
#include "muvex/model/events/EventScheduler.h"

namespace common {

std::function<void()> whileOnStage(engine::Node* owner, std::function<void()> function) {
    return [owner = engine::RefPtr(owner), function = std::move(function)] {
        if (owner->isRunning()) function();
    };
}

muvex::Cancellable* callLater(engine::Node* owner, float seconds, std::function<void()> function) {
    return muvex::EventScheduler::scheduleFunction(whileOnStage(owner, std::move(function)), seconds);
}

void stopInput(engine::Node* screen) {
    engine::InputDispatcher::get().pauseNode(screen);
    // Goes down through children's children too, but only those present now.
    for (engine::Node* child : screen->getChildren()) stopInput(child);
}

}  // namespace common
