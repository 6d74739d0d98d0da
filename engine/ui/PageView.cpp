/*
 * Sets pages side by side on a sheet one view wide for each, and turns them by drag, wheel or
 * call. All three ways end in scrollToPage(), which moves the sheet, updates current_ and reports
 * a change.
 */
#include "engine/ui/PageView.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float TURNING_SHARE = 0.25f;  // a page dragged this far turns
constexpr float TURNING_SPEED = 250;    // or flung as fast as this, in units a second

}  // namespace

PageView* PageView::create() {
    auto* view = new PageView;
    return created(view, view->init());
}

PageView::PageView() {
    setDirection(Direction::Horizontal);
    setBounceEnabled(true);
    setScrollBarEnabled(false);
}

void PageView::insertPage(Node* page, int index) {
    if (!page) return;
    pages_.insert(static_cast<std::size_t>(std::max(index, 0)), page);
    addChild(page);
    layOut();
}

void PageView::setContentSize(const Size& size) {
    ScrollView::setContentSize(size);
    layOut();
}

void PageView::layOut() {
    const Size view = getContentSize();
    setInnerContainerSize({view.width * static_cast<float>(pages_.size()), view.height});
    Vec2 middle = Vec2(view) / 2;
    for (auto& page : pages_) {
        page->setPosition(page->getPosition() + middle - page->getBoundingBox().getCenter());
        middle.x += view.width;
    }
}

void PageView::scrollToPage(int index, float seconds) {
    // Without pages the upper bound is 0 instead of -1, so the clamp stays valid.
    const int page = std::clamp(index, 0, std::max(0, static_cast<int>(pages_.size()) - 1));
    scrollTo({-getContentSize().width * static_cast<float>(page), 0}, seconds);
    // The sheet has been sent off already: a drag too short to turn still needs the way back, but
    // no event.
    if (page == current_) return;
    current_ = page;
    if (const auto callback = onEvent_) callback(this, EventType::Turning);
}

void PageView::onWheel(const Vec2& notches) {
    if (const int pages = pagesToTurn(notches)) scrollToPage(current_ + pages);
}

void PageView::onTouchEnded(Touch* touch, Event* event) {
    // Asked first, because the base class ends the drag.
    const bool dragged = isScrolling();
    ScrollView::onTouchEnded(touch, event);
    if (!dragged || getContentSize().width <= 0) return;

    // With a width of 300, page 1 current and the sheet at -390, this is 390 / 300 - 1 = 0.3. That
    // rounds to no page but exceeds TURNING_SHARE, so page 2 comes.
    const float turned = -getInnerContainerPosition().x / getContentSize().width - static_cast<float>(current_);
    const int way = static_cast<int>(std::lround(turned));
    const int next = turned > 0 ? 1 : -1;
    // Positive only when the sheet still moves the way it was dragged; a fling back doesn't turn
    // the page.
    const bool flung = -getSpeed().x * static_cast<float>(next) > TURNING_SPEED;
    const bool turns = way == 0 && (std::abs(turned) > TURNING_SHARE || flung);
    scrollToPage(current_ + (turns ? next : way));
}

}  // namespace engine
