#pragma once

#include "engine/scene/ClippingNode.h"
#include "vashtel/model/themes/Palette.h"

namespace vashtel {

// A small square that shows a theme: the corner of a planet against its sky. It is placed by its lower left corner.
class ThemeSwatch : public engine::Node {
public:
    static ThemeSwatch* create(float side, const Palette* palette);
    void show(const Palette* palette);  // null: greys

private:
    Node* window_ = nullptr;  // a child
};

}  // namespace vashtel
