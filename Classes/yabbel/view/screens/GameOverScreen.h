#pragma once

#include "yabbel/view/screens/Screen.h"

namespace yabbel {

// The end of an endless game: the table darkens, and the score stands beside the best. A touch leads on.
class GameOverScreen : public Screen {
public:
    static GameOverScreen* create(int score, int best, Action onContinue);

private:
    void showResult(int score, int best);
};

}  // namespace yabbel
