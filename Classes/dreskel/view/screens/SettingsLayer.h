#pragma once

#include "engine/base/Containers.h"
#include "muvex/view/Layer.h"

namespace dreskel {

// A narrow panel with a column of buttons: the settings of the menu, and the pause of a race.
class SettingsLayer : public muvex::GameplayLayer {
public:
    enum class ButtonType { Sound = 0, Credits = 3, More = 4, Restart = 5, Help = 6, Tutorial = 7, Home = 8 };

    static SettingsLayer* create(const std::vector<ButtonType>& buttons);  // from the top
    bool init() override;

    // Neither lays the column out.
    engine::Node* pushButton(ButtonType type);
    void removeButton(engine::Node* button);
    void repositionAllButtons(bool animate);  // with equal gaps, also above and below

    void showWayOn();  // once it stands still: a large sign says that a touch beside the column goes on

    bool onBackButton() const { return isTouchEnabled(); }

private:
    void addPlaySign();

    engine::Node* background_ = nullptr;
    engine::RefVector<engine::Node> column_;
};

}  // namespace dreskel
