#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Node.h"

#include <functional>

namespace engine {

// A window on a larger sheet that a finger pushes about. Children go to the inner container. It claims and swallows
// the touches in its rectangle that nothing in front of it swallowed; a drag ends in a short glide. 0 % is the top
// of a vertical view and the left end of a horizontal one.
class ScrollView : public Node {
public:
    static constexpr float TAP_RADIUS = 10;  // units; a finger that goes further drags and taps nothing
    enum class Direction { None = 0, Vertical = 1, Horizontal = 2, Both = 3 };
    enum class EventType { Scrolled, CameToRest };  // in each frame in which it has moved; once after that
    using ScrollCallback = std::function<void(Ref* sender, EventType type)>;

    static ScrollView* create();
    ScrollView();
    bool init() override;

    void setDirection(Direction direction) { direction_ = direction; }
    Direction getDirection() const { return direction_; }
    // Never smaller than the view. What is at the top of the view stays there.
    void setInnerContainerSize(const Size& size);
    const Size& getInnerContainerSize() const { return container_->getContentSize(); }
    Node* getInnerContainer() const { return container_; }
    void setInnerContainerPosition(const Vec2& position);  // anywhere, also beyond the edges; ends a glide
    Vec2 getInnerContainerPosition() const { return container_->getPosition(); }

    void setBounceEnabled(bool on) { bounce_ = on; }        // may be pulled beyond its edges, and comes back
    void setScrollBarEnabled(bool on) { scrollBar_ = on; }  // shown while it moves
    void setBackgroundColor(const ColorRgba& color) { backgroundColor_ = color; }  // clear at first
    void setClippingEnabled(bool on) { clipping_ = on; }
    void setTouchEnabled(bool on) { listener_->setEnabled(on); }
    bool isTouchEnabled() const { return listener_->isEnabled(); }
    void setSwallowTouches(bool on) { listener_->setSwallowTouches(on); }
    void setScrollListener(ScrollCallback callback) { onScroll_ = std::move(callback); }

    void jumpToPercentVertical(float percent) { scrollToPercentVertical(percent, 0); }
    void jumpToPercentHorizontal(float percent) { scrollToPercentHorizontal(percent, 0); }
    void scrollTo(const Vec2& position, float seconds, bool slowsDown = true);  // of the inner container
    void scrollToPercentVertical(float percent, float seconds, bool slowsDown = true);
    void scrollToPercentHorizontal(float percent, float seconds, bool slowsDown = true);
    float getPercentVertical() const;
    float getPercentHorizontal() const;
    void stopScroll();
    bool isScrolling() const { return motion_ != Motion::None; }  // by itself or under a finger

    using Node::addChild;
    void addChild(Node* child, int z) override { container_->addChild(child, z); }
    void removeChild(Node* child, bool cleanup = true) override { container_->removeChild(child, cleanup); }
    void removeAllChildren(bool cleanup = true) override { container_->removeAllChildren(cleanup); }
    void reorderChild(Node* child, int z) override { container_->reorderChild(child, z); }
    void setContentSize(const Size& size) override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;  // once per frame while on stage
    using Node::visit;
    void visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

protected:
    // The finger's way through the view; subclasses may add to them.
    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);
    // Notches of the mouse wheel to the right and up. The sheet moves with them; subclasses may turn pages.
    virtual void onWheel(const Vec2& notches);
    int pagesToTurn(const Vec2& notches);            // 1: to the next; none while the sheet still moves
    const Vec2& getSpeed() const { return speed_; }  // of the last drag or glide, in units a second
    void setFriction(float friction) { friction_ = friction; }

private:
    enum class Motion { None, Drag, Glide, Travel };

    Vec2 lowest() const;  // the container's position at the far ends; at the near ones it is (0, 0)
    Vec2 inside(const Vec2& position) const;
    void glide(float dt);
    void letGo();
    void tellListener(bool moved);
    void drawScrollBar(Renderer* renderer, const Mat4& transform) const;

    RefPtr<Node> container_;
    RefPtr<TouchListener> listener_;
    float notches_ = 0;     // that haven't turned a page yet
    RefPtr<Touch> finger_;  // the one that drags; others are claimed and wait
    ScrollCallback onScroll_;
    bool atRest_ = true;  // as far as the listener knows
    float friction_ = 4;  // a glide loses this share of its speed a second
    ColorRgba backgroundColor_;
    Direction direction_ = Direction::Vertical;
    bool bounce_ = false;
    bool scrollBar_ = true;
    bool clipping_ = true;

    Motion motion_ = Motion::None;
    Vec2 speed_;     // units a second
    Vec2 previous_;  // where the container was one frame ago
    struct Travel {
        Vec2 from;
        Vec2 to;
        float elapsed = 0;
        float seconds = 0;
        bool slowsDown = true;
    } travel_;
    float barOpacity_ = 0;  // 0 to 1
};

}  // namespace engine
