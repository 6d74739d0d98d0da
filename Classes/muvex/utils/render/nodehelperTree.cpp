// The part of the node builder that ties nodes to their parents, to the session and to touches.

#include "engine/app/Director.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/GameplayView.h"

namespace muvex {

using namespace engine;

namespace {

// Visitors may add and remove nodes, so they walk over a copy that keeps the children alive.
std::vector<AtomicRef<Node*>> childrenOf(Node* node) {
    const auto& children = node->getChildren();
    // The copy is of the list only. A child that a visitor adds during the walk is not visited,
    // and one that it removes still is.
    return {children.begin(), children.end()};
}

}  // namespace

// --- Parents and children ---

nodehelper* nodehelper::add(Node* parent) {
    parent->addChild(current());
    return this;
}

// hasparent() looks at the direct parent only, so a node that hangs in some other parent stays
// there and the given one is ignored.
nodehelper* nodehelper::tryadd(Node* parent) { return hasparent(current()) ? this : add(parent); }

nodehelper* nodehelper::moveInside(Node* parent) {
    // Held by a reference because the old parent may have the last one, and the node would then be
    // gone before addChild().
    const AtomicRef<Node*> node = current();
    // Taken while the node still hangs in its old parent, since its world position depends on the
    // ancestors.
    const Vec2 place = parent->convertToNodeSpace(node->convertToWorldSpaceAR({}));
    node->removeFromParent();
    parent->addChild(node);
    // Divides by the new parent's own scale: a node at 1 that moves into a parent at 2 is set to
    // 0.5. The scales of higher ancestors do not enter, and rotation stays as it was.
    return pos(place)->scale(node->getScale() / parent->getScale());
}

Node* nodehelper::getchild(int tag) { return current()->getChildByTag(tag); }
Node* nodehelper::getchild(const std::string& name) { return current()->getChildByName(name); }

Node* nodehelper::findChild(const std::string& name, bool descendants) {
    return findchild([&name](Node* node) { return node->getName() == name; }, descendants);
}

Node* nodehelper::findchild(const std::function<bool(Node*)>& test, bool descendants) {
    // The current node itself is not tested in either mode. Without descendants the search ends at
    // the direct children.
    if (descendants) return doFindChild(current(), test);
    for (const auto& child : childrenOf(current())) {
        if (test(child)) return child;
    }
    return nullptr;
}

// Tests all children first and then goes down one child at a time, so the order is not strictly
// level by level. With children A and B, where A holds A1, A1 holds A2 and B holds B1, the order
// is A, B, A1, A2, B1. The result is a plain pointer that keeps nothing alive.
Node* nodehelper::doFindChild(Node* node, const std::function<bool(Node*)>& test) {
    const auto children = childrenOf(node);
    for (const auto& child : children) {
        if (test(child)) return child;
    }
    for (const auto& child : children) {
        if (Node* found = doFindChild(child, test)) return found;
    }
    return nullptr;
}

nodehelper* nodehelper::enumerateChildren(Node* node, const std::function<bool(Node*)>& visitor) {
    // Starts with the children, so the visitor never gets the node itself; doEnumerateChildren()
    // is the entry that includes it.
    for (const auto& child : childrenOf(node)) doEnumerateChildren(child, visitor);
    return &instance;
}

void nodehelper::doEnumerateChildren(Node* node, const std::function<bool(Node*)>& visitor) {
    // False skips what is below this node, while its siblings are still visited. The children are
    // copied after the visitor has run, so those that it has just added to this node are visited
    // too.
    if (visitor(node)) enumerateChildren(node, visitor);
}

nodehelper* nodehelper::removechild(const std::string& name) {
    if (Node* child = getchild(name)) child->removeFromParent();
    return this;
}

nodehelper* nodehelper::setChildLastInOrderOfArrival(Node* child) {
    // The z-order is passed unchanged: the call is made only for the new place in the order of
    // arrival.
    current()->reorderChild(child, child->getLocalZOrder());
    return this;
}

nodehelper* nodehelper::setChildFirstInOrderOfArrival(Node* child) {
    setChildLastInOrderOfArrival(child);
    // The child has just become the last one, so sending each peer of its z-order behind it leaves
    // it first. With A, B and C, and C as the child, A and then B move behind C, which gives C, A,
    // B.
    for (const auto& peer : childrenOf(current())) {
        if (peer != child && peer->getLocalZOrder() == child->getLocalZOrder()) setChildLastInOrderOfArrival(peer);
    }
    return this;
}

// --- The gameplay view ---

nodehelper* nodehelper::view() { return view(viewlayer::WORLD); }

nodehelper* nodehelper::view(ViewLayerType type) {
    // Asks getNode() and not current(), so that no substitute node gets in when the chain has
    // none. A missing node and one of another kind both give null here.
    auto* object = dynamic_cast<ScreenObject*>(getNode());
    if (Assertion::make(object && !object->hasParent())) {
        GameplaySession::getInstance()->getView()->addScreenObject(object, type);
    }
    return this;
}

nodehelper* nodehelper::removefromview() {
    auto* object = dynamic_cast<ScreenObject*>(getNode());
    if (Assertion::make(object != nullptr)) GameplaySession::getInstance()->getView()->removeScreenObject(object);
    return this;
}

nodehelper* nodehelper::tryremovefromview() {
    auto* object = dynamic_cast<ScreenObject*>(getNode());
    if (Assertion::make(object != nullptr)) GameplaySession::getInstance()->getView()->tryRemoveScreenObject(object);
    return this;
}

// --- Life ---

nodehelper* nodehelper::removeself() {
    // If the parent had the last reference, the current node is gone after this and the chain must
    // end here. Call retainandautorelease() before it to go on.
    current()->removeFromParent();
    return this;
}

nodehelper* nodehelper::cleanup() {
    current()->cleanup();
    return this;
}

nodehelper* nodehelper::stopallactions() {
    current()->stopAllActions();
    return this;
}

nodehelper* nodehelper::retain() {
    // The reference count is changed on the real current node only; without one the step is
    // skipped. A retain() must be matched by a later release() or autorelease().
    if (Assertion::make(getNode() != nullptr)) getNode()->retain();
    return this;
}

nodehelper* nodehelper::release() {
    if (Assertion::make(getNode() != nullptr)) getNode()->release();
    return this;
}

nodehelper* nodehelper::autorelease() {
    if (Assertion::make(getNode() != nullptr)) getNode()->autorelease();
    return this;
}

nodehelper* nodehelper::retainandautorelease() {
    keepForFrame(current());
    return this;
}

nodehelper* nodehelper::pauserescursively() { return pauserescursivaly_helper(current()); }
nodehelper* nodehelper::resumerescursively() { return resumerescursivaly_helper(current()); }

nodehelper* nodehelper::pauserescursivaly_helper(Node* node) {
    doEnumerateChildren(node, [](Node* one) {
        one->pause();
        return true;
    });
    return this;
}

nodehelper* nodehelper::resumerescursivaly_helper(Node* node) {
    // There is no record of what was paused earlier, so a node below that had been paused by
    // itself runs again as well.
    doEnumerateChildren(node, [](Node* one) {
        one->resume();
        return true;
    });
    return this;
}

nodehelper* nodehelper::pauselisteners(bool descendants) {
    setPauseListeners(current(), true, descendants);
    // The chain goes on with the shared builder, even when it began with a special one that keeps
    // its node elsewhere.
    return &instance;
}

nodehelper* nodehelper::unpauselisteners(bool descendants) {
    setPauseListeners(current(), false, descendants);
    return &instance;
}

void nodehelper::setPauseListeners(Node* node, bool pause, bool descendants) {
    InputDispatcher& input = InputDispatcher::get();
    doEnumerateChildren(node, [&](Node* one) {
        pause ? input.pauseNode(one) : input.resumeNode(one);
        // The visitor has already handled the node itself by now, so false limits the change to
        // that one node.
        return descendants;
    });
}

// --- Every frame ---

nodehelper* nodehelper::loop(MainGameLoop* loop) {
    nextLoop_ = loop;
    return this;
}

MainGameLoop* nodehelper::takeLoop() {
    // Reading the chosen loop also clears it, so a second call in the same chain falls back to the
    // session's loop.
    if (nextLoop_) return std::exchange(nextLoop_, nullptr);
    GameplaySession* session = GameplaySession::getInstance();
    MainGameLoop* loop = session ? session->getLoop() : nullptr;
    Assertion::make(loop != nullptr);
    return loop;
}

nodehelper* nodehelper::updatable() {
    // The lambda has a plain pointer only. The reference to the node is in the existence test that
    // the overload below registers with it.
    return updatable([node = current()](float dt) { node->update(dt); });
}

nodehelper* nodehelper::updatable(std::function<void(float)> onFrame) {
    Node* node = current();
    if (MainGameLoop* loop = takeLoop())
        loop->addUpdatable(node, std::move(onFrame), getDefaultExistanceFunction(node));
    return this;
}

nodehelper* nodehelper::updatableAgain() {
    MainGameLoop* loop = takeLoop();
    if (!loop || loop->containsUpdatable(current())) return this;
    // takeLoop() has used up the chosen loop, so it is set again; otherwise updatable() would
    // register with the session's loop instead of the one just checked.
    return this->loop(loop)->updatable();
}

nodehelper* nodehelper::removeupdatable() {
    // For a node that was registered with another loop, call loop() with that one first.
    if (MainGameLoop* loop = takeLoop()) loop->removeUpdatable(current());
    return this;
}

nodehelper* nodehelper::scheduleupdate() {
    current()->scheduleUpdate();
    return this;
}

nodehelper* nodehelper::unscheduleupdate() {
    current()->unscheduleUpdate();
    return this;
}

// --- Framework events ---

nodehelper* nodehelper::listen(int id, std::function<void(Event*)> onEvent, Existence existence, bool replace) {
    EventDispatcher::registerAutoreleaseListener(id, current(), std::move(onEvent), std::move(existence), replace);
    return this;
}

nodehelper* nodehelper::registerEventListener(int id, std::function<void(Event*)> onEvent, Existence existence) {
    // Replacing is the default; only the overload that takes a bool lets the caller choose.
    return listen(id, std::move(onEvent), std::move(existence), true);
}

nodehelper* nodehelper::registerEventListener(int id, std::function<void(Event*)> onEvent, Node* whileThisHasAParent) {
    // The listener belongs to the current node, but its life follows the parent of the node given
    // here.
    return listen(id, std::move(onEvent), getDefaultExistanceFunction(whileThisHasAParent), true);
}

nodehelper* nodehelper::unregisterEventListeners() {
    EventDispatcher::deleteListeners(current());
    return this;
}

nodehelper::Existence nodehelper::getDefaultExistanceFunction() { return getDefaultExistanceFunction(current()); }

nodehelper::Existence nodehelper::getDefaultExistanceFunction(Node* node) {
    // Keeps the node, so that whoever holds the test may ask at any time.
    return [node = AtomicRef<Node*>(node)] { return hasparent(node); };
}

nodehelper* nodehelper::schedulefunction(std::function<void(float)> function, bool evenWithoutParent) {
    // The test that is always true holds no reference to the node, unlike the default one.
    Existence existence = evenWithoutParent ? [] { return true; } : getDefaultExistanceFunction();
    EventScheduler::scheduleFunction(std::move(function), current(), std::move(existence));
    return this;
}

bool nodehelper::isanyfunctionscheduled() { return EventScheduler::isAnyFunctionScheduledForNode(current()); }

// --- Touches ---

nodehelper* nodehelper::swallowalltouches() {
    auto* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    // The touch position is not looked at, so touches outside the node's rectangle are claimed
    // too. The event type is qualified because this namespace has an Event of its own.
    listener->onTouchBegan = [](Touch*, engine::Event*) { return true; };
    InputDispatcher::get().add(listener, current());
    return this;
}

nodehelper* nodehelper::swallowtouchesunder(int z) {
    current()->addChild(Node::create(), z);
    return swallowalltouches();
}

// --- Pictures by name ---

Texture* nodehelper::loadtexture(const std::string& image) { return ContentLoader::loadTexture(image); }
Texture* nodehelper::tryloadtexture(const std::string& image) { return ContentLoader::tryLoadTexture(image); }

void nodehelper::loadtexture(const std::string& image, std::function<void(Texture*)> onLoaded) {
    // The callback may run after this call has returned, so whatever it captures must live until
    // then.
    TextureCache::get().addAsync(image, std::move(onLoaded));
}

Size nodehelper::gettexturesize(const std::string& image) { return ContentLoader::getTextureSize(image); }

// --- Tests ---

bool nodehelper::hitTest(Node* node, const Vec2& worldPoint) {
    // The point is brought into the node's own space, so the size is compared unscaled. With a
    // width of 100 drawn at scale 2, a point 150 to the right of the left edge becomes 75 and
    // hits. Visibility is not considered.
    return Rect({}, node->getContentSize()).containsPoint(node->convertToNodeSpace(worldPoint));
}

bool nodehelper::hasparent(Node* node) { return node->getParent() != nullptr; }

bool nodehelper::isonrunningscene(Node* node) {
    const Node* running = Director::get().getRunningScene();
    // Begins at the parent, which is why the scene itself gives false. With no running scene the
    // walk ends at the top and gives false too.
    for (Node* ancestor = node->getParent(); ancestor; ancestor = ancestor->getParent()) {
        if (ancestor == running) return true;
    }
    return false;
}

nodehelper* nodehelper::showDebugMessage(const std::string& text) {
    // Fetched before the label is built, as building makes the label current in its builder.
    Node* node = current();
    Label* label = labelhelper::color(ColorRgb::BLACK)->newlabel(16, text)->get();
    node->addChild(label, 1000);
    // The action runs on the label, which takes itself away. No position is set, so messages shown
    // shortly after one another on a node overlap.
    actionhelper::newaction()->sequence()->delay(2)->removeself()->end()->run(label);
    return this;
}

}  // namespace muvex
