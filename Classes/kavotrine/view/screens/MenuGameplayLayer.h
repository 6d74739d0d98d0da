#pragma once

#include "wires/view/screens/MenuLayer.h"

namespace kavotrine {

// The title and the play button.
class MenuGameplayLayer : public wires::MenuLayer {
public:
    static MenuGameplayLayer* create(std::function<void()> onPlay);

    engine::Node* createMenuPage(const engine::Size& size);
};

}  // namespace kavotrine
