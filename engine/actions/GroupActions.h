#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"

#include <vector>

namespace engine {

// Actions made of actions. Leftover time is handed on, and instant steps run in the tick in which the step before
// them ends. All can be driven from outside by update(progress), in jumps and backwards.

class Sequence : public IntervalAction {
public:
    static Sequence* create(const std::vector<FiniteAction*>& steps);
    Sequence* clone() const override;
    Sequence* reverse() const override;  // null when a step has no way back
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;

private:
    std::vector<RefPtr<FiniteAction>> steps_;
    int current_ = -1;  // the step that has been started and not stopped; -1: none
    float progress_ = 0;
};

// All at the same time; lasts as long as its longest member.
class Spawn : public IntervalAction {
public:
    static Spawn* create(const std::vector<FiniteAction*>& members);
    Spawn* clone() const override;
    Spawn* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;

private:
    std::vector<RefPtr<FiniteAction>> members_;
    std::vector<bool> ended_;
};

class Repeat : public IntervalAction {
public:
    static Repeat* create(FiniteAction* action, int times);  // 0 ends at once
    Repeat* clone() const override;
    Repeat* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;

private:
    RefPtr<FiniteAction> action_;
    int times_ = 0;
    int done_ = 0;
};

class RepeatForever : public IntervalAction {
public:
    static RepeatForever* create(FiniteAction* action);
    RepeatForever* clone() const override;
    RepeatForever* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void step(float dt) override;
    bool isDone() const override { return false; }

private:
    RefPtr<FiniteAction> action_;
};

// Runs an action on another node than the one that runs this.
class Targeted : public IntervalAction {
public:
    static Targeted* create(Node* node, FiniteAction* action);
    ~Targeted() override;
    Targeted* clone() const override;
    Targeted* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void update(float progress) override;

private:
    Node* node_ = nullptr;  // retained
    RefPtr<FiniteAction> action_;
};

}  // namespace engine
