#pragma once

#include <string>

namespace engine {
class Node;
}

namespace common {

// "GAME OVER" in the upper half of a page, and below it "SCORE | BEST" as one centred row. The page has its size.
struct GameOverHeadings {
    struct Words {
        std::string title, score, best;
        int titleFontSize, rowFontSize;  // before they are scaled to the page
    };
    GameOverHeadings(engine::Node* page, const Words& words);

    engine::Node* title;
    engine::Node* score;
    engine::Node* best;
};

}  // namespace common
