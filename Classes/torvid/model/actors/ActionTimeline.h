/*
 * Ties a timeline to its actor and runs it at his own pace: with a speed of 2, a dt of 0.1 moves
 * it on by 0.2.
 */
#pragma once

#include "action/Timeline.h"
#include "torvid/model/actors/ActionObject.h"

namespace torvid::model {

// What one actor is going to do. It keeps him alive.
class ActionTimeline : public engine::Ref {
public:
    static ActionTimeline* create(ActionObject* actor, action::Timeline* timeline) {
        auto* made = engine::autoreleased(new ActionTimeline);
        made->object_ = actor;
        made->timeline_ = timeline;
        return made;
    }

    void advance(float dt) { timeline_->advance(dt * object_->speed); }
    // A condition still waiting at the end time would count as done too.
    bool isDone() const { return timeline_->getCurrentTime() == timeline_->getEndTime(); }

private:
    engine::RefPtr<ActionObject> object_;
    engine::RefPtr<action::Timeline> timeline_;
};

}  // namespace torvid::model
