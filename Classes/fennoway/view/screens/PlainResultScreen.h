#pragma once

#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// A quieter end of a game: the score, and a button to go on.
class PlainResultScreen : public Screen {
public:
    static PlainResultScreen* open(int score, std::function<void()> onContinue);
};

}  // namespace fennoway
