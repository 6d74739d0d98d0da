#pragma once

#include "common/view/LanguagePanel.h"

namespace yabbel {

// Sound, vibration and bubbles, and the ways to the languages and the privacy policy.
class SettingsDialog : public common::ScenePanel {
public:
    struct Switch {
        bool on;
        std::function<void(bool on)> set;
    };
    struct Switches {
        Switch sound;
        Switch vibration;
        Switch bubbles;
    };

    // onDone: it has closed, and so have the languages if they were opened from here.
    static SettingsDialog* open(const Switches& switches, std::function<void()> onDone);
    static common::LanguagePanel* openLanguages();

private:
    void addButtons(const Switches& switches);
    void addEntry(engine::Node* button, const char* textKey, const std::function<void()>& onClick);
    void addSwitch(engine::Node* button, const char* textKey, const Switch& value);

    std::function<void()> onDone_;
};

}  // namespace yabbel
