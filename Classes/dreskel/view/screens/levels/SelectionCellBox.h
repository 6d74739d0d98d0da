#pragma once

#include "engine/scene/Sprite.h"

namespace dreskel {

// One of the two levels in a row of the list. It begins dim and locked.
class SelectionCellBox : public engine::Sprite {
public:
    static constexpr const char* PICTURE = "levelselectbox1.png";
    static constexpr int LOCKED_OPACITY = 150;

    static SelectionCellBox* create();

    bool isLocked() const { return getChildByName("lock") != nullptr; }
    void unlock();

private:
    void initState();
};

}  // namespace dreskel
