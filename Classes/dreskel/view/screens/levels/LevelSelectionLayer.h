#pragma once

#include "engine/ui/ListView.h"
#include "muvex/view/Layer.h"

namespace dreskel {

class LevelSelectionCell;

// A list of levels that comes up from below. Nothing in the game opens it, and the choice isn't passed on.
class LevelSelectionLayer : public muvex::GameplayLayer {
public:
    static constexpr int ROW_COUNT = 25;
    static constexpr float ROW_GAP = 8;

    static LevelSelectionLayer* create();
    bool init() override;

    void playLevel(int row, int box);
    void onCellTap(int row, const engine::Vec2& location);  // on the screen

    int rowCount() const { return ROW_COUNT; }
    LevelSelectionCell* rowAt(int row) const;  // null outside the list
    engine::Size rowSize(int row) const;       // alike for all: a tile and one box, with the gap to the next

    // --- What the list tells ---
    void rowTouched(int row) { onCellTap(row, touchLocation_); }
    virtual void listScrolled() {}
    virtual void listZoomed() {}  // for a list that can; this one keeps its size

private:
    void addList();
    void noteWhereFingersLift();

    engine::ListView* list_ = nullptr;
    engine::Vec2 touchLocation_;
};

}  // namespace dreskel
