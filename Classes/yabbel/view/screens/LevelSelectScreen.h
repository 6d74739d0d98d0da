#pragma once

#include "yabbel/view/Palette.h"
#include "yabbel/view/screens/Header.h"
#include "yabbel/view/screens/Screen.h"

namespace yabbel {

// All levels in rows of four, with locks on those that aren't open yet. The cross leads back into the current one.
class LevelSelectScreen : public Screen {
public:
    struct Levels {
        int current = 0;  // indices
        int highest = 0;
        Palette palette;
        std::function<void(int index)> onChosen;  // under the wipe
    };

    static LevelSelectScreen* create(Levels levels, const Header& header);

private:
    void addList();
    engine::Node* createRow(int firstIndex, const engine::Size& size, float cellSide);
    void addCell(engine::Node* row, int index, float x, float side);
    void addCross();
    void choose(int index);

    Levels levels_;
};

}  // namespace yabbel
