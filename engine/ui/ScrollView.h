#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Layer.h"

namespace engine {

// A window on a larger sheet that a finger pushes about. Children go to the inner container. It claims and swallows
// the touches in its rectangle that nothing in front of it swallowed; a drag ends in a short glide. 0 % is the top
// of a vertical view and the left end of a horizontal one.
class ScrollView : public Node {
public:
    enum class Direction { None = 0, Vertical = 1, Horizontal = 2, Both = 3 };

    static ScrollView* create();
    ScrollView();
    ~ScrollView() override;
    bool init() override;

    void setDirection(Direction direction) { direction_ = direction; }
    Direction getDirection() const { return direction_; }
    void setInnerContainerSize(const Size& size);  // never smaller than the view
    const Size& getInnerContainerSize() const;
    Node* getInnerContainer() const { return container_; }
    void setInnerContainerPosition(const Vec2& position);
    Vec2 getInnerContainerPosition() const;

    void setBounceEnabled(bool on) { bounce_ = on; }
    bool isBounceEnabled() const { return bounce_; }
    void setScrollBarEnabled(bool on) { scrollBar_ = on; }
    void setClippingEnabled(bool on) { clipping_ = on; }
    bool isClippingEnabled() const { return clipping_; }
    void setTouchEnabled(bool on);
    bool isTouchEnabled() const { return touchEnabled_; }
    void setSwallowTouches(bool on);

    void jumpToPercentVertical(float percent);
    void jumpToPercentHorizontal(float percent);
    void scrollToPercentVertical(float percent, float seconds, bool slowsDown = true);
    void scrollToPercentHorizontal(float percent, float seconds, bool slowsDown = true);
    float getPercentVertical() const;
    float getPercentHorizontal() const;
    void stopScroll();

    using Node::addChild;
    void addChild(Node* child, int z) override;
    void addChild(Node* child, int z, int tag) override;
    void addChild(Node* child, int z, const std::string& name) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildren(bool cleanup = true) override;
    void setContentSize(const Size& size) override;
    void onEnter() override;
    void update(float dt) override;  // once per frame while on stage
    using Node::visit;
    void visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) override;

protected:
    // The finger's way through the view; subclasses may add to them.
    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);

private:
    RefPtr<Node> container_;
    RefPtr<TouchListener> listener_;
    Direction direction_ = Direction::Vertical;
    bool bounce_ = false;
    bool scrollBar_ = true;
    bool clipping_ = true;
    bool touchEnabled_ = true;
};

}  // namespace engine
