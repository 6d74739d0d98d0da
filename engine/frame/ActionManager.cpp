/*
 * Keeps one entry for each started action, in a list for stepping and in two maps that find it by
 * node and by action. start() adds the entry, update() steps it, and end() retires it, whether the
 * action is done or was stopped. Calls to an action may come back into the manager and start, stop
 * or release things, so the maps are brought up to date before start and stop calls, and
 * references are held across them.
 */
#include "engine/frame/ActionManager.h"

#include "engine/base/CallList.h"
#include "engine/base/Log.h"
#include "engine/frame/Action.h"

#include <unordered_map>
#include <vector>

namespace engine {

// One action on one node. When it ends it leaves the maps at once and the list with the next sweep.
struct ActionManager::Running : Ref {
    RefPtr<Action> action;
    Node* node = nullptr;
    Ref* object = nullptr;  // the node, as something that can be kept alive
    bool paused = false;
    // Set while step() is under way. A nested update() skips such an entry, and end() leaves it to
    // the outer update() to tell the action.
    bool stepping = false;
    bool ended = false;
};

struct ActionManager::Lists {
    CallList<Running> all;
    // Both maps hold plain pointers. The list keeps the entries alive, and end() takes them out of
    // the maps before a sweep lets them go.
    std::unordered_map<const Node*, std::vector<Running*>> ofNode;
    std::unordered_map<const Action*, Running*> ofAction;
    std::size_t ended = 0;

    void end(Running& running) {
        running.ended = true;
        ofAction.erase(running.action);
        auto node = ofNode.find(running.node);
        std::erase(node->second, &running);
        if (node->second.empty()) ofNode.erase(node);

        // An action that is taking a step is told when it has returned from it.
        RefPtr<Action> action = running.action;
        if (!running.stepping) {
            running.action = nullptr;
            tell(*action, running);
        }
        // Sweeps as soon as more than half of the list has ended: of 10 entries the sixth does it,
        // as 6 * 2 is over 10.
        if (++ended * 2 > all.size()) sweep();
    }

    // When an action is restarted from within its own step, the old entry gets here after the new
    // run has begun; stop() would then clear the target of the new run.
    void tell(Action& action, const Running& running) {
        if (ofAction.count(&action)) return;  // has been started again
        if (running.object->isDying())
            action.setTarget(nullptr);  // there is nothing left that it could put in order
        else
            action.stop();
    }

    void sweep() {
        ended = 0;
        all.removeIf([](const Running& running) { return running.ended; });
    }
};

ActionManager* ActionManager::create() {
    auto* manager = new ActionManager;
    manager->autorelease();
    return manager;
}

ActionManager::ActionManager() : lists_(std::make_unique<Lists>()) {}
ActionManager::~ActionManager() { stopAll(); }

void ActionManager::start(Action* action, Node* node, Ref* object, bool paused) {
    if (!action || !node) return assertion();
    // The old entry may be the last holder, and stop() lets go of the action.
    RefPtr<Action> kept = action;
    // Has to come before the new entry is registered: stop() looks entries up by action and would
    // end the new one.
    stop(action);
    auto running = RefPtr<Running>::adopt(new Running);
    running->action = action;
    running->node = node;
    running->object = object;
    running->paused = paused;
    lists_->all.add(running);
    lists_->ofNode[node].push_back(running);
    lists_->ofAction[action] = running;
    action->startWithTarget(node);
}

void ActionManager::stop(Action* action) {
    auto found = lists_->ofAction.find(action);
    // The reference keeps the entry alive through end(), whose sweep may drop it from the list.
    if (found != lists_->ofAction.end()) lists_->end(*RefPtr<Running>(found->second));
}

void ActionManager::stopAll() {
    lists_->all.forEach([this](Running& running) {
        if (!running.ended) lists_->end(running);
    });
    // Started during this or an update that is still under way.
    while (!lists_->ofAction.empty()) lists_->end(*RefPtr<Running>(lists_->ofAction.begin()->second));
}

void ActionManager::stopAllOf(Node* node) {
    auto found = lists_->ofNode.find(node);
    if (found == lists_->ofNode.end()) return;
    // A copy, because end() erases from this very vector and removes it once it is empty. The
    // stop() of one action may also end others in the copy, hence the check below.
    std::vector<RefPtr<Running>> all(found->second.begin(), found->second.end());
    for (auto& running : all)
        if (!running->ended) lists_->end(*running);
}

void ActionManager::stopByTag(int tag, Node* node) {
    if (Action* action = findByTag(tag, node)) stop(action);
}

Action* ActionManager::findByTag(int tag, const Node* node) const {
    auto found = lists_->ofNode.find(node);
    if (found == lists_->ofNode.end()) return nullptr;
    for (Running* running : found->second)
        if (running->action->getTag() == tag) return running->action;
    return nullptr;
}

std::size_t ActionManager::countOf(const Node* node) const {
    auto found = lists_->ofNode.find(node);
    return found == lists_->ofNode.end() ? 0 : found->second.size();
}

bool ActionManager::holds(const Action* action) const { return lists_->ofAction.count(action) > 0; }

void ActionManager::pauseNode(Node* node) {
    auto found = lists_->ofNode.find(node);
    if (found == lists_->ofNode.end()) return;
    for (Running* running : found->second) running->paused = true;
}

void ActionManager::resumeNode(Node* node) {
    auto found = lists_->ofNode.find(node);
    if (found == lists_->ofNode.end()) return;
    for (Running* running : found->second) running->paused = false;
}

void ActionManager::update(float dt) {
    RefPtr<ActionManager> self = this;  // an action may let go of the last holder
    lists_->all.forEach([this, dt](Running& running) {
        if (running.ended || running.paused || running.stepping) return;
        RefPtr<Ref> node = running.object;
        RefPtr<Action> action = running.action;
        running.stepping = true;
        action->step(dt);
        running.stepping = false;
        // Ended from within its own step: the maps are clear already and only the action has to be
        // told. Calling end() here would count the entry twice.
        if (running.ended) {
            running.action = nullptr;
            lists_->tell(*action, running);
        } else if (action->isDone()) {
            lists_->end(running);
        }
    });
    if (lists_->ended > 0) lists_->sweep();
}

}  // namespace engine
