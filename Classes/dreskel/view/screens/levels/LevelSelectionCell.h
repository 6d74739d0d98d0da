#pragma once

#include "dreskel/view/screens/levels/SelectionCellBox.h"

#include <array>

namespace dreskel {

// A row of the level list: its number on a tile, and two boxes. A tap unlocks and selects a box, another plays it.
class LevelSelectionCell : public engine::Node {
public:
    static constexpr const char* TILE_PICTURE = "levelselectbox.png";

    using OnPlay = std::function<void(int row, int box)>;

    static LevelSelectionCell* create(int row, OnPlay onPlay);

    void onTap(const engine::Vec2& location);  // on the screen; the tile stands for the selected box

    int getCurrentSelectedIndex() const { return selectedIndex_; }
    void setCurrentSelectedIndex(int box);
    void playLevel() { onPlay_(levelIndex_, selectedIndex_); }

    // Hooks for a row that follows the player's progress. This one starts locked, whatever was played.
    virtual void calculateState() {}
    virtual void refresh() {}

private:
    LevelSelectionCell(int row, OnPlay onPlay) : levelIndex_(row), onPlay_(std::move(onPlay)) {}

    void layOut();

    int levelIndex_;
    OnPlay onPlay_;
    int selectedIndex_ = 0;
    engine::Node* tile_ = nullptr;
    std::array<SelectionCellBox*, 2> boxes_{};
};

}  // namespace dreskel
