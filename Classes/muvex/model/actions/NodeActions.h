#pragma once

#include "engine/frame/Action.h"
#include "engine/math/Size.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>

namespace engine {
class Node;
}

namespace muvex {

// Actions that the framework adds to the engine's. The action builder makes most of them.

// Calls a function every frame with the progress from 0 to 1.
class UpdateAction : public engine::IntervalAction {
public:
    static UpdateAction* create(float duration, const std::function<void(float)>& callback);
    bool initWithDuration(float duration, const std::function<void(float)>& callback);

    UpdateAction* clone() const override;
    UpdateAction* reverse() const override { return nullptr; }
    void update(float progress) override;

private:
    std::function<void(float)> callback_;
};

// Follows another node until that node leaves its parent. Each frame closes `factor` of the way to
// the goal, whatever the frame rate.
class FollowNode : public engine::IntervalAction {
public:
    static FollowNode* create(engine::Node* followed, const engine::Vec2& offset, float factor);
    bool init(engine::Node* followed, const engine::Vec2& offset, float factor);

    FollowNode* clone() const override;
    FollowNode* reverse() const override { return nullptr; }
    bool isDone() const override;
    void step(float dt) override;

private:
    AtomicRef<engine::Node*> followed_;
    engine::Vec2 offset_;
    float factor_ = 0;
};

// Animates a node's content size.
class ResizeTo : public engine::IntervalAction {
public:
    static ResizeTo* create(float duration, float size) { return create(duration, size, size); }
    static ResizeTo* create(float duration, float width, float height);
    bool initWithDuration(float duration, float size) { return initWithDuration(duration, size, size); }
    bool initWithDuration(float duration, float width, float height);

    ResizeTo* clone() const override;
    ResizeTo* reverse() const override { return nullptr; }
    void startWithTarget(engine::Node* target) override;
    void update(float progress) override;

private:
    engine::Size start_;
    engine::Size end_;
    engine::Size change_;
};

// Takes its target, a screen object, out of the session's view.
class RemoveFromView : public engine::InstantAction {
public:
    static RemoveFromView* create();
    bool init() { return true; }

    RemoveFromView* clone() const override { return create(); }
    RemoveFromView* reverse() const override { return create(); }
    void update(float progress) override;
};

// Ends the physics body of its target, a collision entity.
class FreeBody : public engine::InstantAction {
public:
    static FreeBody* create();
    bool init() { return true; }

    FreeBody* clone() const override { return create(); }
    FreeBody* reverse() const override { return nullptr; }
    void update(float progress) override;
};

class SetZOrder : public engine::InstantAction {
public:
    static SetZOrder* create(int z);
    bool init(int z);

    SetZOrder* clone() const override { return create(zOrder_); }
    SetZOrder* reverse() const override { return nullptr; }
    void update(float progress) override;

private:
    int zOrder_ = 0;
};

// Lets a timeline drive an action with time steps of either sign: it ends at both ends of its time,
// where the engine's own interval actions only end at the far one.
class BoundAwareIntervalAction : public engine::IntervalAction {
public:
    static BoundAwareIntervalAction* create(engine::FiniteAction* action);
    virtual bool initWithAction(engine::FiniteAction* action);

    BoundAwareIntervalAction* clone() const override;
    engine::IntervalAction* reverse() const override;  // the inner action, without this wrapper
    bool isDone() const override { return ended_; }
    bool isAtFarEnd() const { return time_ >= getDuration(); }
    void startWithTarget(engine::Node* target) override;
    void stop() override;
    void step(float dt) override { advance(dt); }
    void update(float progress) override;

protected:
    void advance(float dt);

    AtomicRef<engine::FiniteAction*> inner_;

private:
    float time_ = 0;
    bool started_ = false;
    bool ended_ = false;
};

// The same with time running backwards.
class NegateTime : public BoundAwareIntervalAction {
public:
    static NegateTime* create(engine::FiniteAction* action);

    NegateTime* clone() const override;
    void step(float dt) override { advance(-dt); }
};

// Calls a function that is told whether the sequence around it runs backwards.
class ReversibleCallFunc : public engine::InstantAction {
public:
    static ReversibleCallFunc* create(const std::function<void(bool)>& callback, bool reversed);
    bool initWithFunction(const std::function<void(bool)>& callback, bool reversed);

    ReversibleCallFunc* clone() const override { return create(callback_, reversed_); }
    ReversibleCallFunc* reverse() const override { return create(callback_, !reversed_); }
    void update(float) override { execute(); }
    virtual void execute();

private:
    std::function<void(bool)> callback_;
    bool reversed_ = false;
};

}  // namespace muvex
