/*
 * Keeps nodes in a row or column on the scrolling sheet. Adding an item or changing the margin
 * runs layOut(), which sizes the sheet and then places the items along it. A touch notes the item
 * under it in selected_, and its end reports a tap if it lifts near its start above the same item.
 */
#include "engine/ui/ListView.h"

#include <algorithm>

namespace engine {

ListView* ListView::create() {
    auto* list = new ListView;
    return created(list, list->init());
}

void ListView::insertItem(Node* item, int index) {
    if (!item) return;
    items_.insert(static_cast<std::size_t>(std::max(index, 0)), item);
    addChild(item);
    layOut();
}

Node* ListView::getItem(int index) const {
    return index >= 0 && index < static_cast<int>(items_.size()) ? items_[static_cast<std::size_t>(index)] : nullptr;
}

int ListView::getIndex(const Node* item) const {
    const auto found = std::find(items_.begin(), items_.end(), item);
    return found == items_.end() ? -1 : static_cast<int>(found - items_.begin());
}

void ListView::setItemsMargin(float units) {
    margin_ = units;
    layOut();
}

void ListView::layOut() {
    const bool horizontal = getDirection() == Direction::Horizontal;
    const Size view = getContentSize();
    // Starts one margin short because each item adds one: three of 40 with a margin of 10 give -10
    // + 150 = 140. An empty list gives a sheet as large as the view.
    float length = -margin_;
    for (auto& item : items_) {
        const Size size = item->getBoundingBox().size;
        length += margin_ + (horizontal ? size.width : size.height);
    }
    setInnerContainerSize(horizontal ? Size(length, view.height) : Size(view.width, length));

    // Read back, since the sheet is never made smaller than the view and short lists must start at
    // its top.
    const Size sheet = getInnerContainerSize();
    float along = 0;
    for (auto& item : items_) {
        const Rect box = item->getBoundingBox();
        const Vec2 corner = horizontal
                                ? Vec2(along, (sheet.height - box.size.height) / 2)
                                : Vec2((sheet.width - box.size.width) / 2, sheet.height - along - box.size.height);
        // Moves the item by what its box is off, so any anchor or scale will do. On a sheet 300
        // high, a first item of 40 gets its lower edge at 260.
        item->setPosition(item->getPosition() + corner - box.origin);
        along += margin_ + (horizontal ? box.size.width : box.size.height);
    }
}

int ListView::itemAt(const Vec2& location) const {
    const Vec2 point = getInnerContainer()->convertToNodeSpace(location);
    for (auto& item : items_)
        if (item->getBoundingBox().containsPoint(point)) return getIndex(item);
    return -1;
}

bool ListView::onTouchBegan(Touch* touch, Event* event) {
    if (!ScrollView::onTouchBegan(touch, event)) return false;
    selected_ = itemAt(touch->getLocation());
    // The copy lets the callback replace itself. selected_ is set before, so getSelectedIndex() is
    // right inside it.
    const auto callback = onEvent_;
    if (selected_ >= 0 && callback) callback(this, EventType::ItemPressed);
    return true;
}

void ListView::onTouchEnded(Touch* touch, Event* event) {
    ScrollView::onTouchEnded(touch, event);
    const bool tapped = touch->getLocation().distance(touch->getStartLocation()) < TAP_RADIUS;
    const auto callback = onEvent_;
    // A touch between items has -1 and reports nothing.
    if (tapped && selected_ >= 0 && selected_ == itemAt(touch->getLocation()) && callback)
        callback(this, EventType::ItemReleased);
}

}  // namespace engine
