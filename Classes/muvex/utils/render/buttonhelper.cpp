/*
 * Turns nodes into tappable buttons. The chain methods gather settings in one shared builder until
 * registertouch() takes them, keeps what is needed later in a ButtonData on the node, and ties a
 * touch listener to a Handler made for that button. The Handler judges whether a finger tapped and
 * runs the effects and the callback. Clearing the node's user object ends a button, since the
 * other methods find it there too. A record of the latest touch is shared by all buttons and lets
 * only one of them react to a touch.
 */
#include "muvex/utils/render/buttonhelper.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/Press.h"
#include "engine/scene/Sprite.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ResolutionUtil.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/spritehelper.h"

#include <cmath>
#include <memory>

namespace muvex {

using namespace engine;

namespace {

constexpr int POP_OUT_TAG = 13;
constexpr float TAP_RADIUS = 30;  // a finger that moves further was not tapping

struct LastTouch {
    AtomicRef<Touch*> begin;
    AtomicRef<Touch*> end;
    // Compared by address in press(). Holding the reference keeps the object alive, so no new
    // touch can be created at the same address and be taken for this one.
    AtomicRef<Touch*> taken;  // by a button
    AtomicRef<Node*> target;
    std::int64_t beginMillis = 0;
};

LastTouch& last() {
    static LastTouch touch;
    return touch;
}

Touch* orEmpty(Touch* touch) { return touch ? touch : Touch::create(); }

bool isOn(Node* node, const ButtonData& data, const Vec2& point) {
    return node->isVisible() && buttonhelper::hitTestPoint(node, point, data.areaScale, data.areaAnchor);
}

// Shifts the direct children only; deeper ones follow their parents. With a null `except` all
// children move.
void moveChildren(Node* node, Node* except, float up) {
    for (Node* child : node->getChildren()) {
        if (child != except) child->setPosition(child->getPosition() + Vec2(0, up));
    }
}

}  // namespace

// A user object of another type, such as the LayerData of a panel, also gives null.
ButtonData* ButtonData::of(Node* node) { return node ? dynamic_cast<ButtonData*>(node->getUserObject()) : nullptr; }

// Follows one finger on one button. The button's data is looked up at each step: the node may have become something
// else meanwhile.
class buttonhelper::Handler {
public:
    explicit Handler(Options options) : options_(std::move(options)) {}

    // The result tells the listener whether to follow this touch: after false, neither move() nor
    // release() is called for it.
    bool press(Touch* touch, Node* node) {
        const AtomicRef<ButtonData*> data = ButtonData::of(node);
        if (!data) return false;

        const Vec2 place = node->convertToNodeSpaceAR(touch->getLocation());
        // Recorded before the hit test, so getBeginTouch() also reports presses that missed this
        // button.
        setBeginTouch(touch);
        if (!isOn(node, *data, place)) return false;

        // Touch areas overlap, and some buttons let touches through to a list behind them: the first one has it.
        if (last().taken == touch) return false;
        last().taken = touch;
        press_.begin();
        data->pressPosition = place;
        // A second finger takes over before the check below. If finger 0 and then finger 1 come
        // down, lifting 0 is ignored by release() and lifting 1 ends the press.
        finger_ = touch->getId();
        if (data->pressed) return true;  // by another finger

        if (options_.clickOnPress) {
            if (options_.clickAnimation) options_.clickAnimation(node);
            call(*data);
            // The click is already done, so the touch isn't followed. It stays marked as taken,
            // which keeps overlapping buttons from reacting to it as well.
            return false;
        }
        last().target = node;
        data->pressed = true;
        if (options_.onPress) options_.onPress(node);
        return true;
    }

    void move(Touch* touch, engine::Event* event, Node* node) {
        const AtomicRef<ButtonData*> data = ButtonData::of(node);
        if (!data || !data->pressed) return;
        // Ends the press without a click, as the same tap test fails again in release(). From then
        // on `pressed` is false, so later moves return early and leave the event's real touches to
        // whoever is behind.
        if (!isTap(touch, node, *data)) return release(touch, node, false);

        // Whoever stands behind the button doesn't know the new touch, and so doesn't move along.
        auto* touches = dynamic_cast<TouchEvent*>(event);
        if (!Assertion::make(touches != nullptr)) return;
        RefVector<Touch> hidden;
        hidden.pushBack(Touch::create(touch->getId(), touch->getLocation()));
        touches->setTouches(hidden);
    }

    void release(Touch* touch, Node* node, bool cancelled) {
        const AtomicRef<ButtonData*> data = ButtonData::of(node);
        if (!data || !data->pressed || touch->getId() != finger_) return;

        // Cleared before any outside function runs, so a nested call of release() stops at the
        // check above.
        data->pressed = false;
        setEndTouch(touch);
        // Judged before onRelease, which may move the node or change its picture and so alter the
        // result of the hit test.
        const bool clicked = !cancelled && press_.counts() && isTap(touch, node, *data);
        if (options_.onRelease) options_.onRelease(node);
        if (clicked) click(*data, node);
        keepForFrame(last().target);
        // Reset only after the click, so that gettouchtarget() still names this button inside its
        // own callback.
        last().target.reset();
    }

private:
    // Distances are measured in the node's own space. From a press at (0, 0), a finger at (18, 23)
    // is about 29.2 away and still taps, while (18, 24) is exactly 30 and does not. On a node
    // drawn at double size, 30 units are 60 on screen.
    static bool isTap(Touch* touch, Node* node, const ButtonData& data) {
        const Vec2 point = node->convertToNodeSpaceAR(touch->getLocation());
        return isOn(node, data, point) && point.distance(data.pressPosition) < TAP_RADIUS;
    }

    void click(const ButtonData& data, Node* node) {
        if (options_.clickAnimation) options_.clickAnimation(node);
        // Done before the callback, which may make the node a button again; removing afterwards
        // would destroy the new one. The data outlives this because release() holds a reference to
        // it.
        if (options_.disableOnClick) {
            InputDispatcher::get().remove(data.listener);
            node->setUserObject(nullptr);
        }
        call(data);
        if (data.soundId >= 0) audiohelper::playpath(data.soundId, false);
    }

    static void call(const ButtonData& data) {
        const auto callback = data.callback;  // a copy: it may replace itself
        if (!callback) return;                // such a button only keeps touches from what lies behind it
        Press::acted();
        callback();
    }

    Options options_;
    Press press_;
    int finger_ = 0;  // of several on the button, the last one
};

buttonhelper buttonhelper::instance;

// Changes the node only. Settings gathered so far stay, so callback() may come before or after
// set() in a chain.
buttonhelper* buttonhelper::set(Node* node) {
    instance.setNode(node);
    return &instance;
}

// --- For the next registertouch() ---

buttonhelper* buttonhelper::callback(std::function<void()> onClick) {
    instance.next_.onClick = std::move(onClick);
    return &instance;
}

buttonhelper* buttonhelper::setsfxpath(int soundId) {
    next_.soundId = soundId;
    return this;
}

buttonhelper* buttonhelper::touchareascale(float scale) { return touchareascale(Vec2(scale, scale)); }

buttonhelper* buttonhelper::touchareascale(const Vec2& scale) {
    next_.areaScale = scale;
    return this;
}

buttonhelper* buttonhelper::touchareaanchor(const Vec2& anchor) {
    next_.areaAnchor = anchor;
    return this;
}

buttonhelper* buttonhelper::donotswallowtouches() {
    next_.swallow = false;
    return this;
}

buttonhelper* buttonhelper::stopSwallowingOnExit() {
    next_.stopSwallowingOnExit = true;
    return this;
}

buttonhelper* buttonhelper::callbackOnTouchBegan() {
    next_.clickOnPress = true;
    return this;
}

buttonhelper* buttonhelper::disableonclick(bool disable) {
    next_.disableOnClick = disable;
    return this;
}

buttonhelper* buttonhelper::setclickanimaction(NodeFunction onClick) {
    next_.clickAnimation = std::move(onClick);
    return this;
}

buttonhelper* buttonhelper::settouchstartfunc(NodeFunction onPress) {
    // There is one slot each for press and release. Both forms of setverticalextrusion() fill the
    // two, so they can't be combined with functions set by the caller.
    Assertion::make(!next_.onPress);
    next_.onPress = std::move(onPress);
    return this;
}

buttonhelper* buttonhelper::settouchendfunc(NodeFunction onRelease) {
    Assertion::make(!next_.onRelease);
    next_.onRelease = std::move(onRelease);
    return this;
}

// --- Make the button ---

buttonhelper* buttonhelper::registertouch() {
    // Emptied at once, even if there turns out to be no node, so that no setting leaks into the
    // next button.
    const Options options = std::exchange(next_, {});
    // A listener that swallows touches keeps them from whatever is behind, which then has nothing
    // to take over. stopSwallowingOnExit() therefore needs donotswallowtouches() beside it.
    Assertion::make(!(options.swallow && options.stopSwallowingOnExit));
    Node* node = getNode();
    if (!Assertion::make(node != nullptr)) return this;

    auto* listener = TouchListener::create();
    // The callbacks share one Handler and so its press state. They take the node from the event
    // instead of capturing it, which avoids a cycle of references.
    const auto handler = std::make_shared<Handler>(options);
    listener->setSwallowTouches(options.swallow);
    listener->onTouchBegan = [handler](Touch* touch, engine::Event* event) {
        return handler->press(touch, event->getCurrentTarget());
    };
    listener->onTouchEnded = [handler](Touch* touch, engine::Event* event) {
        handler->release(touch, event->getCurrentTarget(), false);
    };
    listener->onTouchCancelled = [handler](Touch* touch, engine::Event* event) {
        handler->release(touch, event->getCurrentTarget(), true);
    };
    if (options.stopSwallowingOnExit) {
        listener->onTouchMoved = [handler](Touch* touch, engine::Event* event) {
            handler->move(touch, event, event->getCurrentTarget());
        };
    }

    // A node has a single user object, so it can't be a button and a roll-out panel at once. The
    // listener of a former button has to go, or both would answer the same press.
    Assertion::make(node->getUserObject() == nullptr);
    if (isbutton()) disable();

    auto* data = autoreleased(new ButtonData);
    data->listener = listener;
    data->callback = options.onClick;
    data->areaScale = options.areaScale;
    data->areaAnchor = options.areaAnchor;
    data->soundId = options.soundId;
    node->setUserObject(data);
    InputDispatcher::get().add(listener, node);
    return this;
}

// Takes the place of a click animation set earlier in the chain.
buttonhelper* buttonhelper::setsimplepopout() { return setclickanimaction(popOut)->registertouch(); }

// The child moves up by what its parent moves down, so it seems to stand still. The sinking uses
// up part of TAP_RADIUS: on an unscaled node with depth 10, a motionless finger ends up 10 units
// from the press position.
buttonhelper* buttonhelper::setverticalextrusion(const std::string& childName, float depth) {
    const auto sink = [childName](Node* node, float by) {
        actionhelper::newaction()->moveby(0.1f, Vec2(0, -by))->run(node);
        if (Node* child = node->getChildByName(childName)) {
            actionhelper::newaction()->moveby(0.1f, Vec2(0, by))->run(child);
        }
    };
    settouchstartfunc([=](Node* node) { sink(node, depth); });
    settouchendfunc([=](Node* node) { sink(node, -depth); });
    return registertouch();
}

buttonhelper* buttonhelper::setverticalextrusion(const std::string& upImage, const std::string& downImage,
                                                 Node* imageNode) {
    Node* button = getNode();
    if (!Assertion::make(button != nullptr)) return this;

    // How much higher the children sit while the button is up: pictures 100 and 90 high on an
    // image node scaled by 0.5 give 5.
    const float lift =
        (ContentLoader::getTextureSize(upImage).height - ContentLoader::getTextureSize(downImage).height) *
        (imageNode ? imageNode->getScale() : 1);
    // Raises the children right away, so they should have been placed to suit the pressed picture.
    // Each press then lowers them by `lift` and each release raises them again.
    moveChildren(button, imageNode, lift);

    // The button must not keep itself alive, its child it may.
    const AtomicRef<Node*> picture = imageNode == button ? nullptr : imageNode;
    const auto show = [picture](Node* node, const std::string& image, float up) {
        spritehelper::set(picture ? picture.get() : node)->reinit(image);
        moveChildren(node, picture, up);
    };
    settouchstartfunc([=](Node* node) { show(node, downImage, -lift); });
    settouchendfunc([=](Node* node) { show(node, upImage, lift); });
    return registertouch();
}

// --- With a button that is there ---

bool buttonhelper::isbutton() { return ButtonData::of(getNode()) != nullptr; }

buttonhelper* buttonhelper::click() {
    const ButtonData* data = ButtonData::of(getNode());
    if (!Assertion::make(data != nullptr)) return this;
    // Works on a copy, so the callback may replace itself or disable the button while it runs. No
    // finger is involved: animation and sound are left out.
    if (const auto callback = data->callback) callback();
    return this;
}

// Unlike disable(), this keeps the data, so the button can be switched on again. Nodes that are no
// buttons are passed over silently, which disableChildButtons() relies on as it tries every child.
buttonhelper* buttonhelper::setenabled(bool enabled) {
    const ButtonData* data = ButtonData::of(getNode());
    if (!data) return this;
    if (data->listener) {
        data->listener->setEnabled(enabled);
    } else {
        Assertion::make(!enabled);
    }
    return this;
}

bool buttonhelper::isenabled() {
    const ButtonData* data = ButtonData::of(getNode());
    return data && data->listener && data->listener->isEnabled();
}

buttonhelper* buttonhelper::disable() {
    const ButtonData* data = ButtonData::of(getNode());
    if (!Assertion::make(data != nullptr)) return this;
    // The listener is reached through the data, so it must be removed before the data is let go.
    if (data->listener) InputDispatcher::get().remove(data->listener);
    getNode()->setUserObject(nullptr);
    return this;
}

buttonhelper* buttonhelper::disableallchildbuttons() {
    if (Assertion::make(getNode() != nullptr)) disableChildButtons(getNode());
    return this;
}

// Also descends through nodes that are no buttons, to reach those nested deeper. The starting node
// itself is not switched off.
void buttonhelper::disableChildButtons(Node* node) {
    for (Node* child : node->getChildren()) {
        set(child)->setenabled(false);
        disableChildButtons(child);
    }
}

buttonhelper* buttonhelper::appendCallbackToExistingButton(std::function<void(std::function<void()>)> wrapper) {
    ButtonData* data = ButtonData::of(getNode());
    if (!Assertion::make(data != nullptr)) return this;
    // The wrapper can always call what it gets.
    std::function<void()> previous = data->callback ? data->callback : [] {};
    // Wrappers nest, the newest outermost: after adding A and then B, a click runs B, whose
    // argument runs A, whose argument runs the original callback.
    data->callback = [wrapper = std::move(wrapper), previous = std::move(previous)] { wrapper(previous); };
    return this;
}

buttonhelper* buttonhelper::addlabel(const std::string& text) {
    Node* button = getNode();
    if (!Assertion::make(button != nullptr)) return this;
    labelhelper::text(text)->newlabel()->add(button)->center(button);
    return this;
}

buttonhelper* buttonhelper::addicon(const std::string& image) {
    Node* button = getNode();
    if (!Assertion::make(button != nullptr)) return this;
    // The button owns the icon once it is added; icon_ merely points to the latest one. Use
    // iconstw() and geticon() right after this, in the same chain.
    icon_ = autoreleased(new Sprite);
    ContentLoader::init(icon_, image);
    icon_->setPosition(Vec2(button->getContentSize()) * 0.5f);
    button->addChild(icon_);
    return this;
}

buttonhelper* buttonhelper::iconstw(float width) {
    if (Assertion::make(icon_ != nullptr)) ResolutionUtil::scaleNodeToWidth(icon_, width);
    return this;
}

void buttonhelper::popOut(Node* node) {
    // A second pop during the first would take a passing scale for the resting one: started at 1.1
    // on the way to 1.2, it would leave the node at 1.1. Unequal scales are skipped because one
    // number can't restore both.
    if (node->getActionByTag(POP_OUT_TAG) || node->getScaleX() != node->getScaleY()) return;
    const float scale = node->getScale();
    actionhelper::newaction()
        ->sequence()
        ->scaleto(0.1f, scale * 1.2f)
        ->scaleto(0.2f, scale)
        ->end()
        ->tag(POP_OUT_TAG)
        ->run(node);
}

// The area is a rectangle around `middle`, edges included. For a 200 by 100 node with both anchors
// at 0.5 and scale 1.25, it reaches 125 sideways and 62.5 up and down from the anchor. With the
// node's anchor at (0, 0), the middle moves to (100, 50). A scale of 0 counts as 1.
bool buttonhelper::hitTestPoint(Node* node, const Vec2& point, const Vec2& scale, const Vec2& anchor) {
    const Size size = node->getContentSize();
    const Vec2 middle = (anchor - node->getAnchorPoint()) * Vec2(size);
    const float reachX = size.width / 2 * (scale.x == 0 ? 1 : scale.x);
    const float reachY = size.height / 2 * (scale.y == 0 ? 1 : scale.y);
    return std::abs(point.x - middle.x) <= reachX && std::abs(point.y - middle.y) <= reachY;
}

// --- The last press and release on any button ---

void buttonhelper::setBeginTouch(Touch* touch) {
    last().beginMillis = timehelper::getActiveMillis();
    last().begin = touch;
    // Until the release the end is the same touch as the beginning, so the two never come from
    // different presses.
    last().end = touch;
}

void buttonhelper::setEndTouch(Touch* touch) { last().end = touch; }
// Before the first press this gives a new blank touch on each call, which is not stored.
Touch* buttonhelper::getBeginTouch() { return orEmpty(last().begin); }
Touch* buttonhelper::getEndTouch() { return orEmpty(last().end); }
std::int64_t buttonhelper::getBeginTouchTimestampMillis() { return last().beginMillis; }
Node* buttonhelper::gettouchtarget() { return last().target; }

}  // namespace muvex
