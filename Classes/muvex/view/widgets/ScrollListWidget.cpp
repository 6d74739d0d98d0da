/*
 * Scrolls between pages and keeps a row of circles in step with the open one. Pages and circle
 * pictures are registered first; build() then makes the circles, sizes the container and starts
 * touches and updates. Each frame, update() reports pages on their first appearance, picks the
 * open page and, once the finger is off, glides to a whole page. A drag and a scroll asked for by
 * code share this path: needsSnap_ marks the end of a drag, and scrollingTo_ holds the page that
 * code wants.
 */
#include "muvex/view/widgets/ScrollListWidget.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/spritehelper.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using namespace engine;

ScrollListWidget* ScrollListWidget::create() {
    auto* list = autoreleased(new ScrollListWidget);
    return list->init() ? list : nullptr;
}

ScrollListWidget::~ScrollListWidget() {
    // The callbacks of the listener capture this list, so it has to be unregistered before the
    // list goes.
    if (touchListener_) InputDispatcher::get().remove(touchListener_);
}

void ScrollListWidget::registerPage(Node* page, bool halfWidth, std::function<void()> onFirstSeen) {
    pages_.push_back({page, std::move(onFirstSeen), halfWidth});
}

void ScrollListWidget::setCircleTextures(Node* parent, const std::string& normalImage, const std::string& selectedImage,
                                         const std::string&, const Vec2& position, float, float size) {
    // The pictures are needed by build(), which does nothing if one of them or the parent is
    // missing.
    circleParent_ = parent;
    normalImage_ = normalImage;
    selectedImage_ = selectedImage;
    circlePosition_ = position;
    circleSize_ = size;
}

void ScrollListWidget::registerPageIndexListener(std::function<void(int)> listener) {
    pageIndexListener_ = std::move(listener);
}

void ScrollListWidget::build() {
    if (!Assertion::make(circleParent_ && !normalImage_.empty() && !selectedImage_.empty() && !pages_.empty())) return;

    buildCircles();
    float width = 0;
    // With a view of 400, two full pages and one of half the width make 1000. placeOf() counts
    // each page before the wanted one as full, so a page of half the width belongs at the end.
    for (const ScrollListWidgetPage& page : pages_) width += page.halfWidth ? pageWidth() / 2 : pageWidth();
    setInnerContainerSize({width, getContentSize().height});
    listenToTouches();
    scheduleUpdate();
}

void ScrollListWidget::buildCircles() {
    constexpr float GAP = 5;
    const float size = circleSize_ == 0 ? 15 : circleSize_;
    // Centres the row: three circles of 15 with gaps of 5 are 20 apart, so the first lies 20 to
    // the left of the given position.
    const float first = -(size + GAP) * static_cast<float>(pages_.size() - 1) / 2;
    Sprite* previous = nullptr;
    for (ScrollListWidgetPage& page : pages_) {
        page.circle = spritehelper::newsprite(normalImage_)->stw(size)->zorder(1)->add(circleParent_)->getsprite();
        page.circle->setPosition(circlePosition_ + Vec2(first, 0));
        if (previous) nodehelper::set(page.circle)->offsetfrom(previous, {GAP, 0}, {1, 0});
        previous = page.circle;
    }
    spritehelper::set(pages_[current_].circle)->reinit(selectedImage_);
}

void ScrollListWidget::listenToTouches() {
    auto* listener = TouchListener::create();
    listener->setSwallowTouches(false);
    listener->onTouchBegan = [this](Touch*, engine::Event*) {
        touching_ = true;
        return true;
    };
    listener->onTouchEnded = [this](Touch* touch, engine::Event*) {
        touching_ = false;
        // A tap asks for no snap and leaves scrollingTo_ alone. If it halted the list between two
        // pages, update() notices that by itself.
        if (touch->getLocation().distance(touch->getStartLocation()) <= 1) return;
        needsSnap_ = true;
        // A drag overrules a scroll that code asked for, so its target is dropped.
        scrollingTo_ = -1;
    };
    listener->onTouchCancelled = listener->onTouchEnded;
    touchListener_ = listener;
    InputDispatcher::get().add(listener, -1);
}

void ScrollListWidget::setTouchListenerEnabled(bool enabled) {
    if (touchListener_) touchListener_->setEnabled(enabled);
}

float ScrollListWidget::pageWidth() const { return getContentSize().width; }
float ScrollListWidget::scrolled() const { return -getInnerContainerPosition().x; }

void ScrollListWidget::autoScrollToPage(int page) {
    if (pages_.empty()) return;
    // Out of range pages become the first or last one. current_ changes only when update() finds
    // the list nearest to this target, so the circles don't light up for pages passed on the way.
    scrollingTo_ = std::clamp(page, 0, static_cast<int>(pages_.size()) - 1);
    scrollToPage(scrollingTo_, 0.5f);
}

// How far it is scrolled when the page is open. Behind a page of half the width there is no more room.
float ScrollListWidget::placeOf(int page) const {
    // With a container of 1000 and a view of 400, page 2 would lie at 800, but the scrolling ends
    // at 600.
    return std::min(pageWidth() * static_cast<float>(page), getInnerContainerSize().width - pageWidth());
}

void ScrollListWidget::scrollToPage(int page, float seconds) {
    const float way = getInnerContainerSize().width - pageWidth();
    // A single full page leaves no way to scroll, and the check avoids dividing by zero. With 600
    // to scroll, page 1 at 400 lies at 66.7 percent.
    if (way > 0) scrollToPercentHorizontal(placeOf(page) / way * 100, seconds);
}

void ScrollListWidget::onWheel(const Vec2& notches) {
    // The wheel may point beyond either end, since autoScrollToPage() clamps the page.
    if (const int pages = pagesToTurn(notches)) autoScrollToPage(current_ + pages);
}

void ScrollListWidget::restoreLastPosition() { setInnerContainerPosition(lastPosition_); }

void ScrollListWidget::update(float dt) {
    ScrollView::update(dt);
    // build() sets the listener only after its checks pass, so this also holds everything below
    // until pages and circles exist.
    if (!touchListener_) return;

    // At rest on the first page nobody is told of it: it was there from the start.
    const float page = scrolled() / pageWidth();
    if (std::floor(page) != scrolled()) {
        transitionInPage(static_cast<int>(std::floor(page)));
        transitionInPage(static_cast<int>(std::floor(page)) + 1);
    }
    const auto turnTo = [this](int index) {
        if (index != current_) setCurrentPageIndex(index);
    };
    const int closest = calculateClosestIndex();
    // closest is never negative, so the idle value of -1 can't match.
    if (scrollingTo_ == closest) turnTo(std::exchange(scrollingTo_, -1));
    const bool stopped = !isScrolling() && std::abs(scrolled() - placeOf(closest)) > 1;  // by a tap, between two pages
    if (!touching_ && (needsSnap_ || stopped)) {
        // After a drag a quarter of a page may decide; a list that merely stopped goes to the
        // nearest page. The flag is cleared in the same step, so one drag snaps once.
        const int target = std::exchange(needsSnap_, false) ? calculateIndexToSnapTo() : closest;
        scrollingTo_ = -1;
        // The circle turns at once and doesn't wait for the glide to arrive.
        turnTo(target);
        scrollToPage(target, 0.25f);
    }
    // Stored at the end of each frame, so restoreLastPosition() can undo a later move of the
    // container.
    lastPosition_ = getInnerContainerPosition();
}

void ScrollListWidget::transitionInPage(int page) {
    if (page < 0 || page >= static_cast<int>(pages_.size()) || pages_[page].seen) return;
    // The page is marked before the call, so a callback that leads back here doesn't run twice.
    // The callback is copied, so it survives even if it registers a page and pages_ moves in
    // memory.
    pages_[page].seen = true;
    if (const auto callback = pages_[page].onFirstSeen) callback();
}

int ScrollListWidget::calculateClosestIndex() const {
    const float page = scrolled() / pageWidth() + 0.001f;  // an open page of half the width may lie at 1.4999999
    // A last page of half the width is open at 600 / 400 = 1.5, which rounds up to page 2.
    return std::clamp(static_cast<int>(std::round(page)), 0, static_cast<int>(pages_.size()) - 1);
}

int ScrollListWidget::calculateIndexToSnapTo() const {
    const int closest = calculateClosestIndex();
    if (closest != current_) return closest;

    // A quarter of a page is enough to turn it.
    const float back = pageWidth() * static_cast<float>(closest) - scrolled();
    if (std::abs(back) <= pageWidth() * 0.25f) return closest;
    return std::clamp(back > 0 ? closest - 1 : closest + 1, 0, static_cast<int>(pages_.size()) - 1);
}

void ScrollListWidget::setCurrentPageIndex(int page) {
    if (page < 0 || page >= static_cast<int>(pages_.size())) return;
    // The old circle has to be reset while current_ still names it. Nothing scrolls here: this
    // changes only the circles and the index, then tells the listener.
    spritehelper::set(pages_[current_].circle)->reinit(normalImage_);
    current_ = page;
    spritehelper::set(pages_[page].circle)->reinit(selectedImage_);
    if (pageIndexListener_) pageIndexListener_(page);
}

}  // namespace muvex
