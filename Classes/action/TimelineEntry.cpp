/*
 * Carries out what entries do when the playhead crosses them, and undoes it on the way back.
 * Intervals are met by their start going forward and by their end going back, while instants keep
 * a flag so that a repeat in the same direction does nothing. An action entry starts a fresh run,
 * brings it up to the playhead and then leaves it to the node's action manager. Entries that
 * replace a state restore one given at construction, not one read from the node, apart from the
 * loop flag of an animation.
 */
#include "action/TimelineEntry.h"

#include "engine/frame/ActionManager.h"
#include "engine/scene/Sprite.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/model/actions/NodeActions.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/spritehelper.h"

#include <cmath>
#include <utility>

namespace action {

using namespace engine;
using namespace muvex;

// --- Intervals ---

bool IntervalTimelineEntry::isChangedInside(float from, float to) {
    if (start_ == end_) return false;
    return from <= to ? start_ <= from && to <= end_ : from >= end_ && to <= start_;
}

bool IntervalTimelineEntry::isChangedBetween(float start, float end, float from, float to) {
    // Half open, so that moves that meet at a border change the entry once. For an interval from 2
    // to 5, the move 1 to 2 doesn't start it but 2 to 3 does; going back, 6 to 5 leaves it alone
    // and 5 to 4 enters it.
    if (from < to) return start >= from && start < to;
    return from > to && end > to && end <= from;
}

SoundTimelineEntry::SoundTimelineEntry(const std::string& path, float start, float duration)
    : IntervalTimelineEntry(start, start + duration), path_(path) {}

void SoundTimelineEntry::change(float from, float to) { Assertion::make(from != to); }

ActionTimelineEntry::ActionTimelineEntry(Node* node, FiniteAction* action, float start)
    : IntervalTimelineEntry(start, start + (action ? action->getDuration() : 0)), node_(node), template_(action) {}

ActionTimelineEntry::~ActionTimelineEntry() = default;

bool ActionTimelineEntry::isRunning() const {
    // An action that was stopped from elsewhere is no longer held by the manager, so it doesn't
    // count as running.
    return running_ && node_->getActionManager()->holds(running_) && !running_->isDone();
}

// A run that was left exactly at one of its ends isn't over, and the playhead has carried it to the other one.
bool ActionTimelineEntry::hasJustPassed(bool forward) const {
    const auto* last = dynamic_cast<const BoundAwareIntervalAction*>(running_.get());
    if (!last || !last->isDone()) return false;
    const bool isBackwards = dynamic_cast<const NegateTime*>(last);
    // A backward run has its far end at the action's start, hence the comparison. Take an action
    // from 2 to 3 left exactly at 3: a move back to 1.9 has already run it past its start, so
    // isAtEnd is false, which matches the direction, and change() starts nothing.
    const bool isAtEnd = last->isAtFarEnd() != isBackwards;
    return isAtEnd == forward;
}

void ActionTimelineEntry::change(float from, float to) {
    // A run that is still going has been stepped by the action manager in this move already.
    if (!Assertion::make(from != to) || !node_ || !template_ || isRunning()) return;

    const bool forward = from < to;
    if (hasJustPassed(forward)) return;
    running_ = nullptr;
    // The template itself is never run, so it can be played again in either direction.
    const AtomicRef<FiniteAction*> played = forward ? template_->clone() : template_->reverse();
    if (!Assertion::make(played != nullptr, "an action without a way back")) return;

    // Actions of one moment happen now, the others go on with the timeline from here.
    float elapsed = 0;
    if (dynamic_cast<InstantAction*>(played.get())) {
        running_ = played;
    } else if (forward) {
        running_ = BoundAwareIntervalAction::create(played);
        // A move from 1 to 2.5 over a start at 2 leaves 0.5 seconds to catch up. Going back, a
        // move from 5.5 to 4.8 over an end at 5 gives -0.2.
        elapsed = to - getStartTime();
    } else {
        running_ = NegateTime::create(played);
        elapsed = to - getEndTime();
    }
    Assertion::make(running_->getDuration() == template_->getDuration());

    // Also for a node that is out of the tree now: its actions are to be right when it comes back.
    node_->getActionManager()->run(running_, node_.get(), false);
    running_->step(0);
    if (elapsed != 0) running_->step(elapsed);
    // running_ is kept although the action is stopped, because hasJustPassed() looks at it on a
    // later move.
    if (running_->isDone()) node_->stopAction(running_);
}

void ActionTimelineEntry::setInactive() {
    const AtomicRef<FiniteAction*> last = std::exchange(running_, nullptr);
    if (last && !last->isDone()) node_->stopAction(last);
}

// --- Instants ---

void InstantTimelineEntry::change(float from, float to) {
    // A move without length counts as forward; an instant added right at the playhead gets one.
    const bool forward = to >= from;
    if (forward == active_) return;
    // Set before the call, so that isActive() is already right inside a callback.
    active_ = forward;
    setActive(forward, from, to);
}

void InstantTimelineEntry::leave(float now) {
    // An entry that hasn't happened has nothing to undo.
    if (std::exchange(active_, false)) setActive(false, now, now);
}

FunctionTimelineEntry::FunctionTimelineEntry(std::function<void(bool)> callback, float time)
    : InstantTimelineEntry(time), callback_(std::move(callback)) {}

void FunctionTimelineEntry::setActive(bool active, float, float) { callback_(active); }

BlockingFunctionTimelineEntry::BlockingFunctionTimelineEntry(std::function<bool(bool)> condition, float time)
    : InstantTimelineEntry(time), condition_(std::move(condition)) {}

// Asked again whenever a walk reaches the entry, so the condition can be called many times before
// it lets the playhead through.
bool BlockingFunctionTimelineEntry::isBlocking(bool forward) { return !condition_(forward); }

ChangeAnimationTimelineEntry::ChangeAnimationTimelineEntry(SkeletonNode* skeleton, const std::string& fromAnimation,
                                                           const std::string& toAnimation, float time, bool loop,
                                                           bool queue)
    : InstantTimelineEntry(time),
      skeleton_(skeleton),
      fromAnimation_(fromAnimation),
      toAnimation_(toAnimation),
      loop_(loop),
      queue_(queue) {}

ChangeAnimationTimelineEntry::~ChangeAnimationTimelineEntry() = default;

void ChangeAnimationTimelineEntry::setActive(bool active, float, float to) {
    if (!skeleton_) return;
    if (active) {
        const SkeletonNode::Playing* before = skeleton_->getPlaying();
        // Has to be read before the animation is replaced, as the way back needs it.
        previousLoop_ = before && before->loop;
        queue_ ? skeleton_->queueAnimation(toAnimation_, loop_) : skeleton_->setAnimation(toAnimation_, loop_);
        return;
    }

    skeleton_->setAnimation(fromAnimation_, previousLoop_);
    const SkeletonNode::Playing* restored = skeleton_->getPlaying();
    const float speed = skeleton_->getTimeScale();
    // Puts the restored animation at the phase it would have had if it had looped since the
    // timeline's 0. With speed 2, time 5 and a length of 3, 10 leaves 1, and an update of 0.5
    // seconds gets there. A length or speed of 0 would break the division.
    if (restored && restored->end != 0 && speed != 0) skeleton_->update(std::fmod(speed * to, restored->end) / speed);
}

NodeVisibilityTimelineEntry::NodeVisibilityTimelineEntry(Node* node, bool visible, float time)
    : InstantTimelineEntry(time), node_(node), visible_(visible) {}

NodeVisibilityTimelineEntry::~NodeVisibilityTimelineEntry() = default;

// Undoing sets the opposite of visible_, whatever the node showed before.
void NodeVisibilityTimelineEntry::setActive(bool active, float, float) { node_->setVisible(active == visible_); }

// Shared by all entries. The third one made ranks 10003 if it brings a node in, and 9997 if it
// takes one out.
int NodeExistenceTimelineEntry::zOrderIndexGenerator = 0;

NodeExistenceTimelineEntry::NodeExistenceTimelineEntry(Node* node, bool exists, float time, Node* parent)
    : InstantTimelineEntry(time), node_(node), zOrderIndex_(++zOrderIndexGenerator), exists_(exists), parent_(parent) {}

NodeExistenceTimelineEntry::~NodeExistenceTimelineEntry() = default;

void NodeExistenceTimelineEntry::setActive(bool active, float from, float to) {
    // An entry at 5 in a move to 6 gives 1: a node that comes in still has to live that second.
    // For one that goes out the sign is turned, which takes back the second that it was updated
    // too far.
    float missed = to - getStartTime();  // of the node's own time
    if (active == exists_) {
        if (node_->getParent() || !Assertion::make(parent_ != nullptr)) return;
        parent_->addChild(node_);
    } else {
        // False keeps the node's actions, which are needed when it returns.
        node_->removeFromParent(false);
        missed = -missed;
        // Its actions go on with the timeline, so that they are right when it comes back.
        nodehelper::doEnumerateChildren(node_, [](Node* node) {
            if (ActionManager* manager = node->getActionManager()) manager->resumeNode(node);
            return true;
        });
    }
    if (Assertion::make(from != to)) node_->update(missed);
}

SpriteImageSwapTimelineEntry::SpriteImageSwapTimelineEntry(Sprite* sprite, const std::string& fromImage,
                                                           const std::string& toImage, float time)
    : InstantTimelineEntry(time), sprite_(sprite), fromImage_(fromImage), toImage_(toImage) {}

SpriteImageSwapTimelineEntry::~SpriteImageSwapTimelineEntry() = default;

void SpriteImageSwapTimelineEntry::setActive(bool active, float, float) {
    if (sprite_) spritehelper::set(sprite_.get())->reinit(active ? toImage_ : fromImage_);
}

}  // namespace action
