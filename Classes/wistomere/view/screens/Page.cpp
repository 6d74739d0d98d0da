#include "wistomere/view/screens/Page.h"

#include "wistomere/Builders.h"

namespace wistomere {

void Page::initPage(const std::string& name) {
    Layer::init();
    nodehelper::set(this)->size(safeRect().size)->pos(safeRect().origin)->name(name);
}

engine::Label* Page::addText(const std::string& text, int fontSize, int color, const Vec2& place, float maxWidth) {
    engine::Label* label = labelhelper::newlabel(fontSize, text)->maxLineWidth(maxWidth)->get();
    nodehelper::set(label)->color(color)->scaleToMaxWidth(getContentSize().width * 0.92f)->add(this)->posrparent(place);
    return label;
}

void Page::slideIn(Node* node, float fromAbove) {
    nodehelper::set(node)->addy(fromAbove);
    actionhelper::newaction()->moveby(1, Vec2(0, -fromAbove))->easesineout()->run(node);
}

muvex::ScrollItemListWidget* Page::addList(Node* parent, const ListLayout& layout,
                                           muvex::ScrollItemListWidget::ItemFunction createItem,
                                           muvex::ScrollItemListWidget::TouchListener onTouch) {
    auto* list = muvex::ScrollItemListWidget::create();
    list->setDirection(engine::ScrollView::Direction::Vertical);
    list->setBounceEnabled(true);
    list->setScrollBarEnabled(true);
    list->setClippingEnabled(false);
    list->setContentSize({layout.itemSize.width, layout.height});
    list->setItemSize(layout.itemSize);
    list->setItemCount(layout.count);
    list->setItemCacheEnabled(true);
    list->setCurrentItemFocusScale(1);
    list->setFirstAndLastItemOffset(0, layout.lastItemRoom, false);
    list->setItemSnappingEnabled(false);
    list->setTouchPolicy(muvex::ScrollItemListWidget::TouchPolicy::VISIBLE_ITEMS);
    list->setItemTouchListener(std::move(onTouch));
    list->setItemCreateFunc(std::move(createItem));
    list->build();
    list->autoScrollToPage(0, 0.5f);

    nodehelper::set(list)->centerAnchor()->name("list")->add(parent)->center(this)->addy(-visibleHeight());
    actionhelper::newaction()->moveby(1, Vec2(0, visibleHeight()))->easeexpout()->run(list);
    return list;
}

}  // namespace wistomere
