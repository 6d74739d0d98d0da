/*
 * Lays out a row of equal dots and swaps the images of two of them when the selection moves. The
 * dots are kept in order from left to right, so an index is also a place in the row.
 */
#include "muvex/view/widgets/DotsWidgets.h"

#include "muvex/utils/render/spritehelper.h"

#include <algorithm>
#include <cmath>

namespace muvex {

DotsWidgets* DotsWidgets::create(const std::string& unselectedImage, const std::string& selectedImage, float gap,
                                 float dotWidth, int count) {
    auto* dots = engine::autoreleased(new DotsWidgets);
    dots->init();
    dots->build(unselectedImage, selectedImage, gap, dotWidth, count);
    return dots;
}

void DotsWidgets::build(const std::string& unselectedImage, const std::string& selectedImage, float gap, float dotWidth,
                        int count) {
    unselectedImage_ = unselectedImage;
    selectedImage_ = selectedImage;

    // Three dots of width 20 with gap 10 have their middles at -30, 0 and 30, which makes the row
    // 80 wide.
    const float first = -(gap + dotWidth) * static_cast<float>(count - 1) / 2;
    engine::Sprite* dot = addDot(dotWidth);
    dot->setPositionX(first);
    for (int i = 1; i < count; ++i) {
        engine::Sprite* next = addDot(dotWidth);
        nodehelper::set(next)->offsetfrom(dot, {gap, 0}, {1, 0});
        dot = next;
    }
    width_ = 2 * std::abs(first) + dotWidth;
    setSelectionIndex(selected_);
}

engine::Sprite* DotsWidgets::addDot(float width) {
    constexpr int FIRST_TAG = 100;
    engine::Sprite* dot = spritehelper::newsprite(unselectedImage_)->stw(width)->zorder(1)->add(this)->getsprite();
    // Taken before the dot joins the list, so the tags run 100, 101 and so on.
    dot->setTag(FIRST_TAG + static_cast<int>(dots_.size()));
    dots_.emplace_back(dot);
    return dot;
}

void DotsWidgets::setSelectionIndex(int index) {
    // The old dot is cleared first, so choosing the same index again leaves it selected.
    show(selected_, unselectedImage_);
    selected_ = index;
    show(selected_, selectedImage_);
}

void DotsWidgets::show(int index, const std::string& image) {
    // An index such as -1 is skipped here, which is how a row without a selection comes about.
    if (index < 0 || index >= static_cast<int>(dots_.size()) || image.empty()) return;
    spritehelper::set(dots_[index].get())->reinit(image);
}

}  // namespace muvex
