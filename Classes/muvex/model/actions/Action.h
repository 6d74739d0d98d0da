#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

class GameActionManager;

// A step of a scripted sequence: a tutorial shows a hint, waits for a tap, calls a function. A step
// knows its successor, which starts when this one finishes. Steps are run through the session's
// GameActionManager.
class Action : public engine::Ref {
public:
    virtual void init() { resetFields(); }

    Action* tag(int tag);
    int getTag() const { return tag_; }

    void setNext(Action* next);
    Action* getNext() const { return next_.get(); }
    Action* getLast();  // the end of the chain that starts here

    void runAction();  // through the session's manager
    virtual void run();
    virtual void finish();
    virtual bool isRunning() { return running_; }
    virtual void start() = 0;
    virtual void end() {}  // the manager calls it when the step finishes
    virtual void schedule(GameActionManager*);
    virtual void resetFields();

protected:
    static int indexGenerator;

private:
    friend class GameActionManager;

    int tag_ = 0;
    bool running_ = false;
    AtomicRef<Action*> next_;
};

}  // namespace muvex
