#pragma once

#include "engine/ui/ListView.h"
#include "muvex/view/Layer.h"

namespace dreskel {

// A list of levels that comes up from below. Nothing in the game opens it, and the choice isn't passed on.
class LevelSelectionLayer : public muvex::GameplayLayer {
public:
    static constexpr int ROW_COUNT = 25;

    static LevelSelectionLayer* create();
    bool init() override;

    void playLevel(int row, int box);

private:
    void addList();
    void noteWhereFingersLift();
    void onCellTap(int row, const engine::Vec2& location);

    engine::ListView* list_ = nullptr;
    engine::Vec2 touchLocation_;
};

}  // namespace dreskel
