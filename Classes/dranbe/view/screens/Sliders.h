#pragma once

#include "dranbe/model/Basics.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

#include <functional>

namespace dranbe::view {

// A row of things as wide as the screen, whose middle one is enlarged and can be tapped. Give it its items and build
// it.
muvex::ScrollItemListWidget* createSlider(const Size& itemSize, int count, float focusScale,
                                          std::function<void(int)> onFocus = nullptr);
Node* createSliderItem(Node* picture, float side);
void onSliderTap(muvex::ScrollItemListWidget* slider, std::function<void(int)> function);

}  // namespace dranbe::view
