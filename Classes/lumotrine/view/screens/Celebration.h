#pragma once

#include "wires/view/screens/Overlay.h"

namespace lumotrine {

// A screen with good news: confetti, a headline, and one button that leads on.
class Celebration : public wires::Overlay {
protected:
    void addConfetti(int zOrder);
    // They come in with a swing, and answer a moment later. Returns the button.
    muvex::Button* addNews(const std::string& headline, const std::string& buttonPicture,
                           std::function<void()> onContinue);
    virtual void onLeave() {}  // the button has been pressed
};

}  // namespace lumotrine
