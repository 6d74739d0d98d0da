#pragma once

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Something that happens to a node over time. A node runs it through its action manager.
class Action : public Ref {
public:
    static constexpr int NO_TAG = -1;

    virtual Action* clone() const = 0;                   // without a target; the tag isn't copied
    virtual Action* reverse() const { return nullptr; }  // null when there is no way back
    virtual bool isDone() const { return true; }

    // Called before the first step.
    virtual void startWithTarget(Node* target) { originalTarget_ = target_ = target; }
    // Called when it is over or taken away.
    virtual void stop() { target_ = nullptr; }
    virtual void step(float) {}
    virtual void update(float) {}  // progress from 0 to 1

    Node* getTarget() const { return target_; }
    void setTarget(Node* target) { target_ = target; }
    Node* getOriginalTarget() const { return originalTarget_; }
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }

private:
    Node* target_ = nullptr;          // not retained: it runs the action
    Node* originalTarget_ = nullptr;  // stays after the end
    int tag_ = NO_TAG;
};

// An action that ends by itself.
class FiniteAction : public Action {
public:
    FiniteAction* clone() const override = 0;
    FiniteAction* reverse() const override { return nullptr; }
    float getDuration() const { return duration_; }
    void setDuration(float seconds) { duration_ = seconds; }

protected:
    float duration_ = 0;  // seconds
};

// Takes a time: step() turns time into progress and calls update() with it. The first step counts as time 0.
class IntervalAction : public FiniteAction {
public:
    IntervalAction* clone() const override = 0;
    IntervalAction* reverse() const override { return nullptr; }

    virtual bool initWithDuration(float seconds);  // false for a time that is no number
    void startWithTarget(Node* target) override;
    void step(float dt) override;  // dt may be negative; time below 0 shows the beginning
    bool isDone() const override { return done_; }
    float getElapsed() const { return static_cast<float>(elapsed_); }

protected:
    double elapsed_ = 0;  // seconds; so exact that sixty frames make one second
    bool firstTick_ = true;
    bool done_ = false;
};

// Happens at once, in the tick in which the step before it ends.
class InstantAction : public FiniteAction {
public:
    InstantAction* clone() const override = 0;
    InstantAction* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void step(float dt) override;
    bool isDone() const override { return done_; }

private:
    bool done_ = false;
};

}  // namespace engine
