#pragma once

#include "engine/base/Ref.h"

#include <memory>

namespace engine {

class Action;
class Node;

// Steps the actions of all nodes that use this manager, in the order in which they were started. Starting an
// action calls nothing at once: its first step comes with the next update and counts as time 0. A node is kept
// alive while one of its actions takes a step, and not otherwise: it stops them in its destructor.
class ActionManager : public Ref {
public:
    static ActionManager* create();
    ActionManager();
    ~ActionManager() override;

    // An action that runs already is taken from there and begins anew. (A template, because only the caller
    // knows what a node is.)
    template <typename T>
    void run(Action* action, T* node, bool paused) {
        start(action, node, node, paused);
    }
    void stop(Action* action);
    void stopAll();
    void stopAllOf(Node* node);
    void stopByTag(int tag, Node* node);  // the first one with this tag

    Action* findByTag(int tag, const Node* node) const;  // null when there is none
    std::size_t countOf(const Node* node) const;
    bool holds(const Action* action) const;  // also answers for an action that no longer exists

    // The actions that it has at this moment.
    void pauseNode(Node* node);
    void resumeNode(Node* node);

    virtual void update(float dt);  // dt may be negative

private:
    struct Running;
    struct Lists;
    void start(Action* action, Node* node, Ref* object, bool paused);

    std::unique_ptr<Lists> lists_;
};

}  // namespace engine
