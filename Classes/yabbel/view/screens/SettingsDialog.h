#pragma once

#include "common/view/ScenePanel.h"
#include "yabbel/model/Settings.h"

namespace yabbel {

// Sound, vibration and bubbles, and the ways to the languages and the privacy policy.
class SettingsDialog : public common::ScenePanel {
public:
    static SettingsDialog* open(yabbel::Settings* settings);  // which outlive it
    static void openLanguages();

private:
    void addButtons(yabbel::Settings* settings);
    void addEntry(engine::Node* button, const char* textKey, const std::function<void()>& onClick);
    void addSwitch(engine::Node* button, const char* textKey, common::Stored<bool>* value,
                   const std::function<void(bool on)>& onChange = nullptr);
};

}  // namespace yabbel
