#pragma once

#include "dranbe/model/LevelState.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

namespace dranbe::view {

// The row of cards: one for each level that can be played, and then a locked one or the one that says "coming soon".
class LevelCards {
public:
    static muvex::ScrollItemListWidget* createLevelSelectionSlider(const model::LevelState& state);  // not yet built
};

}  // namespace dranbe::view
