/*
 * Runs a scrolling list whose nodes exist only near the current item. build() turns item count,
 * sizes and offsets into a container length and a window of items, places the start item and hooks
 * up touches. From then on update() drives the list: the base class moves the container, goTo()
 * derives the current item from the scroll position and shifts window and focus, and snap() brings
 * the list to rest after a touch. The touch handlers leave flags for update() and report to the
 * item listener. Direction, sizes, count and offsets have to be set before build(), which works
 * out the lengths and the window only once.
 */
#include "muvex/view/widgets/ScrollItemListWidget.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/model/core/vars/DoubleRange.h"
#include "muvex/utils/geometryhelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/view.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using namespace engine;

namespace {

// Marks the scaling action, so that focus() can replace its own earlier one and leave an item's
// other actions running.
constexpr int FOCUS_TAG = 20;
constexpr float ITEM_TAP_RADIUS = 5;
constexpr float PRESS_RADIUS = 10;

}  // namespace

ScrollItemListWidget* ScrollItemListWidget::create() {
    auto* list = autoreleased(new ScrollItemListWidget);
    return list->init() ? list : nullptr;
}

// This only stores settings. The caller still has to supply setItemCreateFunc() and call build()
// before any item exists.
ScrollItemListWidget* ScrollItemListWidget::create(const Layout& layout, Direction direction, float focusScale) {
    ScrollItemListWidget* list = create();
    list->setDirection(direction);
    list->setBounceEnabled(true);
    list->setClippingEnabled(false);
    list->setContentSize(layout.size);
    list->setItemSize(layout.itemSize);
    list->setItemCount(layout.itemCount);
    list->setItemCacheEnabled(true);
    list->setCurrentItemFocusScale(focusScale);
    return list;
}

ScrollItemListWidget* ScrollItemListWidget::createCarousel(const Layout& layout, float focusScale) {
    ScrollItemListWidget* list = create(layout, Direction::Horizontal, focusScale);
    list->setScrollBarEnabled(false);
    return list;
}

ScrollItemListWidget* ScrollItemListWidget::createRows(const Layout& layout, float roomBelow, float roomAbove) {
    // A focus scale of 1 leaves the current row at its own size, so it looks like the others.
    ScrollItemListWidget* list = create(layout, Direction::Vertical, 1);
    list->setFirstAndLastItemOffset(roomBelow, roomAbove, false);
    list->setItemSnappingEnabled(false);
    list->setTouchPolicy(TouchPolicy::VISIBLE_ITEMS);
    return list;
}

ScrollItemListWidget::~ScrollItemListWidget() {
    // The listener's callbacks hold this list's plain pointer, so it must not stay registered once
    // the list is gone.
    if (touchListener_) InputDispatcher::get().remove(touchListener_);
}

// --- Before build() ---

void ScrollItemListWidget::setItemCount(int count) {
    Assertion::make(!built_);
    itemCount_ = count;
}

void ScrollItemListWidget::setItemCreateFunc(ItemFunction create) {
    Assertion::make(!built_);
    createItem_ = std::move(create);
}

void ScrollItemListWidget::setItemVisibilityChangedFunc(std::function<void(int, bool)> onChange) {
    // An empty function is accepted even after build(), so that an owner can detach itself; a new
    // callback is not.
    Assertion::make(!built_ || !onChange);
    onVisibilityChanged_ = std::move(onChange);
}

void ScrollItemListWidget::setItemTouchListener(TouchListener listener) {
    Assertion::make(!built_);
    itemTouchListener_ = std::move(listener);
}

void ScrollItemListWidget::setIndexListener(std::function<void(int)> listener) {
    Assertion::make(!built_);
    indexListener_ = std::move(listener);
}

void ScrollItemListWidget::setFirstAndLastItemOffset(float first, float last, bool relative) {
    firstOffset_ = first;
    lastOffset_ = last;
    relativeOffsets_ = relative;
}

void ScrollItemListWidget::build() {
    if (!Assertion::make(itemSize_.width > 0 && itemSize_.height > 0)) return;
    Assertion::make(itemCount_ >= 1);

    // viewLength() and itemLength() read horizontal_, so it has to be settled before any length
    // below is taken.
    horizontal_ = getDirection() == Direction::Horizontal;
    visible_.resize(itemCount_);
    cache_.resize(itemCount_);
    baseScales_.resize(itemCount_);

    const float unit = relativeOffsets_ ? viewLength() : 1;
    firstOffsetUnits_ = firstOffset_ * unit;
    lastOffsetUnits_ = lastOffset_ * unit;
    // Offsets of half the view let the first and last item reach the middle. A view of 500 with 11
    // items of 100 gives 250 + 250 + 1000 = 1500, which leaves 1000 to scroll: 100 for each step
    // between items.
    const float length = firstOffsetUnits_ + lastOffsetUnits_ + itemLength() * static_cast<float>(itemCount_ - 1);
    const Size view = getContentSize();
    setInnerContainerSize(horizontal_ ? Size(length, view.height) : Size(view.width, length));
    if (snapping_ && itemLength() > viewLength() / 2) setFriction(30);  // a swipe turns a page, and not several

    const float itemsInView = viewLength() / itemLength();
    // Five items in view give 2 on each side of the current one. Four give ceil(1.5) = 2, and
    // since 4 is twice 2, the next line makes it 3.
    halfWindow_ = static_cast<int>(std::ceil((std::ceil(itemsInView) - 1) * 0.5f));
    if (static_cast<int>(itemsInView) == halfWindow_ * 2) ++halfWindow_;
    if (!horizontal_ && !relativeOffsets_) halfWindow_ = std::max(halfWindow_, rowsTowardsEdge());
    // At i = 0 the second call changes nothing, and setItemVisible() ignores indices beyond the
    // ends, so a start near an end needs no special case.
    for (int i = 0; i <= halfWindow_; ++i) {
        setItemVisible(current_ + i, true);
        setItemVisible(current_ - i, true);
    }

    Vec2 start = getInnerContainerPosition();
    (horizontal_ ? start.x : start.y) = -itemLength() * static_cast<float>(current_);
    setInnerContainerPosition(start);
    // The index stays the same, but this call enlarges the start item and tells the index listener
    // where the list begins. It has to follow the loop above, since the item must exist to be
    // focused.
    setCurrentIndex(current_);
    listenToTouches();
    scheduleUpdate();
    built_ = true;
}

// From the current row of an upright list to the lowest that is seen, also beside notches and bars.
int ScrollItemListWidget::rowsTowardsEdge() const {
    // A view of 600 with rows of 100, a band of 40 and 20 of room below gives (300 + 40 + 20) /
    // 100 + 0.5 = 4.1, so 5 rows. build() takes this only where it exceeds the plain window, which
    // is 4 here.
    const Rect screen = view::getVisibleRect(true), safe = view::getVisibleRect(false);
    const float band = std::max(safe.getMinY() - screen.getMinY(), screen.getMaxY() - safe.getMaxY());
    // The current row may lie half a row above the middle, and room below the list moves all rows up.
    return static_cast<int>(std::ceil((viewLength() / 2 + band + firstOffsetUnits_) / itemLength() + 0.5f));
}

// --- Geometry along the axis ---

float ScrollItemListWidget::viewLength() const {
    return horizontal_ ? getContentSize().width : getContentSize().height;
}

float ScrollItemListWidget::containerLength() const {
    return horizontal_ ? getInnerContainerSize().width : getInnerContainerSize().height;
}

float ScrollItemListWidget::scrolled() const {
    const Vec2 position = getInnerContainerPosition();
    // The container moves against the scrolling, hence the minus. Sideways, with half the view as
    // first offset, item i is in the middle when this equals i * itemLength(). An upright list
    // adds half its view, because its rows are counted from the bottom edge.
    return horizontal_ ? -position.x : viewLength() / 2 - position.y;
}

void ScrollItemListWidget::scrollToPercent(float percent, float seconds) {
    if (horizontal_) {
        scrollToPercentHorizontal(percent, seconds);
    } else {
        scrollToPercentVertical(percent, seconds);
    }
}

void ScrollItemListWidget::autoScrollToPage(int index, float seconds) {
    // Without the offsets this is the way from the first item to the last. With 11 items of 100 it
    // is 1000, so index 3 lies at 30 percent. A single item has no way at all, and the check
    // avoids dividing by zero.
    const float way = containerLength() - firstOffsetUnits_ - lastOffsetUnits_;
    const float percent = way > 0 ? itemLength() * static_cast<float>(index) / way * 100 : 0;
    scrollToPercent(std::clamp(percent, 0.0f, 100.0f), seconds);
}

// --- Items ---

Node* ScrollItemListWidget::getItemAtIndex(int index) {
    if (index < 0 || index >= itemCount_) return nullptr;
    if (Node* shown = getInnerContainer()->getChildByTag(itemTag + index)) return shown;
    // An item that has scrolled away is still found here if the cache keeps it, so a result other
    // than null doesn't mean that the item is shown.
    return cacheEnabled_ && index < static_cast<int>(cache_.size()) ? cache_[index].get() : nullptr;
}

int ScrollItemListWidget::getIndexForItem(Node* item) {
    const int index = item ? item->getTag() - itemTag : -1;
    // A foreign node may carry a tag in the same range, so the tag alone proves nothing: 103 means
    // item 3 only if item 3 is this very node.
    return index >= 0 && getItemAtIndex(index) == item ? index : -1;
}

std::vector<Node*> ScrollItemListWidget::getAllVisibleItems() {
    std::vector<Node*> items;
    for (int i = 0; i < static_cast<int>(visible_.size()); ++i) {
        Node* item = visible_[i] ? getItemAtIndex(i) : nullptr;
        if (item) items.push_back(item);
    }
    return items;
}

void ScrollItemListWidget::setItemVisible(int index, bool visible) {
    // Repeated calls and indices beyond the ends stop here, so a window may overhang the list and
    // the callback hears of real changes only.
    if (index < 0 || index >= static_cast<int>(visible_.size()) || visible_[index] == visible) return;

    Node* shown = getInnerContainer()->getChildByTag(itemTag + index);
    if (!visible) {
        // Without clean-up: its actions go on when it comes back.
        if (shown) shown->removeFromParent(false);
    } else if (!shown) {
        // Without the cache, an item that comes back is made anew by createItem_ and has lost
        // whatever state its node had.
        Node* item = cacheEnabled_ ? cache_[index].get() : nullptr;
        if (!item && Assertion::make(createItem_ != nullptr)) item = createItem_(index);
        // visible_ stays false when no item could be made, so a later call for this index tries
        // again.
        if (!Assertion::make(item != nullptr)) return;
        if (cacheEnabled_) cache_[index] = item;

        const float place = firstOffsetUnits_ + itemLength() * static_cast<float>(index);
        const Size view = getContentSize();
        addChild(item, 0, itemTag + index);
        item->setPosition(horizontal_ ? Vec2(place, view.height / 2) : Vec2(view.width / 2, place));
    }
    // This is set before the callback runs, so the callback can already rely on
    // getAllVisibleItems().
    visible_[index] = visible;
    if (onVisibilityChanged_) onVisibilityChanged_(index, visible);
}

void ScrollItemListWidget::setVisibilityItem(int index) {
    // Only the difference between the two windows is touched. With 2 items on each side, going
    // from 5 to 6 removes item 3 and adds item 8, while 4 to 7 stay as they are.
    const Range<int> before(current_ - halfWindow_, current_ + halfWindow_);
    const Range<int> after(index - halfWindow_, index + halfWindow_);
    geometryhelper::minus(before, after).enumerate([this](int left) { setItemVisible(left, false); });
    geometryhelper::minus(after, before).enumerate([this](int entered) { setItemVisible(entered, true); });
}

void ScrollItemListWidget::setCurrentIndex(int index) {
    // The base scale is 0 until some item has had the focus, so the first call has nothing to
    // shrink.
    Node* old = currentBaseScale_ > 0 ? getItemAtIndex(current_) : nullptr;
    if (old) focus(old, currentBaseScale_, 0.15f, false);

    current_ = index;
    if (indexListener_) indexListener_(index);

    Node* item = getItemAtIndex(index);
    if (!item) return;
    // The scale is read once, before the first focus. Read again while the item is still
    // shrinking, say at 1.2 instead of 1, it would grow to 1.2 * 1.35 = 1.62, and more with each
    // return.
    if (baseScales_[index] == 0) baseScales_[index] = item->getScale();
    currentBaseScale_ = baseScales_[index];
    focus(item, currentBaseScale_ * focusScale_, 0.25f, true);
}

void ScrollItemListWidget::focus(Node* item, float scale, float seconds, bool in) {
    item->stopActionByTag(FOCUS_TAG);
    auto* action = actionhelper::newaction()->scaleto(seconds, scale);
    (in ? action->easesineout() : action->easesinein())->tag(FOCUS_TAG)->run(item);
}

void ScrollItemListWidget::goTo(int index) {
    if (index < 0 || index >= itemCount_ || index == current_) return;
    // The window has to move first: setVisibilityItem() takes the old window from current_, which
    // setCurrentIndex() overwrites. It also makes the node that is to get the focus.
    setVisibilityItem(index);
    setCurrentIndex(index);
}

bool ScrollItemListWidget::isCurrentItemInPlace() const {
    const float off = scrolled() - itemLength() * static_cast<float>(current_);
    // The second test compares the last two frames, so an item that merely passes through its
    // place doesn't count.
    return std::abs(off) < 1 && position_.distance(previousPosition_) < 1;
}

// --- Every frame ---

void ScrollItemListWidget::update(float dt) {
    ScrollView::update(dt);
    if (!built_) return;

    // This rounds to the nearest item: with items of 100, 249 gives 2 and 250 gives 3. While the
    // list bounces past an end, goTo() refuses the index and the end item stays current.
    goTo(static_cast<int>(std::floor((itemLength() / 2 + scrolled()) / itemLength())));
    // snap() must run before position_ is renewed below, because it measures this frame's movement
    // against the old value.
    if (snapping_ && needsSnap_ && !touching_) snap(dt);
    previousPosition_ = position_;
    position_ = getInnerContainerPosition();
}

void ScrollItemListWidget::snap(float dt) {
    // A drag carries the list one item further on its way, never back past the item where it began.
    const float beyond = scrolled() - itemLength() * static_cast<float>(current_);
    const int step = beyond > 0 ? 1 : -1;
    // Take items of 100 and a drag that began on item 4. Released at 430, the list is 30 past item
    // 4, more than the 20 required, and goes on to 5. Released at 470, it is 30 short of item 5,
    // but a step back would undo the drag, so 5 stays.
    if (std::abs(beyond) > 0.2f * itemLength() && (current_ - currentAtTouchBegin_) * step >= 0) goTo(current_ + step);

    // Faster than 400 units a second, the list keeps its momentum. needsSnap_ stays set, so the
    // next frame looks again.
    if (getInnerContainerPosition().distance(position_) >= dt * 400) return;  // it runs out first
    needsSnap_ = false;
    rest(current_);
}

void ScrollItemListWidget::rest(int index) {
    const float way = containerLength() - 2 * firstOffsetUnits_;
    const float percent = way > 0 ? std::min(itemLength() * static_cast<float>(index) / way * 100, 100.0f) : 0;
    // Items stack from the bottom but the percentage runs from the top, so an upright list turns
    // it round: index 3 of 11 items lies at 70 percent, not 30.
    scrollToPercent(horizontal_ ? percent : 100 - percent, 0.5f);
}

void ScrollItemListWidget::onWheel(const Vec2& notches) {
    if (!snapping_ || !built_) return ScrollView::onWheel(notches);
    const int items = pagesToTurn(notches);
    // The sign flips for an upright list because its lower rows have the smaller indices. current_
    // isn't set here; update() changes it as the items pass.
    if (items) rest(std::clamp(current_ + (horizontal_ ? items : -items), 0, itemCount_ - 1));
}

// --- Touches: these watch beside the scroll view's own and never take one away from it ---

void ScrollItemListWidget::setTouchListenerEnabled(bool enabled) {
    if (touchListener_) touchListener_->setEnabled(enabled);
}

void ScrollItemListWidget::listenToTouches() {
    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(false);
    if (touchPolicy_ == TouchPolicy::CURRENT_ITEM || touchPolicy_ == TouchPolicy::VISIBLE_ITEMS) {
        listener->onTouchBegan = [this](Touch* touch, engine::Event*) { return itemTouchBegan(touch); };
        listener->onTouchMoved = [this](Touch* touch, engine::Event*) { itemTouchMoved(touch); };
        listener->onTouchEnded = [this](Touch* touch, engine::Event*) { itemTouchEnded(touch); };
        listener->onTouchCancelled = [this](Touch* touch, engine::Event*) { itemTouchCancelled(touch); };
    }
    touchListener_ = listener;
    // The listener hangs on a node far in front of the items, which are added at z-order 0.
    Node* front = nodehelper::newnode()->init()->zorder(1000)->add(this)->get();
    InputDispatcher::get().add(listener, front);
}

bool ScrollItemListWidget::itemTouchBegan(Touch* touch) {
    if (!nodehelper::isonrunningscene(this)) return false;
    const bool all = touchPolicy_ == TouchPolicy::VISIBLE_ITEMS;
    if (all && position_.distance(previousPosition_) > 3) return false;  // a moving list is stopped, not tapped

    // While this is set, update() doesn't snap, so the list isn't pulled from under the finger.
    touching_ = true;
    press_.begin();
    currentAtTouchBegin_ = current_;
    if (all) reportItemAt(touch->getStartLocation(), TouchEvent::BEGAN, touch);
    return true;
}

void ScrollItemListWidget::itemTouchMoved(Touch* touch) {
    if (touchPolicy_ != TouchPolicy::VISIBLE_ITEMS || !itemTouchListener_) return;
    if (touch->getLocation().distance(touch->getStartLocation()) > PRESS_RADIUS) {
        // Past this distance the touch is a drag. The listener hears so on every further move and
        // has to bear the repeats.
        itemTouchListener_(-1, TouchEvent::MOVED, touch);
    }
}

void ScrollItemListWidget::itemTouchCancelled(Touch* touch) {
    touching_ = false;
    // A cancelled touch can also leave the list between two items, so it asks for a snap just as a
    // release does.
    needsSnap_ = true;
    const bool all = touchPolicy_ == TouchPolicy::VISIBLE_ITEMS;
    if (all && itemTouchListener_) itemTouchListener_(-1, TouchEvent::MOVED, touch);
}

void ScrollItemListWidget::itemTouchEnded(Touch* touch) {
    if (!press_.counts()) return itemTouchCancelled(touch);
    touching_ = false;
    needsSnap_ = true;
    // The way the finger went isn't checked here: ENDED also comes after a long drag. A listener
    // that wants taps has to forget its pressed item on MOVED.
    if (touchPolicy_ == TouchPolicy::VISIBLE_ITEMS) return reportItemAt(touch->getLocation(), TouchEvent::ENDED, touch);

    Node* item = getItemAtIndex(current_);
    // Both ends of the touch have to lie on the item, so a finger that slides on or off at its
    // edge doesn't tap it.
    const bool tapped = item && touch->getLocation().distance(touch->getStartLocation()) < ITEM_TAP_RADIUS &&
                        nodehelper::hittest(item, touch->getLocation()) &&
                        nodehelper::hittest(item, touch->getStartLocation());
    if (tapped && itemTouchListener_) itemTouchListener_(current_, TouchEvent::ENDED, touch);
}

void ScrollItemListWidget::reportItemAt(const Vec2& location, TouchEvent event, Touch* touch) {
    if (!itemTouchListener_) return;
    for (Node* item : getAllVisibleItems()) {
        // Items are tried by rising index, so where two overlap the lower one gets the touch.
        if (nodehelper::hittest(item, location)) return itemTouchListener_(getIndexForItem(item), event, touch);
    }
    if (event == TouchEvent::ENDED) itemTouchListener_(-1, TouchEvent::MOVED, touch);  // whoever was pressed isn't now
}

}  // namespace muvex
