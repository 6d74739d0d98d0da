#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/actions/Action.h"

#include <functional>
#include <memory>

namespace muvex {

class Event;

// Shows a sprite in the session's scene and goes on at once.
class AddSpriteAction : public Action {
public:
    static AddSpriteAction* create();

    AddSpriteAction* sprite(engine::Sprite* sprite);
    AddSpriteAction* zOrder(int z);

    void start() override;
    void resetFields() override;

private:
    int zOrder_ = 0;
    AtomicRef<engine::Sprite*> sprite_;
};

// Runs an engine action on a sprite. The engine action stops when the step is destroyed.
class CallActionSpriteAction : public Action {
public:
    static CallActionSpriteAction* create();
    ~CallActionSpriteAction() override;

    CallActionSpriteAction* sprite(engine::Sprite* sprite);
    CallActionSpriteAction* action(engine::Action* action);
    CallActionSpriteAction* dontStopAction();  // lets it play on
    CallActionSpriteAction* wait();            // goes on when it has ended; an endless one never does

    void start() override;
    void resetFields() override;

private:
    AtomicRef<engine::Sprite*> sprite_;
    AtomicRef<engine::Action*> action_;
    bool keepRunning_ = false;
    bool wait_ = false;
    std::shared_ptr<bool> exists_ = std::make_shared<bool>(true);
};

class CallFuncAction : public Action {
public:
    static CallFuncAction* create();

    CallFuncAction* func(std::function<void()> callback);

    void start() override;
    virtual CallFuncAction* advanceAutomatically(bool advance);  // false: somebody else finishes the step

private:
    std::function<void()> callback_;
    bool advance_ = true;
};

// Waits for a time, or until the player taps.
class DelayAction : public Action {
public:
    static DelayAction* create();
    ~DelayAction() override;

    DelayAction* by(float seconds);
    DelayAction* advanceByTap();                              // any tap ends the wait ...
    DelayAction* tapFunction(std::function<bool()> accepts);  // ... or only a tap for which this is true

    void start() override;
    void resetFields() override;

private:
    float delay_ = 0;
    int engineTag_ = 0;
    AtomicRef<engine::Node*> stage_;  // where its clock runs
    bool advanceByTap_ = false;
    std::function<bool()> acceptsTap_;
};

// Finishes another running step, given itself or by its tag.
class EndAction : public Action {
public:
    static EndAction* create();

    EndAction* action(Action* target);
    EndAction* byTag(int tag);

    void start() override;
    void resetFields() override;

private:
    AtomicRef<Action*> target_;
    int targetTag_ = 0;
};

// Listens to an event; its callback, an end step or the game finishes it.
class EventAction : public Action {
public:
    static EventAction* create();
    ~EventAction() override;

    EventAction* func(std::function<void(Event*)> callback);
    EventAction* id(int eventId);

    void start() override;
    void resetFields() override;

private:
    std::function<void(Event*)> callback_;
    int eventId_ = 0;
};

// Fades a label in and, when something finishes the step, out again.
class LabelAction : public Action {
public:
    static LabelAction* create();
    ~LabelAction() override;

    LabelAction* label(engine::Label* label);
    LabelAction* tagNode(int tag);

    void start() override;
    void end() override;
    void resetFields() override;

private:
    void fadeLabelOut();

    AtomicRef<engine::Label*> label_;
    int nodeTag_ = 0;
};

// Starts another chain beside this one.
class SpawnAction : public Action {
public:
    static SpawnAction* create();

    SpawnAction* action(Action* action);

    void start() override;
    void resetFields() override;

private:
    AtomicRef<Action*> action_;
};

// Holds the chain until something finishes it.
class BlockAction : public Action {
public:
    static BlockAction* create();

    void start() override {}
};

}  // namespace muvex
