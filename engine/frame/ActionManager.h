#pragma once

#include "engine/base/Ref.h"

#include <memory>

namespace engine {

class Action;
class Node;

// Steps the actions of all nodes that use this manager. Starting an action calls nothing at once: its
// first step comes with the next update and counts as time 0. A node lives at least as long as its actions
// are being stepped.
class ActionManager : public Ref {
public:
    static ActionManager* create();
    ActionManager();
    ~ActionManager() override;

    void run(Action* action, Node* node, bool paused);
    void stop(Action* action);
    void stopAll();
    void stopAllOf(Node* node);
    void stopByTag(int tag, Node* node);  // the first one with this tag

    Action* findByTag(int tag, const Node* node) const;  // null when there is none
    std::size_t countOf(const Node* node) const;
    bool holds(const Action* action) const;

    void pauseNode(Node* node);
    void resumeNode(Node* node);

    virtual void update(float dt);  // dt may be negative

private:
    struct Running;
    std::unique_ptr<Running> running_;
};

}  // namespace engine
