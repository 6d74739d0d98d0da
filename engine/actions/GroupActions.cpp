/*
 * Combines actions one after the other, side by side, in loops or on another node, and can move
 * them through time in both directions. step() adds up the time and update() turns a progress into
 * seconds; both end in seek(), which each kind of group implements for its members. Going back
 * undoes members or plays them reversed. A member may stop or restart its own group while it runs,
 * so run_ changes with each start and stop, and the walks over members return as soon as it
 * differs from the value they began with.
 */
#include "engine/actions/GroupActions.h"

#include "engine/actions/StepActions.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {

constexpr double ENDLESS = std::numeric_limits<double>::infinity();
constexpr double CLOSE = 1e-5;          // seconds: times that differ by less are the same
constexpr double SHORTEST_LOOP = 1e-4;  // seconds: shorter ones count as having no length
constexpr int MANY = 10000;             // loops without length that may run in one go
constexpr std::int64_t FOREVER = std::numeric_limits<std::int64_t>::max();

}  // namespace

// One member

GroupAction::Member::Member(FiniteAction* action, double start)
    : action(action), group(dynamic_cast<GroupAction*>(action)), start(start) {}

// Groups get seconds, because an endless one has no progress and a double keeps long times exact.
// Other actions get a fraction of their length.
void GroupAction::Member::seek(double seconds) const {
    if (group) {
        group->seek(seconds);
        return;
    }
    const double length = this->length();
    // Close to the end the progress is exactly 1, so rounding can't leave the action just short of
    // it. This also keeps a length of 0 out of the division.
    const bool atEnd = std::abs(seconds - length) < CLOSE || length <= 0;
    action->update(atEnd ? 1.0f : static_cast<float>(seconds / length));
}

// Takes the action back to before its start and leaves it stopped. An instant action has no
// progress to return to, so its reverse is run instead; if it has none, its effect stays. Other
// actions go to progress 0 with the values they kept from their start.
void GroupAction::Member::undo(Node* target) const {
    action->setTarget(target);
    if (group) {
        group->rewind();
    } else if (dynamic_cast<InstantAction*>(action.get())) {
        if (const RefPtr<FiniteAction> back = action->reverse()) {
            back->startWithTarget(target);
            back->update(1);
            back->stop();
        }
    } else {
        action->update(0);
    }
    action->stop();
}

// What all groups share

void GroupAction::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    time_ = 0;
    // A seek() that is still running further up the call stack sees by this that its state is no
    // longer its own.
    ++run_;
}

void GroupAction::stop() {
    IntervalAction::stop();
    ++run_;
}

void GroupAction::setLength(double seconds) {
    length_ = seconds;
    duration_ = static_cast<float>(seconds);
}

void GroupAction::step(float dt) {
    // The first tick counts as 0 whatever dt is, so a long frame before it doesn't swallow the
    // beginning.
    time_ = firstTick_ ? 0 : time_ + dt;
    firstTick_ = false;
    elapsed_ = static_cast<float>(time_);
    // An action of 1 s is done at 0.999995 s and is then put at exactly 1 s. For an endless one
    // the right side stays infinite, so it isn't done by time.
    done_ = time_ >= length_ - CLOSE;
    seek(done_ ? length_ : std::max(time_, 0.0));
}

void GroupAction::update(float progress) {
    // An endless group has no place for a progress: 0 times infinity isn't even a number.
    if (std::isfinite(length_)) seek(progress * length_);
}

// One after the other

Sequence* Sequence::create(const std::vector<FiniteAction*>& steps) {
    auto* sequence = new Sequence;
    double length = 0;
    for (FiniteAction* step : steps) {
        if (!step) {
            assertion();
            continue;
        }
        // A step starts where the lengths before it end: after steps of 0.5 s and 0.3 s the third
        // starts at 0.8 s.
        sequence->steps_.emplace_back(step, length);
        length += sequence->steps_.back().length();
    }
    sequence->setLength(length);
    return autoreleased(sequence);
}

Sequence* Sequence::clone() const {
    std::vector<FiniteAction*> steps;
    for (auto& step : steps_) steps.push_back(step.action->clone());
    return create(steps);
}

Sequence* Sequence::reverse() const {
    std::vector<FiniteAction*> steps;
    for (auto step = steps_.rbegin(); step != steps_.rend(); ++step) {
        steps.push_back(step->action->reverse());
        // One step without a way back leaves the whole sequence without one.
        if (!steps.back()) return nullptr;
    }
    return create(steps);
}

void Sequence::startWithTarget(Node* target) {
    GroupAction::startWithTarget(target);
    current_ = 0;
    started_ = false;
}

void Sequence::stop() {
    GroupAction::stop();
    // Behind a last step without length, current_ equals the number of steps and there is nothing
    // to stop.
    if (current_ < steps_.size() && steps_[current_].action->getTarget()) steps_[current_].action->stop();
}

// A step that was left backwards goes on from the values that it began with.
void Sequence::begin() {
    FiniteAction* step = steps_[current_].action;
    if (!started_)
        step->startWithTarget(getTarget());
    else if (!step->getTarget())
        step->setTarget(getTarget());
    started_ = true;
}

void Sequence::seek(double seconds) {
    const unsigned run = run_;
    // Walks back while the time lies before the present step. From 0.6 s to 0.2 s in steps of 0.5
    // s and 0.3 s, the second is undone and the first becomes current. It counts as started, so
    // begin() keeps the values it set out from.
    while (current_ > 0 && seconds < (current_ < steps_.size() ? steps_[current_].start : length_) - CLOSE) {
        if (current_ < steps_.size() && started_) steps_[current_].undo(getTarget());
        // This has to come before current_ changes: a restart during the undo has already set it
        // to 0.
        if (run != run_) return;
        --current_;
        started_ = true;
    }
    for (; current_ < steps_.size(); ++current_) {
        const Member& step = steps_[current_];
        const bool last = current_ + 1 == steps_.size();
        const bool over = seconds >= step.start + step.length() - CLOSE && !(last && step.length() > 0);
        begin();
        // A step that is passed still goes to its full length, so a long frame leaves out neither
        // its final values nor the calls of instant steps.
        step.seek(over ? step.length() : seconds - step.start);
        if (run != run_ || !over) return;  // the last one stays until the sequence is stopped: an ease may swing back
        step.action->stop();
        started_ = false;
    }
}

void Sequence::rewind() {
    const unsigned run = run_;
    // Undoes the present step if it has begun, then all the earlier ones, last first. A later
    // seek() starts the first step afresh.
    for (;; --current_, started_ = true) {
        if (current_ < steps_.size() && started_) steps_[current_].undo(getTarget());
        if (run != run_) return;
        if (current_ == 0) break;
    }
    started_ = false;
}

// Side by side

Spawn* Spawn::create(const std::vector<FiniteAction*>& members) {
    auto* spawn = new Spawn;
    for (FiniteAction* member : members) {
        if (!member) {
            assertion();
            continue;
        }
        spawn->parts_.push_back({Member(member)});
        // The longest member sets the length.
        spawn->setLength(std::max(spawn->length_, spawn->parts_.back().member.length()));
    }
    return autoreleased(spawn);
}

Spawn* Spawn::clone() const {
    std::vector<FiniteAction*> members;
    for (auto& part : parts_) members.push_back(part.member.action->clone());
    return create(members);
}

Spawn* Spawn::reverse() const {
    std::vector<FiniteAction*> members;
    for (auto& part : parts_) {
        FiniteAction* back = part.member.action->reverse();
        if (!back) return nullptr;
        // Whoever ended early waits on the way back.
        const double rest = length_ - part.member.length();
        // In a spawn of 1 s, a member of 0.4 s waits 0.6 s and then runs back.
        members.push_back(rest > CLOSE ? Sequence::create({Delay::create(static_cast<float>(rest)), back}) : back);
    }
    return create(members);
}

void Spawn::startWithTarget(Node* target) {
    GroupAction::startWithTarget(target);
    for (auto& part : parts_) {
        part.ended = false;
        part.member.action->startWithTarget(target);
    }
}

void Spawn::stop() {
    GroupAction::stop();
    for (auto& part : parts_)
        if (part.member.action->getTarget()) part.member.action->stop();
}

void Spawn::seek(double seconds) {
    const unsigned run = run_;
    for (auto& part : parts_) {
        const double length = part.member.length();
        // Members as long as the spawn stay until it is stopped: an ease may swing past the end and back.
        const bool over = seconds >= length - CLOSE && (length <= 0 || length < length_ - CLOSE);
        if (over && part.ended) continue;
        // Time has gone back to before this member's end. With lengths of 0.4 s and 1 s, seeking
        // 0.5 s ends the first, and seeking 0.3 s afterwards picks it up again without a new
        // start.
        if (part.ended) part.member.action->setTarget(getTarget());
        part.member.seek(over ? length : seconds);
        if (run != run_) return;
        part.ended = over;
        if (over) part.member.action->stop();
    }
}

void Spawn::rewind() {
    const unsigned run = run_;
    // The opposite order to seek(): where two members change the same thing, the later one is
    // undone first.
    for (auto part = parts_.rbegin(); part != parts_.rend(); ++part) {
        part->member.undo(getTarget());
        if (run != run_) return;
        part->ended = false;
    }
}

// Again and again

void LoopAction::init(FiniteAction* action, std::int64_t times) {
    inner_ = Member(action);
    times_ = times;
    // Loops without length that are to run more than MANY times count as endless too, so seek()
    // runs one of them at a time instead of all in one frame.
    const bool endless = times == FOREVER || (inner_.length() < SHORTEST_LOOP && times > MANY);
    setLength(endless ? ENDLESS : times > 0 ? inner_.length() * static_cast<double>(times) : 0);
}

void LoopAction::startWithTarget(Node* target) {
    GroupAction::startWithTarget(target);
    back_ = Member();
    loop_ = 0;
    started_ = false;
}

void LoopAction::stop() {
    GroupAction::stop();
    if (inner_.action->getTarget()) inner_.action->stop();
    if (back_.action && back_.action->getTarget()) back_.action->stop();
}

void LoopAction::begin() {
    // While back_ is set, it plays the present loop in place of inner_, from the loop's end
    // towards its beginning. It is there after a loop has been entered backwards.
    FiniteAction* action = back_.action ? back_.action : inner_.action;
    if (!started_)
        action->startWithTarget(getTarget());
    else if (!action->getTarget())
        action->setTarget(getTarget());
    started_ = true;
}

// Brings the present loop to its end; false when that ended the whole action.
bool LoopAction::next(unsigned run) {
    begin();
    if (back_.action) {
        // The beginning of the way back is the end of the loop. The next loop then runs forward
        // with inner_ again.
        back_.seek(0);
        back_.action->stop();
        back_ = Member();
    } else {
        inner_.seek(inner_.length());
        if (run != run_) return false;
        inner_.action->stop();
    }
    ++loop_;
    started_ = false;
    return run == run_;
}

// Brings the present loop to its beginning and enters the one before it from its end.
void LoopAction::previous() {
    if (back_.action) {
        begin();
        // The way back, played to its end, arrives at the loop's beginning.
        back_.seek(back_.length());
        back_.action->stop();
    } else if (started_) {
        inner_.undo(getTarget());
    }
    --loop_;
    started_ = false;
    // An existing back_ is used again for the loop before; as started_ is false, it starts from
    // the values reached now.
    if (!back_.action) back_ = Member(inner_.action->reverse());
    if (back_.action) return;
    // No way back is known. Loops mostly end as they begin: a whole turn forward then leads to the same place.
    begin();
    inner_.seek(inner_.length());
}

void LoopAction::seek(double seconds) {
    const unsigned run = run_;
    const double length = inner_.length();
    // Without a length, time can't tell which loop is due. A finite action runs all its remaining
    // loops here, an endless one a single loop per call.
    if (length < SHORTEST_LOOP) {
        do {
            if (loop_ >= times_ || !next(run)) return;
        } while (std::isfinite(length_));
        return;
    }
    // With loops of 0.8 s, 1.7 s finishes two and lies 0.1 s into the third. The last loop isn't
    // finished here, so that an ease around the whole can swing past the end and return.
    while (loop_ + 1 < times_ && seconds >= static_cast<double>(loop_ + 1) * length - CLOSE)
        if (!next(run)) return;
    while (loop_ > 0 && seconds < static_cast<double>(loop_) * length - CLOSE) {
        previous();
        if (run != run_) return;
    }
    // Holds here only for a count of 0, where nothing may run.
    if (loop_ >= times_) return;
    begin();
    // On the way back the place is mirrored: 0.7 s into a loop of 0.8 s is 0.1 s of back_.
    const double inLoop = seconds - static_cast<double>(loop_) * length;
    if (back_.action)
        back_.seek(length - inLoop);
    else
        inner_.seek(inLoop);
}

void LoopAction::rewind() {
    const unsigned run = run_;
    // Goes back through the earlier loops first, which leaves only the first one to take back
    // below.
    if (inner_.length() >= SHORTEST_LOOP) seek(0);
    if (run != run_) return;
    if (back_.action) {
        back_.seek(back_.length());
        back_.action->stop();
        back_ = Member();
    } else if (started_) {
        inner_.undo(getTarget());
    }
    started_ = false;
}

Repeat* Repeat::create(FiniteAction* action, int times) {
    if (!action) {
        assertion();
        return nullptr;
    }
    auto* repeat = new Repeat;
    // A negative count becomes 0, which gives a length of 0 and runs nothing.
    repeat->count_ = std::max(times, 0);
    repeat->init(action, repeat->count_);
    return autoreleased(repeat);
}

Repeat* Repeat::clone() const { return create(inner()->clone(), count_); }

Repeat* Repeat::reverse() const {
    // All loops are alike, so reversing one of them is enough and the count stays.
    FiniteAction* back = inner()->reverse();
    return back ? create(back, count_) : nullptr;
}

RepeatForever* RepeatForever::create(FiniteAction* action) {
    if (!action) {
        assertion();
        return nullptr;
    }
    auto* repeat = new RepeatForever;
    repeat->init(action, FOREVER);
    return autoreleased(repeat);
}

RepeatForever* RepeatForever::clone() const { return create(inner()->clone()); }

RepeatForever* RepeatForever::reverse() const {
    FiniteAction* back = inner()->reverse();
    return back ? create(back) : nullptr;
}

// On another node

Targeted* Targeted::create(Node* node, FiniteAction* action) {
    if (!node || !action) {
        assertion();
        return nullptr;
    }
    auto* targeted = new Targeted;
    targeted->node_ = node;
    targeted->inner_ = Member(action);
    targeted->setLength(targeted->inner_.length());
    return autoreleased(targeted);
}

Targeted* Targeted::clone() const { return create(node_, inner_.action->clone()); }

Targeted* Targeted::reverse() const {
    FiniteAction* back = inner_.action->reverse();
    return back ? create(node_, back) : nullptr;
}

void Targeted::startWithTarget(Node* target) {
    GroupAction::startWithTarget(target);
    // The group keeps the target it was started on, while the inner action works on node_ alone.
    inner_.action->startWithTarget(node_);
}

void Targeted::stop() {
    GroupAction::stop();
    if (inner_.action->getTarget()) inner_.action->stop();
}

void Targeted::seek(double seconds) {
    // A stopped inner action gets node_ back, not the group's target, and goes on without a new
    // start.
    if (!inner_.action->getTarget()) inner_.action->setTarget(node_);
    inner_.seek(seconds);
}

void Targeted::rewind() { inner_.undo(node_); }

}  // namespace engine
