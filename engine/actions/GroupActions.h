#pragma once

#include "engine/frame/Action.h"
#include "engine/scene/Node.h"

#include <cstdint>
#include <vector>

namespace engine {

// Actions made of actions. Leftover time is handed on, and instant steps run in the tick in which the step before
// them ends. All can be driven from outside by update(progress), in jumps and backwards: what lies behind the given
// moment is done, what lies before it is undone. A group that holds an endless loop is endless itself.
class GroupAction : public IntervalAction {
public:
    void startWithTarget(Node* target) override;
    void stop() override;
    void step(float dt) override;
    void update(float progress) override;

    virtual void seek(double seconds) = 0;  // to this moment of its own time; a little past the ends is fine
    virtual void rewind() = 0;              // as if it had never begun

protected:
    // One of the actions that a group is made of.
    struct Member {
        explicit Member(FiniteAction* action = nullptr, double start = 0);
        double length() const { return group ? group->length_ : action->getDuration(); }
        void seek(double seconds) const;
        void undo(Node* target) const;

        RefPtr<FiniteAction> action;
        GroupAction* group;  // the same, when it is one
        double start;        // seconds after the group's
    };

    // Changes whenever the group is started or stopped. A callback may do both: after each member's step the group
    // looks whether it still is in the same run.
    unsigned run_ = 0;

    void setLength(double seconds);
    double length_ = 0;  // the duration, but exact: long groups of short steps would lose their end otherwise

private:
    double time_ = 0;
};

class Sequence : public GroupAction {
public:
    static Sequence* create(const std::vector<FiniteAction*>& steps);
    Sequence* clone() const override;
    Sequence* reverse() const override;  // null when a step has no way back
    void startWithTarget(Node* target) override;
    void stop() override;
    void seek(double seconds) override;
    void rewind() override;

private:
    void begin();

    std::vector<Member> steps_;
    std::size_t current_ = 0;  // those before it are over
    bool started_ = false;     // the current one has been
};

// All at the same time; lasts as long as its longest member.
class Spawn : public GroupAction {
public:
    static Spawn* create(const std::vector<FiniteAction*>& members);
    Spawn* clone() const override;
    Spawn* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void seek(double seconds) override;
    void rewind() override;

private:
    struct Part {
        Member member;
        bool ended = false;
    };
    std::vector<Part> parts_;
};

// One action again and again.
class LoopAction : public GroupAction {
public:
    void startWithTarget(Node* target) override;
    void stop() override;
    void seek(double seconds) override;
    void rewind() override;

protected:
    void init(FiniteAction* action, std::int64_t times);
    FiniteAction* inner() const { return inner_.action; }

private:
    void begin();
    bool next(unsigned run);
    void previous();

    Member inner_;
    Member back_;  // the way back through a loop that was over; usually none
    std::int64_t times_ = 0;
    std::int64_t loop_ = 0;
    bool started_ = false;
};

class Repeat : public LoopAction {
public:
    static Repeat* create(FiniteAction* action, int times);  // 0 ends at once
    Repeat* clone() const override;
    Repeat* reverse() const override;

private:
    int count_ = 0;
};

// A loop without length runs once a tick.
class RepeatForever : public LoopAction {
public:
    static RepeatForever* create(FiniteAction* action);
    RepeatForever* clone() const override;
    RepeatForever* reverse() const override;
    bool isDone() const override { return false; }
};

// Runs an action on another node than the one that runs this.
class Targeted : public GroupAction {
public:
    static Targeted* create(Node* node, FiniteAction* action);
    Targeted* clone() const override;
    Targeted* reverse() const override;
    void startWithTarget(Node* target) override;
    void stop() override;
    void seek(double seconds) override;
    void rewind() override;

private:
    RefPtr<Node> node_;
    Member inner_;
};

}  // namespace engine
