#pragma once

#include "common/model/MuteSwitch.h"
#include "engine/base/Containers.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/view/Dress.h"

#include <vector>

namespace vashtel {

// The gear in the top right corner, and the column of buttons that drops out of it. Name the buttons, then init().
class SettingsWidget : public engine::Ref {
public:
    static void restoreSwitches();  // sound and music as the player has left them; before anything plays

    static SettingsWidget* create();
    void addSound();
    void addMusic();
    void addHelp();
    void addMore(std::function<void()> onTap);
    virtual bool init(Node* container);  // which gets the buttons, and must keep this widget for as long as it lives

    virtual void setShowButtons(bool shown) { setSettingsButtonsVisible(shown); }
    void setSettingsButtonsVisible(bool shown);
    virtual Node* getSettingsButton() const { return settingsButton_; }
    virtual const engine::RefVector<Node>& getExpandableButtons() const { return buttons_; }  // empty until first shown
    Vec2 getDefaultPositionInContainer() const { return position_; }

private:
    struct SettingsButtonDefinition {
        std::string name;
        std::function<void()> callback;
        std::function<void(Node*)> onCreated = {};
    };

    void addSwitch(const char* name, const common::MuteSwitch& mute);
    void buildColumn();

    Node* container_ = nullptr;
    Node* settingsButton_ = nullptr;
    Vec2 position_;
    std::vector<SettingsButtonDefinition> definitions_;
    engine::RefVector<Node> buttons_;
    bool expanded_ = false;
};

}  // namespace vashtel
