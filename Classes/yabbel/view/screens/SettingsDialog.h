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

    static SettingsDialog* open(const Switches& switches);
    static void openLanguages();

private:
    void addButtons(const Switches& switches);
    void addEntry(engine::Node* button, const char* textKey, const std::function<void()>& onClick);
    void addSwitch(engine::Node* button, const char* textKey, const Switch& value);
};

}  // namespace yabbel
