/*
 * Builds a framed bubble with a text and an arrow, and keeps it near a target node frame after
 * frame. init() makes the children, works out bounds_ and schedules update(). There the first
 * registered side that fits gives the goal, which is clamped to bounds_; then the arrow is turned
 * and the bubble moves part of the way. Goals are world coordinates passed straight to
 * setPosition(), so a parent that is shifted or scaled would put the bubble in the wrong place.
 */
#include "muvex/view/widgets/popups/ModalPopup.h"

#include "engine/render/Texture.h"
#include "engine/scene/Label.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/widgets/Labels.h"

#include <algorithm>

namespace muvex {

using namespace engine;

ModalPopup::ModalPopup() = default;

// The order of calls matters: update() takes the first side that fits, and the last one registered
// gives the goal when none does.
void ModalPopup::registerSide(Side side, const Vec2& offset) { sides_.push_back({side, offset}); }

bool ModalPopup::init(Node* target, const Size& size, const std::string& text) {
    if (!Widget::init()) return false;
    // init() is for a bubble without a target; resetFields() clears it.
    Assertion::make(!target_);
    target_ = target;
    size_ = size;

    Label* label = Labels::text(text)->size(13)->create();
    if (label->getContentSize().width > size.width) label->setMaxLineWidth(size.width);
    buildBubble();
    buildArrow();
    addChild(label, 0, "label");

    // The margin is half the bubble plus 10 on each axis: 110 by 50 for a size of 200 by 80. It is
    // worked out only here, from the size given to init().
    bounds_ = VisibleRect::getVisibleRect();
    RenderUtils::addMargin(bounds_, size * 0.5f + Size(10, 10));
    nodehelper::set(this)->cascadeCandO(true);
    scheduleUpdate();
    return true;
}

// With target_ null, update() returns before it could use the null arrow_. The arrow sprite itself
// stays a child.
void ModalPopup::resetFields() {
    target_ = nullptr;
    arrow_ = nullptr;
    disappearWhenNodeGone_ = disappearWhenTooFar_ = hideIfOffBoundaries_ = false;
}

void ModalPopup::buildBubble() {
    struct Piece {
        const char* image;
        Vec2 place;  // in half bubbles from the middle
        Vec2 anchor;
        float rotation;
        bool wide = false;
        bool high = false;
    };
    // One corner and two edge pictures are turned to make the whole frame. Their anchors put them
    // outside the rectangle of size_, so the frame adds to the given size.
    static const Piece pieces[] = {
        {"center", {0, 0}, {0.5f, 0.5f}, 0, true, true},
        {"corner", {-1, 1}, {1, 0}, 0},
        {"corner", {-1, -1}, {1, 0}, -90},
        {"corner", {1, 1}, {1, 0}, 90},
        {"corner", {1, -1}, {1, 0}, 180},
        {"horizontal", {0, 1}, {0.5f, 0}, 0, true, false},
        {"horizontal", {0, -1}, {0.5f, 0}, 180, true, false},
        {"vertical", {-1, 0}, {1, 0.5f}, 0, false, true},
        {"vertical", {1, 0}, {1, 0.5f}, 180, false, true},
    };
    // All pieces stretch as the middle does: their pictures are equally long.
    const Size middle = ContentLoader::getContentSize("Interface/Popup/center.png");
    // A middle picture of 10 by 10 in a bubble of 200 by 80 gives 20 and 8.
    const Vec2 stretch(size_.width / middle.width, size_.height / middle.height);
    for (const Piece& piece : pieces) {
        auto* sprite = Sprite::createWithTexture(
            ContentLoader::loadTexture(std::string("Interface/Popup/") + piece.image + ".png"));
        // In a bubble of 200 by 80, place {-1, 1} becomes (-100, 40).
        sprite->setPosition(piece.place * Vec2(size_) * 0.5f);
        sprite->setAnchorPoint(piece.anchor);
        sprite->setRotation(piece.rotation);
        sprite->setScale(piece.wide ? stretch.x : 1, piece.high ? stretch.y : 1);
        addChild(sprite);
    }
}

// The anchor is the middle of the arrow's base, so turnArrow() can set it on an edge and turn it
// about that point.
void ModalPopup::buildArrow() {
    arrow_ = spritehelper::newsprite("Interface/Popup/arrow.png")->anchor({0.5f, 0})->add(this)->getsprite();
}

void ModalPopup::setDisappearAfter(float seconds) {
    // Zero or less sets no time limit. With 2 the bubble is removed after 2.25 seconds, fade
    // included.
    if (seconds <= 0) return;
    actionhelper::newaction()->sequence()->delay(seconds)->fadeout(0.25f)->removeself()->end()->run(this);
}

void ModalPopup::disappear() {
    cleanup();
    actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(this);
}

// Changes the string only: the frame and the line width stay as init() set them.
void ModalPopup::setText(const std::string& text) {
    if (auto* label = dynamic_cast<Label*>(getChildByName("label"))) label->setString(text);
}

// Tests only the axis on which the side lies, because update() clamps the other one. A bubble
// above a target near the left edge still fits and is pushed to the right.
bool ModalPopup::fits(const ModalPopupSide& place, const Vec2& goal) const {
    if (place.side == Side::above || place.side == Side::below) {
        return goal.y > bounds_.getMinY() && goal.y < bounds_.getMaxY();
    }
    return goal.x > bounds_.getMinX() && goal.x < bounds_.getMaxX();
}

void ModalPopup::turnArrow(Side side, const Vec2& towards) {
    const Vec2 half = Vec2(size_) * 0.5f;
    // Keeps the arrow on the bubble's edge even when the wanted place lies beyond a corner.
    const Vec2 along(std::clamp(towards.x, -half.x, half.x), std::clamp(towards.y, -half.y, half.y));
    switch (side) {
        case Side::above:
            arrow_->setPosition(along.x, -half.y);
            arrow_->setRotation(180);
            break;
        case Side::below:
            arrow_->setPosition(along.x, half.y);
            arrow_->setRotation(0);
            break;
        case Side::right:
            arrow_->setPosition(-half.x, along.y);
            arrow_->setRotation(-90);
            break;
        case Side::left:
            arrow_->setPosition(half.x, along.y);
            arrow_->setRotation(90);
            break;
    }
}

void ModalPopup::update(float) {
    if (!target_) return;
    if (disappearWhenNodeGone_ && !target_->getParent()) disappear();

    const Vec2 target = target_->convertToWorldSpaceAR({});
    const auto place = std::find_if(sides_.begin(), sides_.end(),
                                    [&](const ModalPopupSide& one) { return fits(one, target + one.offset); });
    // When no side fits, the last one is followed without clamping; with no sides at all the goal
    // is the origin.
    Vec2 goal = sides_.empty() ? Vec2() : target + sides_.back().offset;
    if (place != sides_.end()) {
        const Vec2 wanted = target + place->offset;
        goal = wanted;
        if (place->side == Side::above || place->side == Side::below) {
            goal.x = std::max(bounds_.getMinX(), std::min(wanted.x, bounds_.getMaxX()));
        } else {
            goal.y = std::max(bounds_.getMinY(), std::min(wanted.y, bounds_.getMaxY()));
        }
        // The arrow makes up for the clamping. If x 20 is wanted but 110 is the least allowed, a
        // bubble resting at 110 gets its arrow at -90, which is x 20 again.
        turnArrow(place->side, convertToNodeSpaceAR(wanted));
    } else if (disappearWhenTooFar_) {
        disappear();
        return;
    }
    // Each call covers a fifth of the way that is left: of 100 pixels 80 remain, then 64.
    setPosition(getPosition() + (goal - getPosition()) * 0.2f);
    if (hideIfOffBoundaries_) setVisible(VisibleRect::getVisibleRect().containsPoint(target));
}

}  // namespace muvex
