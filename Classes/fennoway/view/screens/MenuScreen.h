#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// The logo and the play button.
class MenuScreen : public Screen {
public:
    // `onPlay` is called behind a cover, and builds the game; the menu then removes itself.
    static MenuScreen* open(std::function<void()> onPlay);

private:
    void addPlayButton(std::function<void()> onPlay);
    static void animateLogo(engine::Node* logo);
};

}  // namespace fennoway
