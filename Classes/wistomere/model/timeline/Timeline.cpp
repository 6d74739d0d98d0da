/*
 * Moves a story through time in steps and tells its entries what each step crosses. Entries are
 * kept twice, sorted by start for steps forward and by end for steps back; those the story stands
 * in are also listed in underWay_, without owning them. setup() builds the scenes, hands the nodes
 * to the story's own scheduler and action manager, and sorts. After that advance() and
 * setCurrentTime() both end in moveTo(), which runs these two clocks first and the entries second.
 * An entry added later blocks both until resortEntries() is called.
 */
#include "wistomere/model/timeline/Timeline.h"

#include "wistomere/model/Builders.h"
#include "wistomere/model/scenes/SceneLoadContext.h"
#include "wistomere/model/timeline/ActionTimelineEntry.h"
#include "wistomere/model/timeline/InstantEntries.h"
#include "wistomere/model/timeline/SoundTimelineEntry.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace wistomere {

namespace {

constexpr float LONGEST_JUMP = 1.2f;
constexpr float SCENE_FADE = 0.25f;
constexpr float ANIMATION_MIX = 0.25f;
constexpr float TIME_NOISE = 0.001f;  // what sums of durations may be off by

// Instant entries have a rank of their own. Intervals get the one passed in, which puts them
// behind all instants of the same moment in byStart_ and before them in byEnd_.
int rankOf(const TimelineEntry* entry, int ofIntervals) { return entry->isInstant() ? entry->getRank() : ofIntervals; }

engine::ColorRgba white(int alpha) { return {255, 255, 255, alpha}; }

}  // namespace

Timeline::Timeline() = default;

Timeline* Timeline::create(Node* stage) {
    auto* timeline = engine::autoreleased(new Timeline);
    timeline->stage_ = stage;
    timeline->scheduler_ = engine::Scheduler::create();
    timeline->actionManager_ = engine::ActionManager::create();
    timeline->overlay_ = engine::GradientLayer::create(white(255), white(255), {1, 0});
    nodehelper::set(timeline->overlay_)
        ->anchor({0, 0})
        ->pos(visibleRect().origin)
        ->size(visibleRect().size)
        ->zorder(5)
        ->add(stage);
    timeline->addNode(timeline->overlay_, -1);
    return timeline;
}

Timeline::~Timeline() {
    scheduler_->unscheduleEverybody();
    actionManager_->stopAll();
}

// --- Writing the story ---

SceneLoadContext* Timeline::createScene(bool transitionIn, bool transitionOut) {
    auto* context = engine::autoreleased(new SceneLoadContext);
    context->index = static_cast<int>(contexts_.size());
    context->transitionIn = transitionIn;
    context->transitionOut = transitionOut;
    contexts_.emplace_back(context);
    return context;
}

void Timeline::addNode(Node* node, int sceneIndex) {
    // Scenes exist from setup() on. A node given an index before that fails the assertion in
    // getScene(), but is still kept in nodes_ and gets the story's clocks.
    if (sceneIndex >= 0 && getScene(sceneIndex)) scenes_[sceneIndex].nodes.pushBack(node);
    nodes_.pushBack(node);
}

const TimelineScene* Timeline::getScene(int index) const {
    return Assertion::make(index >= 0 && index < std::ssize(scenes_)) ? &scenes_[index] : nullptr;
}

TimelineEntry* Timeline::addFunctionEntry(std::function<void(bool)> function, const Unit& at) {
    return addEntry(engine::autoreleased(new FunctionTimelineEntry(at.getCurrentValue(), std::move(function))));
}

// The path is put together at once, so soundFolder has to be set before the first call.
void Timeline::addSoundEntry(const std::string& name, float duration, const Unit& at) {
    addEntry(engine::autoreleased(
        new SoundTimelineEntry(this, at.getCurrentValue(), duration, soundFolder + name + ".mp3")));
}

TimelineEntry* Timeline::addActionEntry(Node* node, engine::Action* action, const Unit& at) {
    auto* finite = dynamic_cast<engine::FiniteAction*>(action);
    if (!Assertion::make(node && finite)) return nullptr;
    return addEntry(engine::autoreleased(new ActionTimelineEntry(at.getCurrentValue(), node, finite)));
}

TimelineEntry* Timeline::addActionEntry(Node* node, engine::Action* action, Unit& at, bool advance) {
    TimelineEntry* entry = addActionEntry(node, action, at);
    // An entry was made, so the action is known to be finite and the static cast holds.
    if (entry && advance) at += static_cast<engine::FiniteAction*>(action)->getDuration();
    return entry;
}

// The unit moves on with the last node, so that all of them begin together. With no nodes it stays
// where it is.
void Timeline::addActionEntry(const std::vector<Node*>& nodes, engine::Action* action, Unit& at, bool advance) {
    for (std::size_t i = 0; i < nodes.size(); ++i)
        addActionEntry(nodes[i], action, at, advance && i + 1 == nodes.size());
}

void Timeline::addChangeAnimationEntry(Node* node, const std::string& previous, const std::string& next, const Unit& at,
                                       bool loop) {
    auto* figure = dynamic_cast<Figure*>(node);
    if (!Assertion::make(figure != nullptr)) return;
    figure->setMix(previous, next, ANIMATION_MIX);
    addEntry(engine::autoreleased(new ChangeAnimationTimelineEntry(at.getCurrentValue(), figure, {next, loop})));
}

void Timeline::addNodeVisibilityEntry(Node* node, bool visible, const Unit& at) {
    if (!Assertion::make(node != nullptr)) return;
    addEntry(engine::autoreleased(new action::NodeVisibilityTimelineEntry(node, visible, at.getCurrentValue())));
}

void Timeline::addSpriteImageSwapEntry(Node* node, const std::string& before, const std::string& after,
                                       const Unit& at) {
    auto* sprite = dynamic_cast<engine::Sprite*>(node);
    if (!Assertion::make(sprite != nullptr)) return;
    addEntry(
        engine::autoreleased(new action::SpriteImageSwapTimelineEntry(sprite, before, after, at.getCurrentValue())));
}

TimelineEntry* Timeline::addNodeExistenceEntry(Node* node, bool exists, const Unit& at, Node* parent) {
    if (!Assertion::make(node != nullptr)) return nullptr;
    return addEntry(engine::autoreleased(
        new NodeExistenceTimelineEntry(at.getCurrentValue(), node, exists, parent ? parent : stage_.get())));
}

void Timeline::addGradientFadeIn(const Unit& span) { addFade(span.getPreviousValue(), span.getDelta() / 2, 0, 255); }

void Timeline::addGradientFadeOut(const Unit& span) {
    addFade(span.getPreviousValue() + span.getDelta() / 2, span.getDelta() / 2, 255, 0);
}

// The right edge changes first, then the left one.
void Timeline::addFade(float start, float half, int fromAlpha, int toAlpha) {
    const auto from = white(fromAlpha), to = white(toAlpha);
    Unit cursor(start);
    // The colours are those of the left and right edge at the beginning, then of both at the end.
    // They differ in alpha alone, and the second action takes up where this one stops.
    addActionEntry(
        overlay_,
        actionhelper::newaction()->gradientby(half, overlay_, from, from, from, to)->easesinein()->getaction(), cursor,
        true);
    addActionEntry(overlay_,
                   actionhelper::newaction()->gradientby(half, overlay_, from, to, to, to)->easesineout()->getaction(),
                   cursor, true);
}

void Timeline::setup() {
    if (!Assertion::make(!isSetUp_ && !isSorted_)) return;
    for (std::size_t i = 0; i < contexts_.size(); ++i) {
        // A scene lasts until the next one starts: with starts at 0, 10 and 25 and a story of 40
        // s, the ends are 10, 25 and 40. Start times and the story's end must therefore be known
        // by now.
        contexts_[i]->endTime = i + 1 < contexts_.size() ? contexts_[i + 1]->startTime : endTime_;
        buildScene(contexts_[i]);
    }
    // Comes after all scenes are built, so that their nodes are included. Children attached later
    // aren't reached by this walk.
    for (const auto& node : nodes_) takeOverClocks(node);
    resortEntries();
    // Set last: with it on, addEntry() would treat the scenes' own entries as late additions.
    isSetUp_ = true;
}

void Timeline::buildScene(SceneLoadContext* context) {
    context->finish();
    // Where two scenes meet at 10 s and both have transitions, the white closes from 9.75 to 10
    // and opens from 10.125 to 10.375, so nodes are exchanged under full white.
    if (context->transitionIn) addGradientFadeOut(Unit(context->startTime, SCENE_FADE));
    if (context->transitionOut) addGradientFadeIn(Unit(context->endTime - SCENE_FADE, SCENE_FADE));
    // The scene has to be there before addNode() looks it up by index. Contexts are numbered and
    // built in the same order, so index and position agree.
    scenes_.emplace_back().index = context->index;
    for (const auto& [name, node] : context->getNamedNodes()) addNode(node, context->index);
    for (const auto& node : context->getCreatedNodes()) {
        addNodeExistenceEntry(node, true, Unit(context->startTime), nullptr);
        if (context->removeIllustratorNodesAtEnd) addNodeExistenceEntry(node, false, Unit(context->endTime), nullptr);
    }
}

void Timeline::takeOverClocks(Node* node) {
    node->setActionManager(actionManager_);
    node->setScheduler(scheduler_);
    for (const auto& child : node->getChildren()) takeOverClocks(child);
}

// --- Playing it ---

void Timeline::advance(float dt) {
    if (!Assertion::make(isReady()) || dt == 0) return;
    const float wanted = currentTime_ + dt;
    // What goes beyond the end counts twice for the story's own clocks; what goes before the start, not at all.
    moveTo(std::clamp(wanted, 0.0f, endTime_), wanted < 0 ? -currentTime_ : dt + std::max(0.0f, wanted - endTime_));
}

void Timeline::setCurrentTime(float time) {
    // Written as a negation so that NaN is turned away as well.
    if (!(time >= 0 && time <= endTime_) || time == currentTime_ || !Assertion::make(isReady())) return;
    while (std::abs(time - currentTime_) >= LONGEST_JUMP) advance(std::copysign(LONGEST_JUMP, time - currentTime_));
    // The rest of the way: from 0 to 3 the loop stops at 1.2 and 2.4, and this covers the last
    // 0.6. It lands on `time` itself, free of rounding.
    moveTo(time, time - currentTime_);
}

void Timeline::moveTo(float time, float step) {
    // A callback may drop the last reference to the timeline.
    const RefPtr<Timeline> alive = this;
    // The new time is in place before anything runs, so whatever is called from here on reads it.
    const float from = std::exchange(currentTime_, time);
    if (from == time) {
        // The story stood at its end already and was pushed on. inside_ lets this through once,
        // until a bound is left again.
        if (step > 0 && time == endTime_ && std::exchange(inside_, false) && onExit) onExit(false);
        return;
    }
    // The clocks go before the entries, and NodeExistenceTimelineEntry counts on that. In a step
    // from 4.9 to 5.1, a scheduled node that leaves at 5 has had 0.2 s here and gets -0.1 back;
    // one that comes at 5 missed this and is given 0.1.
    scheduler_->update(step);
    actionManager_->update(step);
    advanceTimelineEntries(from, time);
    if ((from == 0 || from == endTime_) && !std::exchange(inside_, true) && onEntered) onEntered(from == 0);
}

// Those under way come first, then the crossed ones in the order in which the step meets them.
void Timeline::advanceTimelineEntries(float from, float to) {
    // An entry that is being left is told as well, once, with a time at or beyond its bound.
    for (IntervalTimelineEntry* entry : underWay_) entry->follow(to);
    std::erase_if(underWay_, [to](const IntervalTimelineEntry* entry) { return !entry->contains(to); });

    if (from < to) {
        // Finds the first entry that starts at `from` or later. The loop may stop at the first one
        // not changed because of the sorting: in a step to 5, instants at 5 are due but intervals
        // starting at 5 aren't, and these come behind.
        auto next =
            std::ranges::partition_point(byStart_, [from](const auto& entry) { return entry->getStartTime() < from; });
        for (; next != byStart_.end() && (*next)->isChangedBetween(from, to); ++next)
            changeTimelineEntry(*next, from, to);
    } else {
        // Begins with the last entry that ends at `from` or earlier and walks towards the front.
        auto next = std::make_reverse_iterator(
            std::ranges::partition_point(byEnd_, [from](const auto& entry) { return entry->getEndTime() <= from; }));
        for (; next != byEnd_.rend() && (*next)->isChangedBetween(from, to); ++next)
            changeTimelineEntry(*next, from, to);
    }
}

void Timeline::changeTimelineEntry(TimelineEntry* entry, float from, float to) {
    entry->change(from, to);
    auto* interval = dynamic_cast<IntervalTimelineEntry*>(entry);
    // An interval that was crossed whole in one step isn't listed; change() is all it hears.
    if (interval && interval->contains(to)) underWay_.push_back(interval);
}

// --- Going on with it ---

TimelineEntry* Timeline::addEntry(TimelineEntry* entry) {
    byStart_.emplace_back(entry);
    byEnd_.emplace_back(entry);
    if (isSetUp_) {
        // New entries have to reach the end of the story. One that ends at 19.9995 in a story of
        // 20 s still passes, as sums of durations are inexact.
        Assertion::make(entry->getEndTime() > endTime_ - TIME_NOISE && currentTime_ > 0);
        isSorted_ = false;
        endTime_ = std::max(endTime_, entry->getEndTime());
        late_.emplace_back(entry);
    }
    return entry;
}

// At one moment, what ends then comes first, then what happens at once, then what begins then. Equal ones stay in the
// order in which they were added, so that the last entry is the player's last move.
void Timeline::resortEntries() {
    Assertion::make(!std::exchange(isSorted_, true));
    std::ranges::stable_sort(
        byStart_, {}, [](const auto& entry) { return std::pair(entry->getStartTime(), rankOf(entry, INT_MAX)); });
    std::ranges::stable_sort(byEnd_, {},
                             [](const auto& entry) { return std::pair(entry->getEndTime(), rankOf(entry, INT_MIN)); });
    // Catches up on what the story has already reached. If it stands at 20, an instant entry at 20
    // takes effect now, while an interval from 20 waits for the next step.
    for (const auto& entry : std::exchange(late_, {})) {
        if (entry->isChangedBetween(0, currentTime_)) changeTimelineEntry(entry, 0, currentTime_);
    }
}

TimelineEntry* Timeline::getLastEntry() const {
    return currentTime_ == endTime_ && !byStart_.empty() ? byStart_.back().get() : nullptr;
}

void Timeline::removeEntry(TimelineEntry* entry) {
    Assertion::make(entry->getStartTime() >= currentTime_);
    // The lists may hold the last references, and the entry is still needed below.
    const RefPtr<TimelineEntry> alive = entry;
    for (Entries* entries : {&byStart_, &byEnd_, &late_}) {
        std::erase_if(*entries, [entry](const auto& other) { return other.get() == entry; });
    }
    std::erase(underWay_, entry);
    if (entry->getStartTime() != currentTime_) return;

    entry->leave(currentTime_);
    // Takes back what addEntry() added: with the story at 20, removing an entry from 20 to 23
    // makes 20 the end again.
    if (!entry->isInstant()) endTime_ = currentTime_;
}

}  // namespace wistomere
