#pragma once

#include "muvex/utils/render/ButtonData.h"
#include "muvex/utils/render/nodehelper.h"

#include <cstdint>

namespace engine {
class Touch;
}

namespace muvex {

// Turns any node into a button. Settings come first, registertouch() or one of the press effects ends them:
//
//     buttonhelper::set(box)->callback([] { showPause(); })->setsfxpath(Sounds::CLICK)->setsimplepopout();
//
// A tap counts when the finger comes down on the button, leaves it there again and has moved less than 30 units, unless
// another button or the back key has acted meanwhile.
class buttonhelper : public nodehelper {
public:
    using NodeFunction = std::function<void(engine::Node*)>;

    static buttonhelper instance;

    static buttonhelper* helper() { return &instance; }
    static buttonhelper* set(engine::Node* node);

    // --- For the next registertouch() ---
    static buttonhelper* callback(std::function<void()> onClick);
    buttonhelper* setsfxpath(int soundId);      // heard on a click
    buttonhelper* touchareascale(float scale);  // of the node's size, 1.25 without this
    buttonhelper* touchareascale(const engine::Vec2& scale);
    buttonhelper* touchareaanchor(const engine::Vec2& anchor);  // the middle of the touch area within the node
    buttonhelper* donotswallowtouches();
    buttonhelper* stopSwallowingOnExit();  // a list behind the button takes over once the finger leaves it
    buttonhelper* callbackOnTouchBegan();
    buttonhelper* disableonclick(bool disable);
    buttonhelper* setclickanimaction(NodeFunction onClick);
    buttonhelper* settouchstartfunc(NodeFunction onPress);
    buttonhelper* settouchendfunc(NodeFunction onRelease);

    // --- Make the button ---
    buttonhelper* registertouch();
    buttonhelper* setsimplepopout();  // jumps up a little when clicked
    // The face sinks by `depth` while the named child, its base, stays.
    buttonhelper* setverticalextrusion(const std::string& childName, float depth);
    // A tall picture while up, a shorter one while pressed; the children ride on top. imageNode is the sprite that
    // shows them, null for the button itself.
    buttonhelper* setverticalextrusion(const std::string& upImage, const std::string& downImage,
                                       engine::Node* imageNode);

    // --- With a button that is there ---
    bool isbutton();
    buttonhelper* click();
    buttonhelper* setenabled(bool enabled);
    bool isenabled();
    buttonhelper* disable();  // for good: it is no button any more
    buttonhelper* removelistener() { return disable(); }
    buttonhelper* disableallchildbuttons();
    // The wrapper gets the present callback and decides whether and when to call it.
    buttonhelper* appendCallbackToExistingButton(std::function<void(std::function<void()>)> wrapper);
    buttonhelper* addlabel(const std::string& text);
    buttonhelper* addicon(const std::string& image);
    engine::Sprite* geticon() { return icon_; }
    buttonhelper* iconstw(float width);

    static void disableChildButtons(engine::Node* node);
    static void popOut(engine::Node* node);
    // The point is given from the node's anchor. Says nothing about whether the node can be seen.
    static bool hitTestPoint(engine::Node* node, const engine::Vec2& point, const engine::Vec2& scale,
                             const engine::Vec2& anchor);

    // --- The last press and release on any button ---
    static void setBeginTouch(engine::Touch* touch);
    static void setEndTouch(engine::Touch* touch);
    static engine::Touch* getBeginTouch();  // never null
    static engine::Touch* getEndTouch();
    static std::int64_t getBeginTouchTimestampMillis();  // in active time
    static engine::Node* gettouchtarget();               // the button that is held down now

private:
    struct Options {
        std::function<void()> onClick;
        NodeFunction clickAnimation;
        NodeFunction onPress;
        NodeFunction onRelease;
        bool swallow = true;
        bool disableOnClick = false;
        bool clickOnPress = false;
        bool stopSwallowingOnExit = false;
        engine::Vec2 areaScale{1.25f, 1.25f};
        engine::Vec2 areaAnchor{0.5f, 0.5f};
        int soundId = -1;
    };
    class Handler;

    Options next_;
    engine::Sprite* icon_ = nullptr;
};

}  // namespace muvex
