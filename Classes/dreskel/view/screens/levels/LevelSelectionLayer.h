#pragma once

#include "engine/ui/ListView.h"
#include "muvex/view/Layer.h"

namespace dreskel {

class LevelSelectionCell;

// A list of levels that comes up from below. Nothing in the game opens it, and the choice isn't passed on.
class LevelSelectionLayer : public muvex::GameplayLayer {
public:
    static constexpr int ROW_COUNT = 25;

    static LevelSelectionLayer* create();
    bool init() override;

    void playLevel(int row, int box);
    void onCellTap(int row, const engine::Vec2& location);  // on the screen

    int rowCount() const { return ROW_COUNT; }
    LevelSelectionCell* rowAt(int row) const;  // null outside the list

private:
    void addList();
    void noteWhereFingersLift();

    engine::ListView* list_ = nullptr;
    engine::Vec2 touchLocation_;
};

}  // namespace dreskel
