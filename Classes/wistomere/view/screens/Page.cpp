/*
 * Provides the common ground of the screens: a layer fitted to the safe area, texts placed by
 * fractions, a slide-in and a scrolling list. initPage() must run first, since the other steps
 * measure against the page's size.
 */
#include "wistomere/view/screens/Page.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

void Page::initPage(const std::string& name) {
    Layer::init();
    nodehelper::set(this)->size(safeRect().size)->pos(safeRect().origin)->name(name);
}

engine::Label* Page::addText(const std::string& text, int fontSize, int color, const Vec2& place, float maxWidth) {
    engine::Label* label = labelhelper::newlabel(fontSize, text)->maxLineWidth(maxWidth)->get();
    // The width limit is 460 on a page 500 wide. The place is a fraction of the parent, so add()
    // has to come before it.
    nodehelper::set(label)->color(color)->scaleToMaxWidth(getContentSize().width * 0.92f)->add(this)->posrparent(place);
    return label;
}

// Expects the node at its final place: 100 lets it sink from above, -50 lets it rise from below.
void Page::slideIn(Node* node, float fromAbove) {
    nodehelper::set(node)->addy(fromAbove);
    actionhelper::newaction()->moveby(1, Vec2(0, -fromAbove))->easesineout()->run(node);
}

muvex::ScrollItemListWidget* Page::addList(Node* parent, const ListLayout& layout,
                                           muvex::ScrollItemListWidget::ItemFunction createItem,
                                           muvex::ScrollItemListWidget::TouchListener onTouch) {
    const Size size(layout.itemSize.width, layout.height);
    auto* list = muvex::ScrollItemListWidget::createRows({size, layout.itemSize, layout.count}, 0, layout.lastItemRoom);
    list->setItemTouchListener(std::move(onTouch));
    list->setItemCreateFunc(std::move(createItem));
    list->build();
    list->autoScrollToPage(0, 0.5f);

    nodehelper::set(list)->centerAnchor()->name("list")->add(parent)->center(this)->addy(-visibleHeight());
    actionhelper::newaction()->moveby(1, Vec2(0, visibleHeight()))->easeexpout()->run(list);
    return list;
}

}  // namespace wistomere
