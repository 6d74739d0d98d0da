#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// Resume, help, giving up, and the four settings. A tap beside the buttons resumes too.
class PauseScreen : public Screen {
public:
    struct Toggle {
        std::function<bool()> isOn;
        std::function<void(bool on)> set;
    };
    struct Actions {
        std::function<void()> help;
        std::function<void()> abort;
        Toggle sound;
        Toggle music;
        Toggle nightMode;
        Toggle vibration;
    };

    static PauseScreen* open(const Actions& actions);

private:
    void addToggle(const std::string& name, const Toggle& toggle);
    void addPrivacyLink();
};

}  // namespace fennoway
