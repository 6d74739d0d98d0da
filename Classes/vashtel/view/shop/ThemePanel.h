#pragma once

#include "vashtel/view/screens/Panel.h"

namespace vashtel {

// The twelve themes. A tap lets an owned one take turns or not; fifty coins buy one of the others, by chance.
class ThemePanel : public Panel {
public:
    static ThemePanel* create();
    Node* open();  // gives its "Back" button

private:
    void addTile(int theme, const Vec2& corner);
    void addBuyButton();
};

}  // namespace vashtel
