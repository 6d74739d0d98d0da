#pragma once

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/math/Size.h"
#include "engine/math/Vec2.h"
#include "muvex/utils/Assertion.h"
#include "muvex/view/ViewLayerType.h"

#include <concepts>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {
class DrawNode;
class Label;
class Layer;
class Node;
class Sprite;
class Texture;
}  // namespace engine

namespace muvex {

class Event;
class MainGameLoop;
class Particle;
class colorhelper;

template <class Value>
concept Number = std::is_arithmetic_v<Value>;

// Builds screens in chains: a start call makes a node current, the members that follow place, dress and hook it up,
// and a finish call hands it out.
//
//     nodehelper::newscale9sprite("small")->size({120, 40})->color(0x3080C0)->add(panel)->center(nullptr)->addy(-20);
//
// Sprites, labels, buttons, layers, shapes, clips and particles have builders of their own (SpriteUtils.h brings them
// all). They inherit every member below. An inherited member returns this base type, so the settings of the special
// builder come first in a chain.
//
// Lengths are design units with y up, angles are clockwise degrees unless the name says "rad", and relative values r
// are fractions of the rectangle that each member names: 0 is its left or bottom edge, 1 its right or top edge.
// Nothing here is retained: a chain is meant to be written and finished in one go. One builder is shared by everybody:
// whatever builds with it itself is called before the chain. With add(createPanel()) the chain would go on with the
// panel.
class nodehelper {
public:
    using Node = engine::Node;
    using Vec2 = engine::Vec2;
    using Size = engine::Size;
    using Rect = engine::Rect;
    using Existence = std::function<bool()>;  // false ends the callback that it guards

    constexpr nodehelper() = default;
    nodehelper(const nodehelper&) = default;
    nodehelper& operator=(const nodehelper&) = default;
    virtual ~nodehelper() = default;

    static nodehelper instance;

    // The part of the screen that is free of notches, as it was at launch.
    static Size vs;
    static Vec2 vo;
    static Rect vr;
    static void inithelper();  // once at launch, after the orientation is chosen

    // --- Start a chain ---
    static nodehelper* set(Node* node);
    static nodehelper* newnode();   // constructed only: go on with init()
    static nodehelper* newscobj();  // a ScreenObject, constructed only
    static nodehelper* newlabel(int fontSize, const char* text);
    static nodehelper* newlabel(int fontSize, const std::string& text);
    static nodehelper* newscale9sprite();
    static nodehelper* newscale9sprite(const std::string& definition);
    static nodehelper* newscale9sprite(const std::string& image,
                                       float insetRatio);  // each border as a share of the image
    static nodehelper* helper() { return &instance; }

    static void defaultscale9def(const std::string& image, float insetRatio);
    static void defaultscale9def(const std::string& definition, const std::string& image, float insetRatio);

    // --- Go on with another node ---
    nodehelper* setchildbyname(const std::string& name);
    nodehelper* setchild(const std::string& name);  // the child becomes current in `instance`, whatever builder this is
    nodehelper* push();                             // keeps the current node for addtopushed() and pop()
    nodehelper* addtopushed();
    nodehelper* pop();

    // --- Finish ---
    Node* get() { return getNode(); }
    // Null when there is no current node or it is of another kind.
    engine::Sprite* getsprite();
    engine::Label* getlabel();
    engine::Layer* getlayer();
    engine::DrawNode* getprimitive();
    Particle* getparticle();

    nodehelper* init();                          // a node whose init() builds with this helper ends the chain
    nodehelper* init(const std::string& image);  // the current sprite, from a sheet's frame or else an image file

    // --- Place ---
    nodehelper* pos(const Vec2& position);
    template <Number Value>
    nodehelper* x(Value value) {
        return setX(static_cast<float>(value));
    }
    template <Number Value>
    nodehelper* y(Value value) {
        return setY(static_cast<float>(value));
    }
    nodehelper* x(Node* like);
    nodehelper* y(Node* like);
    nodehelper* addpos(const Vec2& offset);
    nodehelper* addx(float offset);
    nodehelper* addy(float offset);

    nodehelper* posr(const Vec2& r);  // of the safe area, as are xr and yr
    nodehelper* xr(float r);
    nodehelper* yr(float r);
    nodehelper* posr(Node* parent, const Vec2& r);  // of that node's content
    nodehelper* posr(const Size& size, const Vec2& r);
    nodehelper* posrparent(const Vec2& r);
    nodehelper* xrparent(float r);
    nodehelper* yrparent(float r);
    nodehelper* positionRelativeSafeArea(const Vec2& r);
    nodehelper* positionRelativeVisible(const Vec2& r);
    nodehelper* positionRelative(const Vec2& r, const Rect& rect);
    nodehelper* positionRelativeWithBottomOffset(const Vec2& r, const Rect& rect, float bottom);
    static Vec2 visibler(const Vec2& r);  // a point of the launch rectangle
    Vec2 getposr(const Vec2& r);          // a point of the current node's content

    nodehelper* center(Node* in);          // null: in the parent
    nodehelper* centerWithSize(Node* in);  // for a node anchored at its lower left corner

    // Beside (from) or along (to) another node of the same parent. Side 1 is right or above, -1 left or below, and 0
    // takes over the coordinate.
    nodehelper* offsetfrom(Node* reference, const Vec2& offset, const Vec2& sides);
    nodehelper* offsetfromx(Node* reference, float offset, int side);
    nodehelper* offsetfromy(Node* reference, float offset, int side);
    nodehelper* offsetto(Node* reference, const Vec2& offset, const Vec2& sides);
    nodehelper* offsettox(Node* reference, float offset, int side);
    nodehelper* offsettoy(Node* reference, float offset, int side);

    // --- Size and scale ---
    nodehelper* size(const Size& size);
    nodehelper* size(float side);
    nodehelper* sx(float scale);
    nodehelper* sy(float scale);
    nodehelper* scale(float scale);
    nodehelper* scaleBy(float factor);
    nodehelper* yScaleBy(float factor);
    nodehelper* stw(float width);  // scales to this width, and sth to this height
    nodehelper* sth(float height);
    nodehelper* scaleXToWidth(float width);
    nodehelper* scaleYToHeight(float height);
    nodehelper* stwr(Node* reference, float r);
    nodehelper* sthr(Node* reference, float r);
    nodehelper* stwr(const Size& reference, float r);
    nodehelper* sthr(const Size& reference, float r);
    nodehelper* stwrparent(float r);  // measures against the node itself, so r is the scale; layouts are tuned to it
    nodehelper* sthrparent(float r);
    nodehelper* stwparentaware(float width);  // the width inside a scaled parent
    nodehelper* sthparentaware(float height);
    nodehelper* stwh_min(float width, float height, bool parentAware);  // fits inside
    nodehelper* stwh_max(float width, float height, bool parentAware);  // covers
    nodehelper* scaleToMaxWidth(float width);                           // only ever makes it smaller
    nodehelper* scaleToMaxHeight(float height);
    nodehelper* scaler(const Vec2& r);                     // to a share of the launch rectangle, each axis by itself
    nodehelper* box(const Rect& rect, const Vec2& align);  // fits a centred node into the rectangle
    Rect getBox(const Rect& r);                            // a part of the content, given in fractions
    static Rect getBox(const Size& size, const Rect& r);
    static float width(Node* node);  // scaled, as are height and getscaledsize
    static float height(Node* node);
    static Size getscaledsize(Node* node);
    static float getscaleforwidth(Node* node, float width);
    static float getscaleforheight(Node* node, float height);

    // --- Turn ---
    nodehelper* rot(float degrees);
    nodehelper* rotrad(float radians);
    nodehelper* rotRad(float radians) { return rotrad(radians); }
    nodehelper* addrotrad(float radians);
    nodehelper* skewx(float degrees);
    nodehelper* skewy(float degrees);
    nodehelper* anchor(const Vec2& anchor);
    nodehelper* centerAnchor();
    nodehelper* moveAnchor(const Vec2& anchor);  // the picture stays where it is

    // --- Dress ---
    nodehelper* color(const engine::ColorRgb& color);
    nodehelper* color(const colorhelper* color);
    nodehelper* color(int hex);  // 0xRRGGBB
    nodehelper* color(int red, int green, int blue);
    nodehelper* opacity(float opacity);  // 0 to 1
    nodehelper* visible(bool visible);
    // These switch cascading on, for the node or for everything below it too. None of them switches it off.
    nodehelper* cascadeColor(bool descendants);
    nodehelper* cascadeOpacity(bool descendants);
    nodehelper* cascadeO(bool descendants) { return cascadeOpacity(descendants); }
    nodehelper* cascadeCandO(bool descendants);

    // --- Order and mark ---
    nodehelper* zorder(int z);
    nodehelper* zOrder(int z) { return zorder(z); }
    nodehelper* zLocalOrder(int z) { return zorder(z); }
    nodehelper* zGlobalOrder(int z);
    nodehelper* name(const std::string& name);
    nodehelper* tag(int tag);
    static int generateUniqueTag();  // 1000, 1001, ...
    nodehelper* cameraMask(int mask);
    nodehelper* cameraMaskDefault() { return cameraMask(1); }
    nodehelper* cameraMaskUser1() { return cameraMask(2); }
    nodehelper* cameraMaskUser2() { return cameraMask(4); }
    nodehelper* cameraMaskUser3() { return cameraMask(8); }
    nodehelper* typeawareflipx(bool flipped);  // sprites and skeletons; leaves others alone

    // --- Parents and children ---
    nodehelper* add(Node* parent);
    nodehelper* tryadd(Node* parent);      // only when it has no parent yet
    nodehelper* moveInside(Node* parent);  // changes the parent, not the place on screen
    Node* getchild(int tag);
    Node* getchild(const std::string& name);
    // The nearest levels are searched first below each node.
    Node* findChild(const std::string& name, bool descendants);
    Node* findchild(const std::function<bool(Node*)>& test, bool descendants);
    template <class Wanted>
    Wanted* findchildbyclass();
    static Node* doFindChild(Node* node, const std::function<bool(Node*)>& test);
    // The visitor says whether to go on below the node that it was given.
    static nodehelper* enumerateChildren(Node* node, const std::function<bool(Node*)>& visitor);
    static void doEnumerateChildren(Node* node, const std::function<bool(Node*)>& visitor);
    nodehelper* removechild(const std::string& name);
    nodehelper* setChildLastInOrderOfArrival(Node* child);  // drawn last among the children of its z-order
    nodehelper* setChildFirstInOrderOfArrival(Node* child);

    // --- The gameplay view: the node must be a ScreenObject ---
    nodehelper* view();
    nodehelper* view(ViewLayerType type);
    nodehelper* removefromview();
    nodehelper* tryremovefromview();

    // --- Life ---
    nodehelper* removeself();
    nodehelper* cleanup();  // ends actions and schedules, below it too
    nodehelper* stopallactions();
    nodehelper* retain();
    nodehelper* release();
    nodehelper* autorelease();
    nodehelper* retainandautorelease();  // alive to the end of the frame
    nodehelper* pauserescursively();
    nodehelper* resumerescursively();
    nodehelper* pauserescursivaly_helper(Node* node);
    nodehelper* resumerescursivaly_helper(Node* node);
    nodehelper* pauselisteners(bool descendants);
    nodehelper* unpauselisteners(bool descendants);
    static void setPauseListeners(Node* node, bool pause, bool descendants);

    // --- Every frame: on the session's loop, for as long as the node has a parent ---
    nodehelper* loop(MainGameLoop* loop);  // for the next of these calls only
    nodehelper* updatable();               // calls the node's own update(dt)
    nodehelper* updatable(std::function<void(float)> onFrame);
    nodehelper* updatableAgain();  // keeps the one that the node has already
    nodehelper* removeupdatable();
    nodehelper* scheduleupdate();  // the engine's own schedule, which pauses with the node
    nodehelper* unscheduleupdate();

    // --- Framework events: the listener ends when the node leaves its parent ---
    template <std::same_as<bool> Flag>
    nodehelper* registerEventListener(int id, std::function<void(Event*)> onEvent, Flag replace) {
        return listen(id, std::move(onEvent), getDefaultExistanceFunction(), replace);
    }
    nodehelper* registerEventListener(int id, std::function<void(Event*)> onEvent, Existence existence);
    nodehelper* registerEventListener(int id, std::function<void(Event*)> onEvent, Node* whileThisHasAParent);
    nodehelper* unregisterEventListeners();
    Existence getDefaultExistanceFunction();
    static Existence getDefaultExistanceFunction(Node* node);

    // Called with 0 on the event scheduler's passes.
    nodehelper* schedulefunction(std::function<void(float)> function, bool evenWithoutParent);
    bool isanyfunctionscheduled();

    // --- Touches ---
    nodehelper* swallowalltouches();
    nodehelper* swallowtouchesunder(int z);  // -1 on a full-screen layer: takes what its children leave

    // --- Pictures by name ---
    static engine::Texture* loadtexture(const std::string& image);
    static engine::Texture* gettexture(const std::string& image) { return loadtexture(image); }
    static engine::Texture* tryloadtexture(const std::string& image);  // no log line when it is missing
    static void loadtexture(const std::string& image, std::function<void(engine::Texture*)> onLoaded);
    static Size gettexturesize(const std::string& image);

    // --- Tests ---
    static bool hitTest(Node* node, const Vec2& worldPoint);
    static bool hittest(Node* node, const Vec2& worldPoint) { return hitTest(node, worldPoint); }
    static bool hasparent(Node* node);
    static bool isonrunningscene(Node* node);  // somewhere below it, not the scene itself

    nodehelper* showDebugMessage(const std::string& text);  // for two seconds

    // Where the current node lives. Builders for one kind of node keep it in a member of their own.
    virtual Node* getNode() { return node_; }
    virtual void setNode(Node* node) { node_ = node; }
    virtual void clearNode() { node_ = nullptr; }

private:
    struct Scale9Definition {
        std::string name;
        std::string image;
        float insetRatio = 0.25f;
    };

    // The current node. Without one the chain goes on with a node that nobody sees.
    Node* current(const Assertion::Place& place = Assertion::Place::current());
    Size parentSize(const Assertion::Place& place = Assertion::Place::current());
    float parentScale();
    nodehelper* setX(float x);
    nodehelper* setY(float y);
    nodehelper* scaleTo(float scaleX, float scaleY);  // does nothing when an empty node would grow without end
    nodehelper* listen(int id, std::function<void(Event*)> onEvent, Existence existence, bool replace);
    MainGameLoop* takeLoop();

    std::vector<Node*> pushed_;
    std::vector<Scale9Definition> scale9Definitions_;
    Scale9Definition defaultScale9_;
    Node* node_ = nullptr;
    MainGameLoop* nextLoop_ = nullptr;
    int nextTag_ = 1000;
};

template <class Wanted>
Wanted* nodehelper::findchildbyclass() {
    return dynamic_cast<Wanted*>(findchild([](Node* node) { return dynamic_cast<Wanted*>(node) != nullptr; }, true));
}

}  // namespace muvex
