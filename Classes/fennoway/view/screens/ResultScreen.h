#pragma once

#include "engine/scene/Label.h"
#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// The end of a game: score and combo beside their bests, thrown buttons, and "Play Again".
class ResultScreen : public Screen {
public:
    struct Result {
        std::string title;
        int score = 0;
        int bestScore = 0;
        int combo = 0;
        int bestCombo = 0;
        bool isRecord = false;
    };

    static ResultScreen* open(const Result& result, std::function<void()> onPlayAgain);
    void offerChest(std::function<void()> onOpened);

private:
    void addFigures(const Result& result);
    static void countUp(engine::Label* label, int score);
    void addPlayAgain(std::function<void()> onPlayAgain);
};

void showEmojiEffect();  // two seconds of sewing buttons, thrown up over everything

}  // namespace fennoway
