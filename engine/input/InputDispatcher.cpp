/*
 * Keeps listeners by node, with those of fixed priority under null, and brings each event to them
 * in order. dispatch() has deliver() walk a list that inOrder() sorts afresh for every event, so
 * changes in the scene count from the next event on. The list retains its entries, and each is
 * checked again just before its turn, because listeners may remove, pause or disable one another
 * on the way. Touch claims live in the listeners, but dispatch() clears them when a finger goes
 * up.
 */
#include "engine/input/InputDispatcher.h"

#include "engine/base/Log.h"
#include "engine/scene/Layer.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace engine {

// A listener in its place. It outlives its removal where an event is still on its way.
struct InputDispatcher::Entry : Ref {
    Entry(InputListener* listener, Node* node, int priority) : listener(listener), node(node), priority(priority) {}

    // The order matters: once removed, an entry may outlive its node, so held has to be tested
    // before the node is touched.
    bool isAwake() const { return held && !paused && listener->isEnabled() && (!node || node->isRunning()); }
    // Looks from the parent upwards; the node's own visibility plays no part.
    bool isBelowHidden() const {
        const Node* above = node ? node->getParent() : nullptr;
        while (above && above->isVisible()) above = above->getParent();
        return above;
    }

    const RefPtr<InputListener> listener;
    Node* const node;
    const int priority;  // 0 with a node
    int number = 0;      // in order of adding
    bool paused = false;
    // False from removal on; a delivery under way then skips the entry.
    bool held = true;
};

namespace {

// Where the node lies in the picture: one number a level, from the root down. A node itself counts as 0 among its
// children, those drawn before it as less. What compares greater is drawn later, so it lies further in front.
std::vector<int> depthOf(const Node* node) {
    std::vector<int> depth;
    if (!node) return depth;
    for (; node->getParent(); node = node->getParent()) {
        const auto& siblings = node->getParent()->getChildren();
        const auto at = int(std::find(siblings.begin(), siblings.end(), node) - siblings.begin());
        // Of three children with local z -1, 0 and 2, the first gets 0 - 3 = -3, the others 2 and
        // 3. So the first sorts behind the parent's own 0, the others in front of it.
        depth.push_back(node->getLocalZOrder() < 0 ? at - int(siblings.size()) : at + 1);
    }
    std::reverse(depth.begin(), depth.end());
    // The node's own 0 sets it among its children: a node at 2, 0 lies in front of its child at 2,
    // -3, 0 and behind the one at 2, 1, 0.
    depth.push_back(0);
    return depth;
}

// Brings released keys to a layer that asked for them.
struct LayerKeys : KeyListener {
    // Holds the layer as a plain pointer; the listener is registered with that layer and goes when
    // the layer is destroyed.
    explicit LayerKeys(Layer* layer) {
        onKeyReleased = [layer](int key, Event*) { layer->onKeyReleased(key); };
    }
};

}  // namespace

InputDispatcher& InputDispatcher::get() {
    // Never destroyed: the last nodes may go after main().
    static InputDispatcher& dispatcher = *new InputDispatcher;
    return dispatcher;
}

InputDispatcher::InputDispatcher() = default;
InputDispatcher::~InputDispatcher() { removeAll(); }

void InputDispatcher::add(InputListener* listener, Node* node) {
    if (!listener || !node) return assertion();
    add(RefPtr<Entry>::adopt(new Entry(listener, node, 0)));
}

void InputDispatcher::add(InputListener* listener, int fixedPriority) {
    // 0 is refused since it is the place of the nodes' listeners in the order.
    if (!listener || fixedPriority == 0) return assertion();
    add(RefPtr<Entry>::adopt(new Entry(listener, nullptr, fixedPriority)));
}

void InputDispatcher::add(Entry* entry) {
    // A listener can be registered once only, be it with a node or with a priority.
    if (holds(entry->listener)) return assertion();
    // Claims from an earlier registration are void: the end of those touches may have passed while
    // the listener was away.
    if (auto* touches = dynamic_cast<TouchListener*>(entry->listener.get())) touches->claimed_.clear();
    entry->number = ++added_;
    entries_[entry->node].pushBack(entry);
}

InputDispatcher::Entry* InputDispatcher::find(const InputListener* listener) const {
    for (auto& [node, entries] : entries_)
        for (auto& entry : entries)
            if (entry->listener == listener) return entry;
    return nullptr;
}

bool InputDispatcher::holds(const InputListener* listener) const { return find(listener) != nullptr; }

void InputDispatcher::remove(InputListener* listener) {
    // Keeps entry and listener until the function returns, so that whatever the listener releases
    // finds the map already in order.
    const RefPtr<Entry> last = find(listener);
    if (!last) return;
    last->held = false;
    auto found = entries_.find(last->node);
    found->second.eraseObject(last);
    if (found->second.empty()) entries_.erase(found);
}

void InputDispatcher::removeAllOf(Node* node) {
    // The listeners go last: what they hold may come back to the dispatcher.
    const auto last = entries_.extract(node);
    if (last.empty()) return;
    for (auto& entry : last.mapped()) entry->held = false;
}

void InputDispatcher::removeAll() {
    const auto last = std::exchange(entries_, {});
    for (auto& [node, entries] : last)
        for (auto& entry : entries) entry->held = false;
}

std::size_t InputDispatcher::count() const {
    std::size_t count = 0;
    for (const auto& [node, entries] : entries_) count += entries.size();
    return count;
}

void InputDispatcher::dispatch(Event* event) {
    if (!event) return assertion();
    const RefPtr<Event> kept = event;
    auto* touched = dynamic_cast<TouchEvent*>(event);
    // Swallowing listeners take touches out of the event, so the full list is set aside here and
    // put back after delivery.
    const RefVector<Touch> touches = touched ? touched->getTouches() : RefVector<Touch>();
    // While the dispatcher is disabled nobody is called, but the claims on lifted fingers are
    // still cleared below.
    if (enabled_) deliver(event);
    event->currentTarget_ = nullptr;
    if (!touched) return;

    touched->setTouches(touches);
    // Relies on the order of the phases: Began and Moved come before Ended and Cancelled.
    if (touched->getPhase() < TouchEvent::Phase::Ended) return;
    // The finger is up: nobody keeps a claim on it, not even who was disabled meanwhile.
    eachTouchListener([&](Entry&, TouchListener& listener) {
        for (auto& touch : touches) listener.claimed_.eraseObject(touch);
    });
}

// Walks the map itself, in no particular order, so visit must not add or remove listeners.
template <typename Visit>
void InputDispatcher::eachTouchListener(Visit visit) const {
    for (const auto& [node, entries] : entries_)
        for (auto& entry : entries)
            if (auto* listener = dynamic_cast<TouchListener*>(entry->listener.get())) visit(*entry, *listener);
}

// Judges by the content rectangle of the listeners' nodes and doesn't ask onTouchBegan, which
// might still refuse the touch.
bool InputDispatcher::isCovered(const Node* node, const Vec2& at) const {
    const std::vector<int> depth = depthOf(node);
    bool covered = false;
    eachTouchListener([&](Entry& entry, TouchListener& listener) {
        if (covered || !listener.swallows_ || !entry.node || !entry.isAwake() || entry.isBelowHidden()) return;
        // Climbs from the listener's node; meeting the given node means it lies inside and doesn't
        // cover it.
        const Node* above = entry.node;
        while (above && above != node) above = above->getParent();
        covered = !above && depthOf(entry.node) > depth &&
                  Rect({}, entry.node->getContentSize()).containsPoint(entry.node->convertToNodeSpace(at));
    });
    return covered;
}

void InputDispatcher::deliver(Event* event) {
    const auto* touched = dynamic_cast<TouchEvent*>(event);
    const bool begins = touched && touched->getPhase() == TouchEvent::Phase::Began;
    for (auto& entry : inOrder(*event)) {
        if (event->isStopped()) return;
        // Once every touch is swallowed, those behind hear nothing of the event.
        if (touched && touched->getTouches().empty()) return;
        if (!entry->isAwake()) continue;
        // Moves and ends still go to nodes below a hidden one, so a touch claimed earlier can be
        // finished. Keys go there too.
        if ((begins || event->getType() == Event::Type::Mouse) && entry->isBelowHidden()) continue;
        // Keeps the node alive while its listener runs, which may take it off the scene.
        const RefPtr<Node> node = entry->node;
        event->currentTarget_ = node;
        entry->listener->receive(event);
    }
}

// Fixed priorities below 0, nodes from front to back, fixed priorities above 0; equal ones in order of adding.
InputDispatcher::Entries InputDispatcher::inOrder(const Event& event) const {
    struct Place {
        int priority;
        std::vector<int> depth;
        int number;
        Entry* entry;
    };
    std::vector<Place> places;
    for (auto& [node, entries] : entries_) {
        std::vector<int> depth;
        for (auto& entry : entries) {
            if (!entry->isAwake() || !entry->listener->wants(event)) continue;
            // Worked out once for each node, and only if one of its listeners wants the event, as
            // it searches the siblings on every level.
            if (depth.empty()) depth = depthOf(node);
            places.push_back({entry->priority, depth, entry->number, entry});
        }
    }
    std::sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
        // The depths are swapped between the two sides, so the greater one, further in front,
        // comes first, while priority and number ascend.
        return std::tie(a.priority, b.depth, a.number) < std::tie(b.priority, a.depth, b.number);
    });
    Entries ordered;
    for (auto& place : places) ordered.pushBack(place.entry);
    return ordered;
}

void InputDispatcher::dispatchCustom(const std::string& name, void* data) { dispatch(CustomEvent::create(name, data)); }

void InputDispatcher::nodeDestroyed(Node* node) { removeAllOf(node); }

// Marks only the listeners that the node has now; one added later starts unpaused.
void InputDispatcher::pauseNode(Node* node) {
    const auto found = entries_.find(node);
    if (found == entries_.end()) return;
    for (auto& entry : found->second) entry->paused = true;
}

void InputDispatcher::resumeNode(Node* node) {
    const auto found = entries_.find(node);
    if (found == entries_.end()) return;
    for (auto& entry : found->second) entry->paused = false;
}

void InputDispatcher::setKeysWanted(Layer* layer, bool wanted) {
    if (wanted) return add(autoreleased(new LayerKeys(layer)), layer);
    // A copy, because remove() erases from the list that is being searched.
    const Entries entries = entries_[layer];
    for (auto& entry : entries)
        if (dynamic_cast<LayerKeys*>(entry->listener.get())) remove(entry->listener);
}

}  // namespace engine
