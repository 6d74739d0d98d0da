#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// One of the pages that explain the game. It slides in from the right and out to the left.
class HelpPage : public Screen {
public:
    static constexpr int COUNT = 5;

    static HelpPage* open(int page, std::function<void()> onNext);  // pages count from 1

private:
    void addClip(int page);
    void addDots(int page);
};

}  // namespace fennoway
