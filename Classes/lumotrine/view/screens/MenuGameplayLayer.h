#pragma once

#include "wires/view/screens/MenuLayer.h"

namespace lumotrine {

// Three pages: the title with the play button, the balls, and who made the game.
class MenuGameplayLayer : public wires::MenuLayer {
public:
    static MenuGameplayLayer* create(std::function<void()> onPlay);
    static MenuGameplayLayer* createWithOptions(std::function<void()> onPlay);  // worlds and settings follow

    engine::Node* createMenuPage(const engine::Size& size);
    static engine::Node* createBallSelectPage(const engine::Size& size);
    static engine::Node* createCreditsPage(const engine::Size& size);

private:
    std::vector<PageBuilder> getUsualPages();
};

}  // namespace lumotrine
