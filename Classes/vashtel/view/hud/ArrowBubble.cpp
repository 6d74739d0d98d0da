/*
 * Points from an origin to a target with a bubble that carries a count and glides along the
 * screen's edge while the target is far off. update() sets size, upright angles, arrow, fading and
 * place anew on each call, while setCount() and setTarget() just change what it works from. The
 * bubble keeps its place among its parent's children, and a Front node in the scene draws it at a
 * depth of its own.
 */
#include "vashtel/view/hud/ArrowBubble.h"

#include "muvex/view/ViewLayer.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

#include <algorithm>

namespace vashtel {

namespace {

class Front : public Node {
public:
    static Front* create(ArrowBubble* bubble) {
        auto* front = engine::autoreleased(new Front);
        front->bubble_ = bubble;
        return front;
    }
    void draw(engine::Renderer* renderer, const engine::Mat4&, std::uint32_t flags) override {
        // Passes the transform of the bubble's parent, not of this node, so the bubble appears
        // where its own position puts it.
        bubble_->visit(renderer, bubble_->getParent()->getNodeToWorldTransform(), flags);
    }

private:
    ArrowBubble* bubble_ = nullptr;  // which takes this away when it goes
};

}  // namespace

ArrowBubble* ArrowBubble::create(const Settings& settings) {
    auto* bubble = engine::autoreleased(new ArrowBubble);
    bubble->settings_ = settings;
    bubble->init();
    return bubble;
}

bool ArrowBubble::init() {
    spritehelper::set(this)->init("obstacles/bgcircle.png");
    arrow_ = spritehelper::newsprite("obstacles/bgarrow.png")->zorder(-1)->add(this)->center(nullptr)->get();
    // The arrow turns about the bubble's middle with a quarter of its length tucked under the rim.
    // For a bubble 80 wide and an arrow of 40 the anchor is 0.25 - 1 = -0.75, so the arrow begins
    // 30 from the middle, 10 inside the rim.
    arrow_->setAnchorPoint({0.25f - 0.5f * getContentSize().width / arrow_->getContentSize().width, 0.5f});
    countDisc_ = spritehelper::newsprite("obstacles/powerupcountingcircle.png")
                     ->zorder(3)
                     ->add(this)
                     ->posrparent({0.9f, 0.9f})
                     ->get();
    countLabel_ =
        labelhelper::color(engine::ColorRgb::BLACK)->newlabel(16, "0")->add(countDisc_)->center(nullptr)->getlabel();
    nodehelper::set(countLabel_)->scaleToMaxHeight(countDisc_->getContentSize().height);
    nodehelper::set(this)->cascadeOpacity(true);
    return true;
}

void ArrowBubble::onEnter() {
    Widget::onEnter();
    front_ = Front::create(this);
    running::scene()->addChild(front_, level::BUBBLE);
}

void ArrowBubble::onExit() {
    // Front holds a bare pointer to the bubble, so it has to leave the scene together with it.
    std::exchange(front_, nullptr)->removeFromParent();
    Widget::onExit();
}

void ArrowBubble::setTarget(Node* target) {
    target_ = target;
    setFadedOut(!target);
}

void ArrowBubble::setFadedOut(bool fadedOut) {
    // update() calls this each time it has a target; without the check it would start a new fade
    // at every step.
    if (std::exchange(fadedOut_, fadedOut) == fadedOut) return;
    actionhelper::newaction()->fadeto(0.5f, fadedOut ? 0 : 255)->run(this);
}

// Covers a tenth of the remaining way per call: from 100 off to 90, then 81.
void ArrowBubble::setTargetPos(const Vec2& position) { setPosition(getPosition().lerp(position, 0.1f)); }

void ArrowBubble::setSign(Node* sign) { sign_ = nodehelper::set(sign)->add(this)->center(nullptr)->get(); }

void ArrowBubble::setCount(int count) {
    count_ = count;
    updateCountLabel();
    const auto far = static_cast<float>(std::clamp(count, 1, 4));
    // Nearer targets get a larger bubble: 7.5 for a count of 1, 6.25 for 2, 5 for 3 and 3.75 from
    // 4 on. It animates size_ and not the scale, which update() overwrites.
    const auto grow = [this, from = size_, to = ((4 - far) * 0.5f + 1.5f) * 2.5f](float progress) {
        size_ = from + (to - from) * progress;
    };
    actionhelper::newaction()->updatefunc(0.5f, grow)->easeelasticout()->run(this);
}

void ArrowBubble::updateCountLabel() {
    countLabel_->setString(std::to_string(std::max(count_ - 1, 0)));
    countDisc_->stopAllActions();
    countDisc_->setScale(1.5f);
    const float size = 1 + std::sqrt(static_cast<float>(std::max(count_, 0))) * 0.0625f;
    actionhelper::newaction()->scaleto(0.5f, size)->easeelasticout()->run(countDisc_);
}

void ArrowBubble::update(float) {
    // Its sizes suit the camera of full flight. A nearer one would blow it up over half the screen.
    constexpr float FLIGHT_ZOOM = 0.2f;
    // From a zoom of 0.2 upwards this cancels the camera: size 5 gives scale 5 at zoom 0.2 and
    // scale 1 at zoom 1, equally large on screen.
    setScale(size_ * FLIGHT_ZOOM / std::max(FLIGHT_ZOOM, running::view()->getWorldLayer()->getScale()));
    if (!target_) return;
    const float upright = -running::view()->getWorldLayer()->getRotation();
    countLabel_->setRotation(upright);
    if (sign_) sign_->setRotation(upright);

    // Target and origin must both be placed in settings_.space, as their positions are compared
    // here and converted by it below.
    const Vec2 way = target_->getPosition() - settings_.origin->getPosition();
    nodehelper::set(arrow_)->rotrad(-way.angle());
    setFadedOut(way.length() < settings_.fadeDistance);

    Node* space = settings_.space;
    const Vec2 goal = space->convertToWorldSpace(target_->getPosition());
    const Vec2 direction = (goal - space->convertToWorldSpace(settings_.origin->getPosition())).normalized();
    // The approach distance is taken off in screen space, so the gap to the target doesn't change
    // with the zoom.
    setTargetPos(space->convertToNodeSpace(keepOnScreen(goal - direction * settings_.approachDistance, direction)));
}

// Moves a point that is outside along its line, to where that leaves the rectangle.
Vec2 ArrowBubble::keepOnScreen(const Vec2& point, const Vec2& direction) const {
    const engine::Rect& area = settings_.visibleRect;
    if (area.containsPoint(point)) return point;
    if (direction.x != 0) {
        // The direction picks the side. With an area 300 wide, a point (500, 300) and a slope of
        // 0.5, x becomes 300 and y becomes 300 - 200 * 0.5 = 200. If that y is outside, the top or
        // bottom is tried.
        const float x = direction.x < 0 ? area.getMinX() : area.getMaxX();
        const float y = point.y + (x - point.x) * direction.y / direction.x;
        if (y > area.getMinY() && y < area.getMaxY()) return {x, y};
    }
    if (direction.y != 0) {
        const float y = direction.y < 0 ? area.getMinY() : area.getMaxY();
        const float x = point.x + (y - point.y) * direction.x / direction.y;
        if (x > area.getMinX() && x < area.getMaxX()) return {x, y};
    }
    // Reached when the line misses the rectangle or has no direction; the point then stays
    // outside.
    return point;
}

}  // namespace vashtel
