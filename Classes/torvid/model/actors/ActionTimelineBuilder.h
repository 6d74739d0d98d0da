#pragma once

#include "torvid/model/actors/ActionTimeline.h"

namespace torvid::model {

// Writes an actor's timeline, one step after the other. The timeline keeps the actor, so its steps may point to him.
class ActionTimelineBuilder {
public:
    enum Rounds { ONCE, LOOP };
    enum Start { NOW, QUEUED };  // queued: when the figure has ended what it plays

    explicit ActionTimelineBuilder(ActionObject* actor) : object_(actor) {}

    // The next step comes so many seconds later. For one that plays once, 0 means its own length.
    void createAnimation(const std::string& name, Rounds rounds, float seconds, Start start = NOW);
    void createState(const std::string& name);
    // The flag of these two says whether the timeline runs forward.
    void createCondition(std::function<bool(bool)> isMet);  // a moment later, and nothing goes on until it is met
    void createFunction(std::function<void(bool)> function);
    void createAction(engine::Action* action);  // on his figure; the next step comes at its end

    ActionTimeline* build();  // once; from then on the figure lives on the timeline's clock

private:
    ActionObject* object_;
    engine::RefPtr<action::Timeline> timeline_ = engine::autoreleased(new action::Timeline);
    action::TimelineTimeUnit unit_;
    float lastCondition_ = -1;   // its time
    std::string lastAnimation_;  // both for the way back
    std::string lastState_;
};

}  // namespace torvid::model
