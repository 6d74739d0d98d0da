/*
 * Keeps the tree of nodes and carries place, colour and stage state down it. Setters of place and
 * shape only mark the cached flat transform as stale; localTransform() rebuilds it when drawing, a
 * bounding box or a conversion asks. Colours go the other way: a change is pushed down at once to
 * the children that depend on it. A parent retains its children in draw order, while they point
 * back to it unretained. Entering, leaving and removal run hooks that may change the tree, so
 * these walks go over a copy of the list and check each child's parent again.
 */
#include "engine/scene/Node.h"

#include "engine/base/Log.h"
#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

// Allocated at the first value that differs from the defaults here. The getters answer with those
// defaults while there is none, so a default changed here must be changed there too.
struct Node::Extras {
    std::string name;
    RefPtr<Ref> userObject;
    RefPtr<ProgramState> programState;
    float globalZOrder = 0;
    float positionZ = 0;
    Vec2 tilt;  // degrees about x and y
    int updatePriority = 0;
};

namespace {

constexpr float RADIANS = 3.14159265358979f / 180;

// 255 leaves the other value as it is, and 128 under 128 gives 16384 / 255 = 64. The int
// parameters keep the product from overflowing a byte.
std::uint8_t tinted(int own, int parent) { return static_cast<std::uint8_t>(own * parent / 255); }

}  // namespace

Node* Node::create() {
    auto* node = new Node;
    return created(node, node->init());
}

Node::Node() : scheduler_(Current::scheduler()), actionManager_(Current::actionManager()) {}

Node::~Node() {
    // The list is emptied first, so that a child's exit hook finds no half-destroyed family. The
    // local copy keeps the children alive until the end, and those that are retained elsewhere
    // must not keep a pointer to this node.
    const RefVector<Node> children = std::exchange(children_, {});
    for (auto& child : children) {
        child->parent_ = nullptr;
        if (child->running_) child->onExit();
    }
    // Callbacks and actions refer to this node by plain pointer, so they have to go before it
    // does.
    if (actionManager_) actionManager_->stopAllOf(this);
    if (scheduler_) scheduler_->unscheduleAll(this);
    if (auto* input = Current::input()) input->nodeDestroyed(this);
}

bool Node::init() { return true; }

Node::Extras& Node::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// Callers return before storing anything, so the old value stays. One NaN in a transform would
// otherwise spread to everything below the node.
bool Node::refuses(float value, const char* what) const {
    if (std::isfinite(value)) return false;
    logError("ERROR: Node \"%s\": %s is not a finite number", getName().c_str(), what);
    return true;
}

// Place

void Node::setPosition(const Vec2& position) {
    if (refuses(position.x, "position x") || refuses(position.y, "position y")) return;
    position_ = position;
    placeChanged_ = true;
}

void Node::setAnchorPoint(const Vec2& anchor) {
    if (refuses(anchor.x, "anchor x") || refuses(anchor.y, "anchor y")) return;
    anchor_ = anchor;
    placeChanged_ = true;
}

void Node::setContentSize(const Size& size) {
    if (refuses(size.width, "width") || refuses(size.height, "height")) return;
    contentSize_ = size;
    placeChanged_ = true;
}

void Node::setCornerPlaced(bool cornerPlaced) {
    cornerPlaced_ = cornerPlaced;
    placeChanged_ = true;
}

void Node::setScale(float x, float y) {
    if (refuses(x, "scale x") || refuses(y, "scale y")) return;
    scale_ = {x, y};
    shapeChanged_ = true;
}

void Node::setRotation(float degrees) {
    if (refuses(degrees, "rotation")) return;
    rotation_ = degrees;
    shapeChanged_ = true;
}

void Node::setSkewX(float degrees) {
    if (refuses(degrees, "skew x")) return;
    skew_.x = degrees;
    shapeChanged_ = true;
}

void Node::setSkewY(float degrees) {
    if (refuses(degrees, "skew y")) return;
    skew_.y = degrees;
    shapeChanged_ = true;
}

// Once set, spatial_ stays set, even when the depth goes back to 0. It is set only after extras()
// has made the extras, which is why the transforms may use extras_ unchecked when it is on. The
// flat transform holds no depth, so it isn't marked stale.
void Node::setPositionZ(float z) {
    if (refuses(z, "position z") || z == getPositionZ()) return;
    extras().positionZ = z;
    spatial_ = true;
}

float Node::getPositionZ() const { return extras_ ? extras_->positionZ : 0; }

void Node::setRotation3D(const Vec3& degrees) {
    setRotation(degrees.z);
    if (refuses(degrees.x, "rotation about x") || refuses(degrees.y, "rotation about y")) return;
    const Vec2 tilt(degrees.x, degrees.y);
    if (tilt == (extras_ ? extras_->tilt : Vec2())) return;
    extras().tilt = tilt;
    spatial_ = true;
    shapeChanged_ = true;
}

Vec3 Node::getRotation3D() const {
    const Vec2 tilt = extras_ ? extras_->tilt : Vec2();
    return {tilt.x, tilt.y, rotation_};
}

// The node's flat transform: x' = a x + c y + tx and y' = b x + d y + ty. A mere move skips the
// sines and cosines; a change of shape also redoes tx and ty, since they depend on a to d.
const Affine& Node::localTransform() const {
    if (!shapeChanged_ && !placeChanged_) return local_;
    if (shapeChanged_) {
        float cosine = 1, sine = 0;
        if (rotation_ != 0) {
            cosine = std::cos(rotation_ * RADIANS);
            sine = std::sin(rotation_ * RADIANS);
        }
        // Clockwise with y up: at 90 degrees and scale 1, a = 0 and b = -1, so the node's x axis
        // points down. The skew is multiplied in from the right and so acts before scale and
        // rotation.
        local_ = {cosine * scale_.x, -sine * scale_.x, sine * scale_.y, cosine * scale_.y, 0, 0};
        if (skew_ != Vec2())
            local_ = local_ * Affine{1, std::tan(skew_.y * RADIANS), std::tan(skew_.x * RADIANS), 1, 0, 0};
        if (spatial_) {  // seen from straight above
            local_.c *= std::cos(extras_->tilt.x * RADIANS);
            local_.d *= std::cos(extras_->tilt.x * RADIANS);
            local_.a *= std::cos(extras_->tilt.y * RADIANS);
            local_.b *= std::cos(extras_->tilt.y * RADIANS);
        }
    }
    const Vec2 pivot = getAnchorPointInPoints();
    const Vec2 at = cornerPlaced_ ? position_ + pivot : position_;
    // Chosen so that the pivot lands on `at`. With size 100 by 50, anchor (0.5, 0.5), scale 2 and
    // position (200, 100), the pivot is (50, 25) and the offset (100, 50); 2 * 50 + 100 is 200
    // again.
    local_.tx = at.x - local_.a * pivot.x - local_.c * pivot.y;
    local_.ty = at.y - local_.b * pivot.x - local_.d * pivot.y;
    shapeChanged_ = placeChanged_ = false;
    return local_;
}

// The full version for nodes with depth or tilt, reckoned anew at each call. Read the product from
// right to left: the pivot goes to the origin, then come skew, scale, the tilts, the turn and the
// place. The turn is negated because degrees run clockwise.
Mat4 Node::getNodeToParentTransform() const {
    if (!spatial_) return localTransform().toMat4();
    const Vec2 pivot = getAnchorPointInPoints();
    const Vec2 at = cornerPlaced_ ? position_ + pivot : position_;
    const Affine skew{1, std::tan(skew_.y * RADIANS), std::tan(skew_.x * RADIANS), 1, 0, 0};
    return Mat4::translation(at.x, at.y, extras_->positionZ) * Mat4::rotationZ(-rotation_ * RADIANS) *
           Mat4::rotationY(extras_->tilt.y * RADIANS) * Mat4::rotationX(extras_->tilt.x * RADIANS) *
           Mat4::scaling(scale_.x, scale_.y) * skew * Affine{1, 0, 0, 1, -pivot.x, -pivot.y};
}

Mat4 Node::getNodeToWorldTransform() const {
    Mat4 transform = getNodeToParentTransform();
    for (const Node* node = parent_; node; node = node->parent_)
        transform = node->getNodeToParentTransform() * transform;
    return transform;
}

// The flat counterpart of getNodeToWorldTransform(): depth is left out and tilts only shorten the
// axes. The point conversions use this one.
Affine Node::worldTransform() const {
    Affine transform = localTransform();
    for (const Node* node = parent_; node; node = node->parent_) transform = node->localTransform() * transform;
    return transform;
}

Rect Node::getBoundingBox() const {
    const Affine& t = localTransform();
    // All four corners are needed, as a turn can make any of them the outermost: 100 by 50 turned
    // by 90 degrees gives a box of 50 by 100. Children that stick out aren't counted.
    const Vec2 corners[] = {t.apply({0, 0}), t.apply({contentSize_.width, 0}), t.apply({0, contentSize_.height}),
                            t.apply(Vec2(contentSize_))};
    Vec2 low = corners[0], high = corners[0];
    for (const Vec2& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low, Size(high - low)};
}

Vec2 Node::convertToWorldSpace(const Vec2& point) const { return worldTransform().apply(point); }

Vec2 Node::convertToNodeSpace(const Vec2& point) const {
    const Affine t = worldTransform();
    const Vec2 from = point - Vec2(t.tx, t.ty);
    // A node squeezed to nothing has no inside: every point lies far outside of it, at a distance that can still
    // be reckoned with.
    float determinant = t.a * t.d - t.b * t.c;
    // The determinant is the factor by which area grows, 0.25 at scale 0.5. Near 0 the division
    // below would give infinities or NaN.
    if (std::abs(determinant) < 1e-12f) return {from.x < 0 ? -1e9f : 1e9f, from.y < 0 ? -1e9f : 1e9f};
    return Vec2(t.d * from.x - t.c * from.y, t.a * from.y - t.b * from.x) / determinant;
}

Vec2 Node::convertToWorldSpaceAR(const Vec2& point) const {
    return convertToWorldSpace(point + getAnchorPointInPoints());
}

Vec2 Node::convertToNodeSpaceAR(const Vec2& point) const {
    return convertToNodeSpace(point) - getAnchorPointInPoints();
}

// Colour

void Node::setColor(const ColorRgb& color) {
    color_ = color;
    updateDisplayedColors();
}

void Node::setOpacity(int opacity) {
    // Clamped as an int, before the cast: 300 becomes 255, where a bare cast would wrap it to 44.
    opacity_ = static_cast<std::uint8_t>(std::clamp(opacity, 0, 255));
    updateDisplayedColors();
}

void Node::setCascadeColorEnabled(bool on) {
    if (cascadeColor_ == on) return;
    cascadeColor_ = on;
    // The node's own look doesn't depend on its cascade, only that of its children, so the update
    // starts with them.
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->updateDisplayedColors();
}

void Node::setCascadeOpacityEnabled(bool on) {
    if (cascadeOpacity_ == on) return;
    cascadeOpacity_ = on;
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->updateDisplayedColors();
}

void Node::updateDisplayedColors() {
    ColorRgb color = color_;
    if (parent_ && parent_->cascadeColor_) {
        const ColorRgb& above = parent_->displayedColor_;
        color = {tinted(color.r, above.r), tinted(color.g, above.g), tinted(color.b, above.b)};
    }
    std::uint8_t opacity = opacity_;
    if (parent_ && parent_->cascadeOpacity_) opacity = tinted(opacity, parent_->displayedOpacity_);
    // Children are tinted by the displayed values, so when these stay the same nothing below can
    // change and the walk ends here.
    if (color == displayedColor_ && opacity == displayedOpacity_) return;

    // Stored before the hook and the children run, because the children read them through parent_.
    displayedColor_ = color;
    displayedOpacity_ = opacity;
    onDisplayedColorChanged();
    if (!cascadeColor_ && !cascadeOpacity_) return;
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->updateDisplayedColors();
}

// Children

void Node::addChild(Node* child, int z) { adopt(child, z); }

void Node::addChild(Node* child, int z, int tag) {
    if (child) child->setTag(tag);
    addChild(child, z);
}

void Node::addChild(Node* child, int z, const std::string& name) {
    if (child) child->setName(name);
    addChild(child, z);
}

void Node::adopt(Node* child, int z) {
    // Looks from this node up to the root. A child found there would close a ring, and each walk
    // along parent_ would then go on for ever. Null is never found, so it is reported as
    // "nothing".
    const bool loop = [&] {
        for (const Node* node = this; node; node = node->parent_)
            if (node == child) return true;
        return false;
    }();
    if (!child || child->parent_ || loop) {
        logError("ERROR: Node \"%s\": can't add %s", getName().c_str(),
                 !child ? "nothing"
                 : loop ? "itself or what it lies in"
                        : ("\"" + child->getName() + "\", which has a parent").c_str());
        return;
    }
    const RefPtr<Node> added = child;  // callbacks may take it out again
    child->parent_ = this;
    child->zOrder_ = z;
    place(added);
    child->updateDisplayedColors();
    // Off stage the child waits for this node's own onEnter(). On stage it enters now, and is told
    // of the finished entry only if this node's has finished; otherwise
    // onEnterTransitionDidFinish() reaches it later. Its state is checked again because onEnter()
    // may have removed it.
    if (!running_) return;
    child->onEnter();
    if (entered_ && child->running_ && !child->entered_) child->onEnterTransitionDidFinish();
}

// Keeps the list sorted by z with the newcomer last among equals: 2 put into 0, 0, 2, 5 goes to
// index 3. The usual case, nothing higher at the back, needs no search. The child must not be in
// the list already.
void Node::place(RefPtr<Node> child) {
    std::size_t at = children_.size();
    if (at > 0 && children_.back()->zOrder_ > child->zOrder_) {
        auto after = std::upper_bound(children_.begin(), children_.end(), child->zOrder_,
                                      [](int z, const RefPtr<Node>& other) { return z < other->zOrder_; });
        at = static_cast<std::size_t>(after - children_.begin());
    }
    children_.insert(at, child);
}

void Node::removeChild(Node* child, bool cleanup) {
    if (!child || child->parent_ != this) return;
    const RefPtr<Node> removed = child;
    // Exit and clean-up run while the child still has its parent, so that hooks can reach it. Only
    // then is the link cut, after which the child shows its own colours again.
    if (child->running_) child->onExit();
    if (cleanup) child->cleanup();
    if (child->parent_ != this) return;  // a callback was quicker
    child->parent_ = nullptr;
    children_.eraseObject(child);
    child->updateDisplayedColors();
}

void Node::removeChildByName(const std::string& name, bool cleanup) { removeChild(getChildByName(name), cleanup); }

void Node::removeAllChildren(bool cleanup) {
    // Works in two rounds: first every leaving child gets its hooks with the family still linked,
    // then the links are cut. The parent check skips a child that some hook has already taken
    // away.
    const RefVector<Node> leaving = children_;
    for (auto& child : leaving) {
        if (child->parent_ == this && child->running_) child->onExit();
        if (child->parent_ == this && cleanup) child->cleanup();
    }
    for (auto& child : leaving)
        if (child->parent_ == this) child->parent_ = nullptr;

    // Callbacks may have added others, which stay.
    RefVector<Node> staying;
    for (auto& child : children_)
        if (child->parent_ == this) staying.pushBack(child);
    std::swap(children_, staying);
    for (auto& child : leaving)
        if (!child->parent_) child->updateDisplayedColors();
}

void Node::removeFromParent(bool cleanup) {
    // If the parent held the last reference, this node is gone on return.
    if (parent_) parent_->removeChild(this, cleanup);
}

void Node::reorderChild(Node* child, int z) {
    if (!child || child->parent_ != this) {
        assertion();
        return;
    }
    const RefPtr<Node> moved = child;
    // Taken out before its z changes, since place() searches a list that must be sorted; `moved`
    // keeps it alive meanwhile. No exit or enter hook runs.
    children_.eraseObject(child);
    child->zOrder_ = z;
    place(moved);
}

Node* Node::getChildByTag(int tag) const {
    for (auto& child : children_)
        if (child->tag_ == tag) return child;
    return nullptr;
}

Node* Node::getChildByName(const std::string& name) const {
    for (auto& child : children_)
        if (child->getName() == name) return child;
    return nullptr;
}

Scene* Node::getScene() const {
    const Node* root = this;
    while (root->parent_) root = root->parent_;
    return dynamic_cast<Scene*>(const_cast<Node*>(root));
}

void Node::setLocalZOrder(int z) {
    // The same z returns early and keeps the place among equals, unlike reorderChild(). Without a
    // parent the value waits for addChild(child), which reads it.
    if (z == zOrder_) return;
    if (parent_)
        parent_->reorderChild(this, z);
    else
        zOrder_ = z;
}

void Node::setGlobalZOrder(float z) {
    if (z != getGlobalZOrder()) extras().globalZOrder = z;
}

float Node::getGlobalZOrder() const { return extras_ ? extras_->globalZOrder : 0; }

void Node::setCameraMask(unsigned short mask, bool withChildren) {
    cameraMask_ = mask;
    if (!withChildren) return;
    for (auto& child : children_) child->setCameraMask(mask, true);
}

// Notes

void Node::setName(const std::string& name) {
    if (name != getName()) extras().name = name;
}

const std::string& Node::getName() const {
    static const std::string none;
    return extras_ ? extras_->name : none;
}

void Node::setUserObject(Ref* object) {
    if (object != getUserObject()) extras().userObject = object;
}

Ref* Node::getUserObject() const { return extras_ ? extras_->userObject.get() : nullptr; }

void Node::setProgramState(ProgramState* state) {
    if (state != getProgramState()) extras().programState = state;
}

ProgramState* Node::getProgramState() const { return extras_ ? extras_->programState.get() : nullptr; }

// Actions

Action* Node::runAction(Action* action) {
    if (!actionManager_) actionManager_ = Current::actionManager();
    if (!action || !actionManager_) {
        assertion();
        return action;
    }
    // Off stage the action starts paused; wake() in onEnter() sets it going. Schedules are handled
    // in the same way.
    actionManager_->run(action, this, !running_);
    return action;
}

void Node::stopAction(Action* action) {
    if (actionManager_ && action) actionManager_->stop(action);
}

void Node::stopActionByTag(int tag) {
    if (actionManager_) actionManager_->stopByTag(tag, this);
}

void Node::stopAllActions() {
    if (actionManager_) actionManager_->stopAllOf(this);
}

Action* Node::getActionByTag(int tag) const { return actionManager_ ? actionManager_->findByTag(tag, this) : nullptr; }

std::size_t Node::getNumberOfRunningActions() const { return actionManager_ ? actionManager_->countOf(this) : 0; }

// Schedules

bool Node::hasScheduler() {
    if (!scheduler_) scheduler_ = Current::scheduler();
    if (!scheduler_) assertion();
    return scheduler_;
}

void Node::scheduleUpdate(int priority) {
    if (!hasScheduler()) return;
    // Noted so that setScheduler() can register again with the same priority. 0 is the default and
    // needs no extras, but where they exist it must overwrite an earlier value.
    if (priority != 0 || extras_) extras().updatePriority = priority;
    scheduler_->scheduleUpdate(this, priority, !running_, [this](float dt) { update(dt); });
}

void Node::unscheduleUpdate() {
    if (scheduler_) scheduler_->unscheduleUpdate(this);
}

void Node::schedule(const std::string& key, float interval, std::function<void(float)> callback, int repeat,
                    float delay) {
    if (!hasScheduler()) return;
    scheduler_->schedule(this, key, {interval, repeat, delay}, !running_, std::move(callback));
}

void Node::scheduleOnce(const std::string& key, float delay, std::function<void(float)> callback) {
    schedule(key, 0, std::move(callback), 0, delay);
}

void Node::unschedule(const std::string& key) {
    if (scheduler_) scheduler_->unschedule(this, key);
}

bool Node::isScheduled(const std::string& key) const { return scheduler_ && scheduler_->isScheduled(this, key); }

void Node::unscheduleAll() {
    if (scheduler_) scheduler_->unscheduleAll(this);
}

// Touches this node alone, as onEnter() and onExit() reach the children themselves. They call
// wake() and sleep() directly, so an override of resume() or pause() isn't run by a change of
// stage.
void Node::sleep() {
    if (scheduler_) scheduler_->pauseTarget(this);
    if (actionManager_) actionManager_->pauseNode(this);
    if (auto* input = Current::input()) input->pauseNode(this);
}

void Node::wake() {
    if (scheduler_) scheduler_->resumeTarget(this);
    if (actionManager_) actionManager_->resumeNode(this);
    if (auto* input = Current::input()) input->resumeNode(this);
}

void Node::pause() { sleep(); }

void Node::resume() { wake(); }

void Node::cleanup() {
    stopAllActions();
    unscheduleAll();
    if (children_.empty()) return;
    const RefVector<Node> children = children_;
    for (auto& child : children) child->cleanup();
}

void Node::setScheduler(Scheduler* scheduler) {
    if (scheduler == scheduler_.get()) return;
    const RefPtr<Scheduler> old = std::exchange(scheduler_, scheduler);
    if (!old) return;
    // Has to be asked before everything is unscheduled. The frame update moves over to the new
    // scheduler, whereas functions scheduled by key end here.
    const bool updated = old->isUpdateScheduled(this);
    old->unscheduleAll(this);
    if (updated) scheduleUpdate(extras_ ? extras_->updatePriority : 0);
}

void Node::setActionManager(ActionManager* manager) {
    if (manager == actionManager_.get()) return;
    const RefPtr<ActionManager> old = std::exchange(actionManager_, manager);
    // Running actions end with the old manager; they aren't carried over.
    if (old) old->stopAllOf(this);
}

// On stage

void Node::onEnter() {
    // Set before any child enters, so that adopt() lets a child added by a hook enter at once. The
    // loop below looks at it again because a hook may take this node off the stage.
    running_ = true;
    wake();
    if (children_.empty()) return;
    // What is added from now on enters by itself.
    const RefVector<Node> children = children_;
    for (auto& child : children)
        if (child->parent_ == this && !child->running_ && running_) child->onEnter();
}

void Node::onEnterTransitionDidFinish() {
    entered_ = true;
    if (children_.empty()) return;
    const RefVector<Node> children = children_;
    for (auto& child : children)
        if (child->parent_ == this && child->running_ && !child->entered_) child->onEnterTransitionDidFinish();
}

void Node::onExit() {
    // Cleared first, so that what a hook adds or starts from now on stays asleep.
    running_ = false;
    entered_ = false;
    sleep();
    if (children_.empty()) return;
    const RefVector<Node> children = children_;
    for (auto& child : children)
        if (child->parent_ == this && child->running_) child->onExit();
}

void Node::visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) {
    // Hides everything below as well. The camera mask, by contrast, decides only about this node's
    // own picture; each child is tested by its own mask.
    if (!visible_) return;
    const Mat4 transform = spatial_ ? parentTransform * getNodeToParentTransform() : parentTransform * localTransform();
    const bool drawn = (cameraMask_ & Camera::drawing()) != 0;
    if (children_.empty()) {
        if (drawn) draw(renderer, transform, parentFlags);
        return;
    }
    // Drawing may change the tree: the list is read anew at each step, and whoever is being drawn stays alive.
    std::size_t i = 0;
    // Children below 0 lie behind the node's picture. The second loop goes on from the same index,
    // so the list has to be in z order.
    for (; i < children_.size() && children_[i]->zOrder_ < 0; ++i)
        RefPtr<Node>(children_[i])->visit(renderer, transform, parentFlags);
    if (drawn) draw(renderer, transform, parentFlags);
    for (; i < children_.size(); ++i) RefPtr<Node>(children_[i])->visit(renderer, transform, parentFlags);
}

void Node::visit() {
    const Camera::Drawing all(Camera::ALL);
    // Starts from the identity: the node is placed by its own transform, without those of its
    // ancestors.
    visit(&Renderer::get(), Mat4::IDENTITY, 0);
}

}  // namespace engine
