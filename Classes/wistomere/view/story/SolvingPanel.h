#pragma once

#include "wistomere/model/Display.h"

namespace wistomere {

class BottomPanel;

// The green bar below a riddle that the player acts out.
class SolvingPanel : public Display::SolvingPanel {
public:
    static SolvingPanel* create(std::function<void()> onUndo, std::function<void()> onHint,
                                std::function<void()> onContinue);

    void setPanelVisible(bool visible) override;
    void setUndoEnabled(bool enabled) override;
    void setSolved(bool solved) override;

private:
    Node* addButton(const char* name, const std::string& text, float width, float x, std::function<void()> onClick);
    static void turnOver(Node* from, Node* to);

    BottomPanel* panel_ = nullptr;
    Node* undo_ = nullptr;
    Node* hint_ = nullptr;
    Node* continue_ = nullptr;
    bool undoEnabled_ = false;
    bool solved_ = false;
};

}  // namespace wistomere
