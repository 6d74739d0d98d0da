#pragma once

#include "engine/scene/Sprite.h"

namespace dreskel {

class LevelSelectionCell;

// One of the two levels in a row of the list. It begins dim and locked.
class SelectionCellBox : public engine::Sprite {
public:
    static constexpr const char* PICTURE = "levelselectbox1.png";
    static constexpr int LOCKED_OPACITY = 150;

    static SelectionCellBox* create(LevelSelectionCell* cell, int boxIndex);

    void onTap();  // unlocks and selects it; once it is both, plays it
    bool isLocked() const { return getChildByName("lock") != nullptr; }

private:
    SelectionCellBox(LevelSelectionCell* cell, int boxIndex) : cell_(cell), boxIndex_(boxIndex) {}

    void initState();
    void unlock();

    LevelSelectionCell* cell_;  // its parent
    int boxIndex_;
};

}  // namespace dreskel
