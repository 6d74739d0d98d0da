#pragma once

#include "wistomere/model/Upward.h"

#include <functional>

namespace wistomere {

// A bar of the screen's width that rolls up from the bottom edge. At first it is hidden.
class BottomPanel : public upward::Panel {
public:
    static BottomPanel* create(float height);
    // Green, with "Undo" and "Show Hint".
    static BottomPanel* createForSolving(std::function<void()> onUndo, std::function<void()> onHint);
    // A round button for it.
    static Node* createButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

    void setPanelVisiblePosition(const engine::Vec2& position) { visiblePosition_ = position; }
    void setPanelVisible(bool visible) override;

private:
    void tryRefreshState();
    engine::Vec2 hiddenPosition() const;

    engine::Vec2 visiblePosition_;
    bool wanted_ = false;
    bool animating_ = false;
};

}  // namespace wistomere
