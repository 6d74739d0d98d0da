#pragma once

#include "yabbel/view/screens/Screen.h"

namespace yabbel {

// The end of an endless game: the table darkens, and the score stands beside the best. A touch leads on.
class GameOverScreen : public Screen {
public:
    struct Result {
        int score;
        int best;
        bool isNewBest;
    };
    static GameOverScreen* create(const Result& result, Action onContinue);

private:
    void showResult(const Result& result);
    void celebrate(engine::Node* best);
};

}  // namespace yabbel
