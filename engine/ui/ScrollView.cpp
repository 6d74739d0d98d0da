/*
 * Moves a sheet, container_, behind a window and clips what sticks out. The motion is one of none,
 * drag, glide or travel: a finger starts a drag, letting go makes it a glide, and scrollTo()
 * starts a travel. Touches move the sheet at once, while update() carries on glides and travels,
 * measures the speed and tells the listener. Positions are those of the sheet's lower left corner,
 * so they run from lowest(), which is negative or 0, up to 0, and y = 0 shows the bottom of the
 * sheet.
 */
#include "engine/ui/ScrollView.h"

#include "engine/input/InputDispatcher.h"
#include "engine/math/Ease.h"
#include "engine/render/Quad.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

constexpr float FRICTION_BEYOND = 20;  // beyond the edges a glide loses this share of its speed a second
constexpr float SLOWEST = 20;          // units a second; below it a glide is over
constexpr float PULL_BEYOND = 0.4f;    // beyond the edges the sheet follows the finger by this share
constexpr float SECONDS_BACK = 0.3f;   // from beyond the edges
constexpr float UNITS_A_NOTCH = 60;    // of the mouse wheel
constexpr float SECONDS_A_NOTCH = 0.15f;
constexpr float BAR_WIDTH = 3;                // units
constexpr float BAR_SHORTEST = 20;            // units
constexpr float BAR_OPACITY = 90;             // of 255
constexpr float BAR_SECONDS_TO_FADE = 0.35f;  // once everything rests

bool has(ScrollView::Direction direction, ScrollView::Direction part) {
    return (static_cast<int>(direction) & static_cast<int>(part)) != 0;
}

void drawRect(Renderer* renderer, const Mat4& transform, const Rect& rect, const ColorRgb& color, int alpha) {
    placeQuad(renderer->addQuads({}, 1), transform, rect, {}, premultiplied(color, alpha));
}

}  // namespace

ScrollView* ScrollView::create() {
    auto* view = new ScrollView;
    return created(view, view->init());
}

ScrollView::ScrollView() : container_(RefPtr<Node>::adopt(new Node)), listener_(TouchListener::create()) {
    Node::addChild(container_, 0);
    listener_->setSwallowTouches(true);
    // The callbacks go through the virtual methods, so derived views such as lists and pages can
    // add to them.
    listener_->onTouchBegan = [this](Touch* touch, Event* event) { return onTouchBegan(touch, event); };
    listener_->onTouchMoved = [this](Touch* touch, Event* event) { onTouchMoved(touch, event); };
    listener_->onTouchEnded = [this](Touch* touch, Event* event) { onTouchEnded(touch, event); };
    listener_->onTouchCancelled = [this](Touch* touch, Event* event) { onTouchCancelled(touch, event); };
    InputDispatcher::get().add(listener_, this);
    MouseListener* wheel = MouseListener::create();
    wheel->onMouseScroll = [this](MouseEvent* event) {
        const Vec2 at = event->getCursor();
        if (!isVisible() || !isTouchEnabled() || !Rect({}, getContentSize()).containsPoint(convertToNodeSpace(at)) ||
            InputDispatcher::get().isCovered(this, at))
            return;
        // Stops the event even if the sheet can't move further, so that nothing behind scrolls
        // instead.
        event->stopPropagation();
        onWheel(event->getScroll());
    };
    InputDispatcher::get().add(wheel, this);
}

bool ScrollView::init() { return Node::init(); }

// Sizes and places

void ScrollView::setContentSize(const Size& size) {
    // Keeps the gap between the two top edges. A view of 200 over a sheet of 500 at -300 has a gap
    // of 0; when the view grows to 250 the sheet goes to -250 and still shows its top.
    const float fromTop = getContentSize().height - getInnerContainerSize().height - getInnerContainerPosition().y;
    Node::setContentSize(size);
    const Size inner = getInnerContainerSize();
    container_->setContentSize({std::max(inner.width, size.width), std::max(inner.height, size.height)});
    container_->setPositionY(getContentSize().height - getInnerContainerSize().height - fromTop);
}

void ScrollView::setInnerContainerSize(const Size& size) {
    const Size view = getContentSize();
    // The top edge stays and the sheet grows downwards: 500 high at -300 has its top at 200, so
    // 700 high goes to -500.
    const float top = getInnerContainerPosition().y + getInnerContainerSize().height;
    container_->setContentSize({std::max(size.width, view.width), std::max(size.height, view.height)});
    container_->setPositionY(top - getInnerContainerSize().height);
}

void ScrollView::setInnerContainerPosition(const Vec2& position) {
    stopScroll();
    container_->setPosition(position);
}

Vec2 ScrollView::lowest() const { return Vec2(getContentSize() - getInnerContainerSize()); }

Vec2 ScrollView::inside(const Vec2& position) const {
    // std::clamp needs a lower bound not above the upper one, hence the limit of 0.
    const Vec2 low = lowest();
    return {std::clamp(position.x, std::min(low.x, 0.0f), 0.0f), std::clamp(position.y, std::min(low.y, 0.0f), 0.0f)};
}

float ScrollView::getPercentVertical() const {
    const float way = lowest().y;
    // 0 is the top, 100 the bottom. With a lowest place of -300, -300 gives 0 and -150 gives 50. A
    // sheet that just fits has no way to go and would divide by 0.
    return way < 0 ? (1 - getInnerContainerPosition().y / way) * 100 : 0;
}

float ScrollView::getPercentHorizontal() const {
    const float way = lowest().x;
    return way < 0 ? getInnerContainerPosition().x / way * 100 : 0;
}

// Movement

void ScrollView::scrollTo(const Vec2& position, float seconds, bool slowsDown) {
    if (seconds <= 0) return setInnerContainerPosition(position);
    travel_ = {getInnerContainerPosition(), position, 0, seconds, slowsDown};
    // Takes over from a finger as well: onTouchMoved() ignores it from now on, and letGo() leaves
    // the travel alone.
    motion_ = Motion::Travel;
}

void ScrollView::scrollToPercentVertical(float percent, float seconds, bool slowsDown) {
    const float share = std::clamp(percent, 0.0f, 100.0f) / 100;
    scrollTo({getInnerContainerPosition().x, lowest().y * (1 - share)}, seconds, slowsDown);
}

void ScrollView::scrollToPercentHorizontal(float percent, float seconds, bool slowsDown) {
    const float share = std::clamp(percent, 0.0f, 100.0f) / 100;
    scrollTo({lowest().x * share, getInnerContainerPosition().y}, seconds, slowsDown);
}

void ScrollView::stopScroll() {
    // A drag goes on, since the finger still holds the sheet.
    if (motion_ != Motion::Drag) motion_ = Motion::None;
}

void ScrollView::update(float dt) {
    // The speed below is divided by dt.
    if (dt <= 0) return;
    // A listener that was switched off isn't told that its finger has left.
    if (finger_ && !listener_->isEnabled()) {
        finger_.reset();
        letGo();
    }
    // Comes before the travel because a glide that ends beyond an edge starts the way back, which
    // then moves in this same frame.
    if (motion_ == Motion::Glide) glide(dt);
    if (motion_ == Motion::Travel) {
        travel_.elapsed += dt;
        const float progress = std::min(travel_.elapsed / travel_.seconds, 1.0f);
        container_->setPosition(
            travel_.from.lerp(travel_.to, travel_.slowsDown ? ease(EaseType::CubicOut, progress) : progress));
        if (progress == 1) motion_ = Motion::None;
    }

    const Vec2 position = getInnerContainerPosition();
    // Each frame keeps 40 percent of the old speed. A finger that stops after 500 units a second
    // leaves 200, 80, 32 and then 12.8, so a pause before letting go flings nothing.
    if (motion_ == Motion::Drag) speed_ = speed_.lerp((position - previous_) / dt, 0.6f);
    barOpacity_ = position != previous_ ? 1 : std::max(0.0f, barOpacity_ - dt / BAR_SECONDS_TO_FADE);
    // previous_ is renewed before the listener runs, so a move that the listener makes counts in
    // the next frame.
    tellListener(std::exchange(previous_, position) != position);
}

void ScrollView::tellListener(bool moved) {
    // Rest is told once, and not while a finger holds the sheet still or a motion is under way.
    if (!moved && (atRest_ || isScrolling())) return;
    atRest_ = !moved;
    if (!onScroll_) return;
    keepForFrame(this);  // the listener may remove the view
    // Calls a copy, so that the listener may set another one meanwhile.
    ScrollCallback{onScroll_}(this, moved ? EventType::Scrolled : EventType::CameToRest);
}

void ScrollView::glide(float dt) {
    const Vec2 wanted = getInnerContainerPosition() + speed_ * dt;
    const Vec2 allowed = inside(wanted);
    container_->setPosition(bounce_ ? wanted : allowed);
    // Each axis slows by itself: by friction_ within the edges, by the stronger rate beyond them,
    // and to 0 at an edge without bounce. The exponent makes the loss independent of the frame
    // rate; beyond the edges 1/60 second leaves about 72 percent.
    for (auto [speed, beyond] : {std::pair(&speed_.x, wanted.x != allowed.x), {&speed_.y, wanted.y != allowed.y}})
        *speed *= !beyond ? std::exp(-friction_ * dt) : bounce_ ? std::exp(-FRICTION_BEYOND * dt) : 0;
    if (speed_.length() >= SLOWEST) return;

    // Cleared first, as scrollTo() may set a new motion.
    motion_ = Motion::None;
    const Vec2 rest = inside(getInnerContainerPosition());
    if (rest != getInnerContainerPosition()) scrollTo(rest, SECONDS_BACK, true);
}

// Touches

bool ScrollView::onTouchBegan(Touch* touch, Event*) {
    if (!isVisible() || !Rect({}, getContentSize()).containsPoint(convertToNodeSpace(touch->getLocation())))
        return false;
    // A second finger is accepted but moves nothing, since the first keeps the sheet.
    if (finger_) return true;
    finger_ = touch;
    // Catches a running glide or travel. The speed starts from 0 and is measured from the present
    // place.
    motion_ = Motion::Drag;
    speed_ = {};
    previous_ = getInnerContainerPosition();
    return true;
}

void ScrollView::onTouchMoved(Touch* touch, Event*) {
    if (touch != finger_ || motion_ != Motion::Drag) return;
    // Both ends are converted, so the way is in the view's own units however it is scaled or
    // turned.
    Vec2 way = convertToNodeSpace(touch->getLocation()) - convertToNodeSpace(touch->getPreviousLocation());
    if (!has(direction_, Direction::Horizontal)) way.x = 0;
    if (!has(direction_, Direction::Vertical)) way.y = 0;

    const Vec2 from = getInnerContainerPosition();
    const Vec2 allowed = inside(from + way);
    const Vec2 beyond = from + way - allowed;
    if (!bounce_) return container_->setPosition(allowed);
    // With the sheet at 0, a pull of 10 further up moves it by 4. Each axis is damped by itself.
    if (beyond.x != 0) way.x *= PULL_BEYOND;
    if (beyond.y != 0) way.y *= PULL_BEYOND;
    container_->setPosition(from + way);
}

// A view that moves only sideways does so with any wheel.
void ScrollView::onWheel(const Vec2& notches) {
    Vec2 way = -notches;
    if (direction_ == Direction::Horizontal && notches.y != 0) way.x = notches.y;
    if (!has(direction_, Direction::Horizontal)) way.x = 0;
    if (!has(direction_, Direction::Vertical)) way.y = 0;
    // Quick notches add up: a second one during the first travel counts from that travel's goal,
    // so the two together go 120 units.
    const Vec2 from = motion_ == Motion::Travel ? travel_.to : getInnerContainerPosition();
    scrollTo(inside(from + way * UNITS_A_NOTCH), SECONDS_A_NOTCH);
}

int ScrollView::pagesToTurn(const Vec2& notches) {
    if (isScrolling()) return 0;
    // Gathers the parts of a notch that fine wheels send: three times 0.4 gives 1.2 and turns one
    // page. The surplus is dropped, and nothing is gathered while the view scrolls.
    notches_ += notches.x - notches.y;
    if (std::abs(notches_) < 1) return 0;
    return std::exchange(notches_, 0.0f) > 0 ? 1 : -1;
}

void ScrollView::onTouchEnded(Touch* touch, Event*) {
    if (touch != finger_) return;
    finger_.reset();
    letGo();
}

void ScrollView::onTouchCancelled(Touch* touch, Event* event) { onTouchEnded(touch, event); }

void ScrollView::letGo() {
    // A travel that began under the finger isn't turned into a glide.
    if (motion_ == Motion::Drag) motion_ = Motion::Glide;
}

void ScrollView::onEnter() {
    Node::onEnter();
    // update() drives glides, travels and reports, so without it the view would follow the finger
    // but stop dead afterwards.
    scheduleUpdate();
}

void ScrollView::onExit() {
    finger_.reset();  // its end won't come here
    letGo();
    Node::onExit();
}

// Picture

void ScrollView::visit(Renderer* renderer, const Mat4& parentTransform, std::uint32_t parentFlags) {
    if (!isVisible()) return;
    const Mat4 transform = parentTransform * getNodeToParentTransform();
    if (clipping_) {
        // The view's rectangle goes into the stencil and limits all that is drawn until
        // popStencil() below; the two must stay paired.
        renderer->beginStencil(false, 1);
        drawRect(renderer, transform, {{}, getContentSize()}, ColorRgb::WHITE, 255);
        renderer->endStencil();
    }
    Node::visit(renderer, parentTransform, parentFlags);
    // After the children, so that the bar lies over them.
    if (scrollBar_ && barOpacity_ > 0) drawScrollBar(renderer, transform);
    if (clipping_) renderer->popStencil();
}

void ScrollView::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int alpha = backgroundColor_.a * getDisplayedOpacity() / 255;
    if (renderer->isWorthDrawing(alpha))
        drawRect(renderer, transform, {{}, getContentSize()}, backgroundColor_.rgb(), alpha);
}

void ScrollView::drawScrollBar(Renderer* renderer, const Mat4& transform) const {
    const int alpha = static_cast<int>(BAR_OPACITY * barOpacity_) * getDisplayedOpacity() / 255;
    const Size view = getContentSize(), inner = getInnerContainerSize();
    // Beyond the edges the bar is squeezed against the end of its track.
    auto bar = [](float view, float inner, float position) {
        // A view of 200 on a sheet of 500 has a bar 80 long; at -150, halfway along, it starts at
        // 0.5 * 120 = 60. The callers make sure that the sheet is larger than the view, so the
        // division below is never by 0.
        const float length = std::max(BAR_SHORTEST, view * view / inner);
        const float low = std::clamp(-position / (inner - view), 0.0f, 1.0f) * (view - length);
        return std::pair(low, length);
    };
    if (has(direction_, Direction::Vertical) && inner.height > view.height) {
        const auto [y, length] = bar(view.height, inner.height, getInnerContainerPosition().y);
        drawRect(renderer, transform, {view.width - 2 * BAR_WIDTH, y, BAR_WIDTH, length}, ColorRgb::BLACK, alpha);
    }
    if (has(direction_, Direction::Horizontal) && inner.width > view.width) {
        const auto [x, length] = bar(view.width, inner.width, getInnerContainerPosition().x);
        drawRect(renderer, transform, {x, BAR_WIDTH, length, BAR_WIDTH}, ColorRgb::BLACK, alpha);
    }
}

}  // namespace engine
