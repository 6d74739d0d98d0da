/*
 * Wraps a scene node in a chain of calls that place, scale, turn, colour and order it. The static
 * starters put a node into the shared instance, and nearly all other members reach it through
 * current(), which asks the virtual getNode(), so derived helpers can use the same members on a
 * node of their own. Placing ends in setPosition() and scaling in scaleTo(), with the longer
 * variants only working out the numbers. Starting a new chain replaces the shared node; push() and
 * pop() are there to come back to an earlier one. inithelper() must run before members that read
 * the stored visible area.
 */
#include "muvex/utils/render/nodehelper.h"

#include "engine/base/Log.h"
#include "engine/render/Texture.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/NineSlice.h"
#include "engine/scene/Sprite.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/view.h"
#include "muvex/view/effects/Particle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace muvex {

using namespace engine;

namespace {

constexpr float DEGREES_PER_RADIAN = 180 / std::numbers::pi_v<float>;

// Turns shares of a rectangle into a point: in one at (40, 0) of 800 x 600, (0.5, 1) gives (440,
// 600). Shares outside 0 to 1 give points outside.
Vec2 pointIn(const Rect& rect, const Vec2& r) { return rect.origin + r * Vec2(rect.size); }

// One axis of a node in its parent.
struct Span {
    float position;
    float length;  // scaled
    float anchor;

    // The upper end for side 1, the lower one for any other value: position 100, length 50 and
    // anchor 0.5 give 125 and 75.
    float end(int side) const { return position + length * (side == 1 ? 1 - anchor : -anchor); }
};

// What of a node lies at its position: of layers and scenes the lower left corner, whatever their anchor.
Vec2 placedPoint(Node* node) { return node->isCornerPlaced() ? Vec2() : node->getAnchorPoint(); }

Span horizontal(Node* node) { return {node->getPosition().x, nodehelper::width(node), placedPoint(node).x}; }
Span vertical(Node* node) { return {node->getPosition().y, nodehelper::height(node), placedPoint(node).y}; }

// Puts the node outside the reference, edge against edge. With the reference ending at 75 and 125
// and an own length of 20 at anchor 0.5, side 1 gives 135 and side -1 gives 65. Side 0 takes over
// the reference's position.
float beside(const Span& reference, const Span& own, int side) {
    if (side == 0) return reference.position;
    return reference.end(side) + own.length * (side == 1 ? own.anchor : own.anchor - 1);
}

// Puts the node inside the reference with the edges flush: for the same numbers side 1 gives 115
// and side -1 gives 85.
float along(const Span& reference, const Span& own, int side) {
    if (side == 0) return reference.position;
    return reference.end(side) + own.length * (side == 1 ? own.anchor - 1 : own.anchor);
}

}  // namespace

// constinit guarantees that these are set up before any code runs, so static initialisers
// elsewhere can use them whatever their order.
constinit nodehelper nodehelper::instance;
constinit Size nodehelper::vs;
constinit Vec2 nodehelper::vo;
constinit Rect nodehelper::vr;

// Stores the visible area for scaler(), visibler() and the panels in layerhelper. It is a
// snapshot, so call it again when the area changes.
void nodehelper::inithelper() {
    vr = VisibleRect::getVisibleRect();
    vo = vr.origin;
    vs = vr.size;
}

// Never gives null: without a node it reports the failure at `place` and hands out an empty new
// one, so the rest of the expression runs on without touching anything real.
Node* nodehelper::current(const Assertion::Place& place) {
    if (Node* node = getNode()) return node;
    Assertion::fail(place);
    return Node::create();
}

Size nodehelper::parentSize(const Assertion::Place& place) {
    Node* parent = current(place)->getParent();
    return Assertion::make(parent != nullptr, place) ? parent->getContentSize() : Size();
}

// Falls back to 1 without a parent or with a scale of 0 or less, because callers divide by the
// result.
float nodehelper::parentScale() {
    Node* parent = current()->getParent();
    return parent && parent->getScale() > 0 ? parent->getScale() : 1;
}

// --- Start a chain ---

nodehelper* nodehelper::set(Node* node) {
    instance.node_ = node;
    return &instance;
}

nodehelper* nodehelper::newnode() { return set(autoreleased(new Node)); }

nodehelper* nodehelper::newscobj() { return set(autoreleased(new ScreenObject)); }

// Goes through the shared labelhelper, so font, colour and alignment waiting there are used up by
// this label.
nodehelper* nodehelper::newlabel(int fontSize, const char* text) {
    return set(labelhelper::newlabel(fontSize, text)->get());
}

nodehelper* nodehelper::newlabel(int fontSize, const std::string& text) { return newlabel(fontSize, text.c_str()); }

void nodehelper::defaultscale9def(const std::string& image, float insetRatio) {
    instance.defaultScale9_ = {"", image, insetRatio};
}

void nodehelper::defaultscale9def(const std::string& definition, const std::string& image, float insetRatio) {
    auto& all = instance.scale9Definitions_;
    // An older definition of the same name goes first; otherwise the search would keep finding it
    // instead of the new one.
    std::erase_if(all, [&](const auto& old) { return old.name == definition; });
    all.push_back({definition, image, insetRatio});
}

nodehelper* nodehelper::newscale9sprite() {
    return newscale9sprite(instance.defaultScale9_.image, instance.defaultScale9_.insetRatio);
}

// Takes the name of a definition, not of an image. An unknown name fails the assertion and gives
// the default sprite.
nodehelper* nodehelper::newscale9sprite(const std::string& definition) {
    const auto& all = instance.scale9Definitions_;
    const auto found = std::find_if(all.begin(), all.end(), [&](const auto& one) { return one.name == definition; });
    if (!Assertion::make(found != all.end())) return newscale9sprite();
    return newscale9sprite(found->image, found->insetRatio);
}

// insetRatio is the share of each side that stays unstretched: a 60 x 40 image with 0.25 gets a
// middle of 30 x 20 starting at (15, 10). It has to stay below 0.5, or no middle is left.
nodehelper* nodehelper::newscale9sprite(const std::string& image, float insetRatio) {
    // The file, whatever frames of that name there are.
    Texture* texture = ContentLoader::loadTexture(image);
    // A texture that fails to load is measured by the placeholder, so the rectangles still have a
    // size to go by.
    const Size size = (texture ? texture : Texture::missing())->getContentSize();
    const Rect middle{size.width * insetRatio, size.height * insetRatio, size.width * (1 - 2 * insetRatio),
                      size.height * (1 - 2 * insetRatio)};
    return set(NineSlice::create(image, {0, 0, size.width, size.height}, middle));
}

// --- Go on with another node ---

nodehelper* nodehelper::setchildbyname(const std::string& name) {
    setNode(current()->getChildByName(name));
    return this;
}

nodehelper* nodehelper::setchild(const std::string& name) {
    instance.node_ = current()->getChildByName(name);
    return this;
}

// Remembers the current node so that a child can be built next: addtopushed() attaches the child
// to the node pushed last and leaves that on the stack, pop() makes it current again.
nodehelper* nodehelper::push() {
    pushed_.push_back(current());
    return this;
}

nodehelper* nodehelper::addtopushed() {
    if (Assertion::make(!pushed_.empty())) pushed_.back()->addChild(current());
    return this;
}

nodehelper* nodehelper::pop() {
    if (!Assertion::make(!pushed_.empty())) return this;
    setNode(pushed_.back());
    pushed_.pop_back();
    return this;
}

// --- Finish ---

Sprite* nodehelper::getsprite() { return dynamic_cast<Sprite*>(getNode()); }
Label* nodehelper::getlabel() { return dynamic_cast<Label*>(getNode()); }
engine::Layer* nodehelper::getlayer() { return dynamic_cast<engine::Layer*>(getNode()); }
engine::DrawNode* nodehelper::getprimitive() { return dynamic_cast<engine::DrawNode*>(getNode()); }
Particle* nodehelper::getparticle() { return dynamic_cast<Particle*>(getNode()); }

// A node's init() may itself use the shared helper and leave another node in it. The helper is
// then cleared, so the chain can't go on with the wrong node unnoticed.
nodehelper* nodehelper::init() {
    Node* node = current();
    node->init();
    if (getNode() == node) return this;

    clearNode();
    engine::log("WARNING! Nodes changes in the init method, invalidating helper");
    Assertion::fail();
    return this;
}

nodehelper* nodehelper::init(const std::string& image) {
    Sprite* sprite = getsprite();
    if (Assertion::make(sprite != nullptr)) ContentLoader::init(sprite, image);
    return this;
}

// --- Place ---

nodehelper* nodehelper::pos(const Vec2& position) {
    current()->setPosition(position);
    return this;
}

nodehelper* nodehelper::setX(float x) {
    Node* node = current();
    node->setPosition({x, node->getPosition().y});
    return this;
}

nodehelper* nodehelper::setY(float y) {
    Node* node = current();
    node->setPosition({node->getPosition().x, y});
    return this;
}

// Copies the number as it stands, without converting between different parents.
nodehelper* nodehelper::x(Node* like) { return setX(like->getPosition().x); }
nodehelper* nodehelper::y(Node* like) { return setY(like->getPosition().y); }

nodehelper* nodehelper::addpos(const Vec2& offset) {
    Node* node = current();
    node->setPosition(node->getPosition() + offset);
    return this;
}

nodehelper* nodehelper::addx(float offset) { return addpos({offset, 0}); }
nodehelper* nodehelper::addy(float offset) { return addpos({0, offset}); }

// posr(), xr() and yr() without a reference ask VisibleRect on each call, while visibler() uses
// the values stored by inithelper().
nodehelper* nodehelper::posr(const Vec2& r) { return positionRelative(r, VisibleRect::getVisibleRect()); }
nodehelper* nodehelper::xr(float r) { return setX(pointIn(VisibleRect::getVisibleRect(), {r, 0}).x); }
nodehelper* nodehelper::yr(float r) { return setY(pointIn(VisibleRect::getVisibleRect(), {0, r}).y); }
nodehelper* nodehelper::posr(Node* parent, const Vec2& r) { return posr(parent->getContentSize(), r); }
nodehelper* nodehelper::posr(const Size& size, const Vec2& r) { return pos(r * Vec2(size)); }
nodehelper* nodehelper::posrparent(const Vec2& r) { return posr(parentSize(), r); }
nodehelper* nodehelper::xrparent(float r) { return setX(parentSize().width * r); }
nodehelper* nodehelper::yrparent(float r) { return setY(parentSize().height * r); }

nodehelper* nodehelper::positionRelativeSafeArea(const Vec2& r) {
    return pos(muvex::view::getPositionRelativeSafeArea(r));
}

nodehelper* nodehelper::positionRelativeVisible(const Vec2& r) {
    return pos(muvex::view::getPositionRelativeVisible(r));
}

nodehelper* nodehelper::positionRelative(const Vec2& r, const Rect& rect) { return pos(pointIn(rect, r)); }

// Leaves out a strip at the bottom: with a height of 600 and a bottom of 100, a share of 0 lies at
// 100 and 0.5 at 350.
nodehelper* nodehelper::positionRelativeWithBottomOffset(const Vec2& r, const Rect& rect, float bottom) {
    return positionRelative(r, {rect.origin.x, rect.origin.y + bottom, rect.size.width, rect.size.height - bottom});
}

Vec2 nodehelper::visibler(const Vec2& r) { return pointIn({vo, vs}, r); }

// Only calculates and doesn't move the node. The size is the unscaled one, as children of the node
// see it.
Vec2 nodehelper::getposr(const Vec2& r) { return r * Vec2(current()->getContentSize()); }

// Null means the parent, which the node must then have. This sets the position to the middle, so
// the node looks centred only if its anchor is in its middle.
nodehelper* nodehelper::center(Node* in) { return posr(in ? in->getContentSize() : parentSize(), {0.5f, 0.5f}); }

// For nodes placed by their lower left corner: 80 wide in 200 gives x = 60. Scales are not
// counted.
nodehelper* nodehelper::centerWithSize(Node* in) {
    return posr(in->getContentSize() - current()->getContentSize(), {0.5f, 0.5f});
}

// Sets the node outside the reference, one side per axis, and then adds the offset. The sides are
// cut to whole numbers, so 0.5 counts as 0. Positions are used as they stand, without conversion
// between parents.
nodehelper* nodehelper::offsetfrom(Node* reference, const Vec2& offset, const Vec2& sides) {
    offsetfromx(reference, offset.x, static_cast<int>(sides.x));
    return offsetfromy(reference, offset.y, static_cast<int>(sides.y));
}

nodehelper* nodehelper::offsetfromx(Node* reference, float offset, int side) {
    return setX(beside(horizontal(reference), horizontal(current()), side) + offset);
}

nodehelper* nodehelper::offsetfromy(Node* reference, float offset, int side) {
    return setY(beside(vertical(reference), vertical(current()), side) + offset);
}

// Like offsetfrom(), but inside the reference: an offset that should lead inwards from the right
// or top has to be negative.
nodehelper* nodehelper::offsetto(Node* reference, const Vec2& offset, const Vec2& sides) {
    offsettox(reference, offset.x, static_cast<int>(sides.x));
    return offsettoy(reference, offset.y, static_cast<int>(sides.y));
}

nodehelper* nodehelper::offsettox(Node* reference, float offset, int side) {
    return setX(along(horizontal(reference), horizontal(current()), side) + offset);
}

nodehelper* nodehelper::offsettoy(Node* reference, float offset, int side) {
    return setY(along(vertical(reference), vertical(current()), side) + offset);
}

// --- Size and scale ---

nodehelper* nodehelper::size(const Size& size) {
    current()->setContentSize(size);
    return this;
}

nodehelper* nodehelper::size(float side) { return size(Size(side, side)); }

nodehelper* nodehelper::scaleTo(float scaleX, float scaleY) {
    // A node without width or height makes the scale calculations divide by zero. The infinity or
    // NaN stops here, and the node keeps its scale on both axes.
    if (!std::isfinite(scaleX) || !std::isfinite(scaleY)) return this;
    Node* node = current();
    node->setScale(scaleX, scaleY);
    return this;
}

nodehelper* nodehelper::sx(float scale) { return scaleTo(scale, current()->getScaleY()); }
nodehelper* nodehelper::sy(float scale) { return scaleTo(current()->getScaleX(), scale); }
nodehelper* nodehelper::scale(float scale) { return scaleTo(scale, scale); }
nodehelper* nodehelper::scaleBy(float factor) { return scale(current()->getScale() * factor); }
nodehelper* nodehelper::yScaleBy(float factor) { return sy(current()->getScaleY() * factor); }
// The scale comes from the content size, so an earlier scale doesn't matter: 200 wide fitted to 50
// gives 0.25 on both axes. scaleXToWidth() and scaleYToHeight() change one axis and may distort.
nodehelper* nodehelper::stw(float width) { return scale(getscaleforwidth(current(), width)); }
nodehelper* nodehelper::sth(float height) { return scale(getscaleforheight(current(), height)); }
nodehelper* nodehelper::scaleXToWidth(float width) { return sx(getscaleforwidth(current(), width)); }
nodehelper* nodehelper::scaleYToHeight(float height) { return sy(getscaleforheight(current(), height)); }
nodehelper* nodehelper::stwr(Node* reference, float r) { return stwr(reference->getContentSize(), r); }
nodehelper* nodehelper::sthr(Node* reference, float r) { return sthr(reference->getContentSize(), r); }
nodehelper* nodehelper::stwr(const Size& reference, float r) { return stw(reference.width * r); }
nodehelper* nodehelper::sthr(const Size& reference, float r) { return sth(reference.height * r); }
nodehelper* nodehelper::stwrparent(float r) { return stwr(current(), r); }
nodehelper* nodehelper::sthrparent(float r) { return sthr(current(), r); }
// Makes up for the scale of the direct parent: under a scale of 2, a width of 100 is set as 50.
// Scales further up are not counted.
nodehelper* nodehelper::stwparentaware(float width) { return stw(width / parentScale()); }
nodehelper* nodehelper::sthparentaware(float height) { return sth(height / parentScale()); }

nodehelper* nodehelper::stwh_min(float width, float height, bool parentAware) {
    const float within = parentAware ? parentScale() : 1;
    Node* node = current();
    return scale(std::min(getscaleforwidth(node, width / within), getscaleforheight(node, height / within)));
}

// Covers the area instead: with the same numbers the larger ratio leaves the node at 200 x 100,
// wider than the area.
nodehelper* nodehelper::stwh_max(float width, float height, bool parentAware) {
    const float within = parentAware ? parentScale() : 1;
    Node* node = current();
    return scale(std::max(getscaleforwidth(node, width / within), getscaleforheight(node, height / within)));
}

// Only ever shrinks: a node that already fits keeps its scale, including different scales per
// axis.
nodehelper* nodehelper::scaleToMaxWidth(float width) {
    Node* node = current();
    return node->getContentSize().width * node->getScale() > width ? stw(width) : this;
}

nodehelper* nodehelper::scaleToMaxHeight(float height) {
    Node* node = current();
    return node->getContentSize().height * node->getScale() > height ? sth(height) : this;
}

// Shares of the visible size stored by inithelper(). Each axis is scaled by itself, so proportions
// may change.
nodehelper* nodehelper::scaler(const Vec2& r) {
    Node* node = current();
    return scaleTo(getscaleforwidth(node, r.x * vs.width), getscaleforheight(node, r.y * vs.height));
}

// Fits the node into rect and then aligns it, 0 being left or bottom and 1 right or top. A 200 x
// 100 node in a 100 x 100 rect at the origin shrinks to 100 x 50, and align (0.5, 1) puts it at
// (50, 75), so its top touches 100. This reckons with an anchor in the middle. The scaling has to
// come first because the shift uses the scaled size.
nodehelper* nodehelper::box(const Rect& rect, const Vec2& align) {
    stwh_min(rect.size.width, rect.size.height, false);
    Node* node = current();
    const Vec2 scaled = Vec2(node->getContentSize()) * node->getScaleX();
    return pos(pointIn(rect, align) + (Vec2(0.5f, 0.5f) - align) * scaled);
}

Rect nodehelper::getBox(const Rect& r) { return getBox(current()->getContentSize(), r); }

// Here r holds shares, not lengths: 200 x 100 with {0.1, 0.2, 0.5, 0.5} gives {20, 20, 100, 50}.
Rect nodehelper::getBox(const Size& size, const Rect& r) {
    return {size.width * r.origin.x, size.height * r.origin.y, size.width * r.size.width, size.height * r.size.height};
}

float nodehelper::width(Node* node) { return node->getContentSize().width * node->getScaleX(); }
float nodehelper::height(Node* node) { return node->getContentSize().height * node->getScaleY(); }
Size nodehelper::getscaledsize(Node* node) { return {width(node), height(node)}; }
float nodehelper::getscaleforwidth(Node* node, float width) { return width / node->getContentSize().width; }
float nodehelper::getscaleforheight(Node* node, float height) { return height / node->getContentSize().height; }

// --- Turn ---

nodehelper* nodehelper::rot(float degrees) {
    current()->setRotation(degrees);
    return this;
}

nodehelper* nodehelper::rotrad(float radians) { return rot(radians * DEGREES_PER_RADIAN); }
nodehelper* nodehelper::addrotrad(float radians) {
    return rot(current()->getRotation() + radians * DEGREES_PER_RADIAN);
}

nodehelper* nodehelper::skewx(float degrees) {
    current()->setSkewX(degrees);
    return this;
}

nodehelper* nodehelper::skewy(float degrees) {
    current()->setSkewY(degrees);
    return this;
}

nodehelper* nodehelper::anchor(const Vec2& anchor) {
    current()->setAnchorPoint(anchor);
    return this;
}

nodehelper* nodehelper::centerAnchor() { return anchor({0.5f, 0.5f}); }

// Changes the anchor without moving the picture: for 100 x 50, going from the middle to (0, 0)
// shifts the position by (-50, -25). The shift needs the old anchor, so it comes before the
// change. Scale is counted, rotation and skew are not.
nodehelper* nodehelper::moveAnchor(const Vec2& anchor) {
    Node* node = current();
    addpos((anchor - node->getAnchorPoint()) * Vec2(getscaledsize(node)));
    return this->anchor(anchor);
}

// --- Dress ---

nodehelper* nodehelper::color(const ColorRgb& color) {
    current()->setColor(color);
    return this;
}

nodehelper* nodehelper::color(const colorhelper* color) { return this->color(color->get3B()); }
// Writes to the shared colorhelper, so a colour being put together there is lost. The same holds
// for the version with three numbers.
nodehelper* nodehelper::color(int hex) { return color(colorhelper::fromhex(hex)); }
nodehelper* nodehelper::color(int red, int green, int blue) { return color(colorhelper::fromrgb(red, green, blue)); }

// Takes 0 to 1 and cuts off the fraction, so 0.5 becomes 127. Values outside that range are passed
// on unclamped.
nodehelper* nodehelper::opacity(float opacity) {
    current()->setOpacity(static_cast<int>(opacity * 255));
    return this;
}

nodehelper* nodehelper::visible(bool visible) {
    current()->setVisible(visible);
    return this;
}

nodehelper* nodehelper::cascadeColor(bool descendants) {
    doEnumerateChildren(current(), [descendants](Node* node) {
        node->setCascadeColorEnabled(true);
        return descendants;
    });
    return this;
}

nodehelper* nodehelper::cascadeOpacity(bool descendants) {
    doEnumerateChildren(current(), [descendants](Node* node) {
        node->setCascadeOpacityEnabled(true);
        return descendants;
    });
    return this;
}

nodehelper* nodehelper::cascadeCandO(bool descendants) {
    return cascadeColor(descendants)->cascadeOpacity(descendants);
}

// --- Order and mark ---

nodehelper* nodehelper::zorder(int z) {
    current()->setLocalZOrder(z);
    return this;
}

nodehelper* nodehelper::zGlobalOrder(int z) {
    current()->setGlobalZOrder(static_cast<float>(z));
    return this;
}

nodehelper* nodehelper::name(const std::string& name) {
    current()->setName(name);
    return this;
}

nodehelper* nodehelper::tag(int tag) {
    current()->setTag(tag);
    return this;
}

// Counts up in the shared instance, so the numbers differ from each other but are not checked
// against tags set by hand.
int nodehelper::generateUniqueTag() { return instance.nextTag_++; }

nodehelper* nodehelper::cameraMask(int mask) {
    // The cast keeps the lowest 16 bits: a mask of 65536 would become 0.
    current()->setCameraMask(static_cast<unsigned short>(mask), true);
    return this;
}

// Skeletons and sprites are flipped through their own types. With any other node, or none, nothing
// happens and no assertion fails.
nodehelper* nodehelper::typeawareflipx(bool flipped) {
    if (auto* skeleton = dynamic_cast<SkeletonNode*>(getNode())) {
        skeleton->setFlippedX(flipped);
    } else if (Sprite* sprite = getsprite()) {
        sprite->setFlippedX(flipped);
    }
    return this;
}

}  // namespace muvex
