#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

namespace wistomere {

// A screen that fills the part of the display that is free of notches. Places are fractions of it.
class Page : public engine::Layer {
protected:
    static constexpr int INK = 0x202020;
    static constexpr int SOFT_INK = 0x5A5A5A;

    void initPage(const std::string& name);
    // `maxWidth` wraps it; without, it is made to fit the page.
    engine::Label* addText(const std::string& text, int fontSize, int color, const engine::Vec2& place,
                           float maxWidth = 0);
    static void slideIn(Node* node, float fromAbove);  // in a second

    // Rises into the page's middle. Item 0 is the lowest, and the list opens at its top.
    struct ListLayout {
        engine::Size itemSize;
        int count;
        float height;
        float lastItemRoom;
    };
    muvex::ScrollItemListWidget* addList(Node* parent, const ListLayout& layout,
                                         muvex::ScrollItemListWidget::ItemFunction createItem,
                                         muvex::ScrollItemListWidget::TouchListener onTouch);
};

}  // namespace wistomere
