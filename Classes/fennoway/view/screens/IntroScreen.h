#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// Screens that show for two seconds and leave by themselves.
class IntroScreen : public Screen {
public:
    static IntroScreen* openGameplayIntro(const std::string& text);  // two halves close in on a line of text
    static IntroScreen* openShortIntro(std::function<void()> onDone);

private:
    void addHalf(const std::string& side, float direction);
    void closeSoon(std::function<void()> onDone);
};

}  // namespace fennoway
