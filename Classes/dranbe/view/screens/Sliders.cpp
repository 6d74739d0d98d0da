/*
 * Sets up the carousels that the menu's rows are made of: createSlider gives the row,
 * createSliderItem wraps a picture for it, and onSliderTap passes on finished taps.
 */
#include "dranbe/view/screens/Sliders.h"

#include "dranbe/view/Flow.h"
#include "dranbe/view/Overlays.h"
#include "engine/input/Press.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

ScrollItemListWidget* createSlider(const Size& itemSize, int count, float focusScale,
                                   std::function<void(int)> onFocus) {
    // The row is as high as its enlarged item: 88 at a focus scale of 2 needs 176.
    auto* slider = ScrollItemListWidget::createCarousel(
        {{nodehelper::vs.width, focusScale * itemSize.height}, itemSize, count}, focusScale);
    // A single item has nowhere to scroll to.
    slider->setBounceEnabled(count > 1);
    slider->setItemSnappingEnabled(count > 1);
    slider->setIndexListener([slider, onFocus = std::move(onFocus)](int index) {
        flow()->playCardSound();
        // The item in focus gets order 1 and its neighbours 0, so it covers them where they
        // overlap. Past either end there is no item.
        for (int near = index - 1; near <= index + 1; ++near) {
            if (Node* item = slider->getItemAtIndex(near)) item->setLocalZOrder(near == index);
        }
        if (onFocus) onFocus(index);
    });
    return slider;
}

Node* createSliderItem(Node* picture, float side) {
    Node* item = nodehelper::set(Node::create())->size(side)->centerAnchor()->get();
    nodehelper::set(picture)->add(item)->center(nullptr);
    return nodehelper::set(item)->cascadeOpacity(false)->get();
}

void onSliderTap(ScrollItemListWidget* slider, std::function<void(int)> function) {
    slider->setItemTouchListener(
        [slider, function = std::move(function)](int index, ScrollItemListWidget::TouchEvent event, Touch*) {
            // Only the end of a touch counts, and not while something lies over the row.
            if (event != ScrollItemListWidget::TouchEvent::ENDED || isCovered(slider)) return;
            Press::acted();
            function(index);
        });
}

}  // namespace dranbe::view
