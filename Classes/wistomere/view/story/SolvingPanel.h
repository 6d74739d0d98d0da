#pragma once

#include "wistomere/model/Display.h"

namespace wistomere {

class BottomPanel;

// The green bar below a riddle that the player acts out.
class SolvingPanel : public Display::SolvingPanel {
public:
    static SolvingPanel* create(std::function<void()> onUndo, std::function<void()> onHint);

    void setPanelVisible(bool visible) override;

private:
    void addButton(const char* name, float width, float x, std::function<void()> onClick);

    BottomPanel* panel_ = nullptr;
};

}  // namespace wistomere
