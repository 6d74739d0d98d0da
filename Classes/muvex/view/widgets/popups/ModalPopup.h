#pragma once

#include "engine/math/Rect.h"
#include "engine/math/Size.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/Widget.h"

#include <string>
#include <vector>

namespace muvex {

struct ModalPopupSide;

// A speech bubble that points at a node and follows it, inside the visible area. Put it under a parent at the scene's
// origin without scale.
//
// Register the sides where it may stand, best first, then init() it.
class ModalPopup : public Widget {
public:
    enum class Side { above, below, right, left };  // of the target

    ModalPopup();

    virtual void registerSide(Side side, const engine::Vec2& offset);  // from the target to the bubble's middle
    using Widget::init;
    virtual bool init(engine::Node* target, const engine::Size& size, const std::string& text);

    virtual void setDisappearWhenNodeGone(bool flag) { disappearWhenNodeGone_ = flag; }
    virtual void setDisappearWhenTooFar(bool flag) { disappearWhenTooFar_ = flag; }  // when no side fits
    virtual void setHideIfOffBoundaries(bool flag) { hideIfOffBoundaries_ = flag; }
    virtual void setDisappearAfter(float seconds);
    virtual void setText(const std::string& text);
    virtual engine::Node* getSnappedNode() { return target_; }
    virtual void disappear();
    virtual void resetFields();  // forgets target and arrow, and switches the three options off

    void update(float dt) override;

private:
    void buildBubble();
    void buildArrow();
    bool fits(const ModalPopupSide& place, const engine::Vec2& goal) const;
    void turnArrow(Side side, const engine::Vec2& towards);

    std::vector<ModalPopupSide> sides_;
    AtomicRef<engine::Node*> target_;
    engine::Rect bounds_;  // of the bubble's middle
    engine::Sprite* arrow_ = nullptr;
    engine::Size size_;
    bool disappearWhenNodeGone_ = true;
    bool disappearWhenTooFar_ = false;
    bool hideIfOffBoundaries_ = false;
};

// A place where the bubble may stand.
struct ModalPopupSide {
    ModalPopup::Side side;
    engine::Vec2 offset;  // from the target to the bubble's middle
};

}  // namespace muvex
