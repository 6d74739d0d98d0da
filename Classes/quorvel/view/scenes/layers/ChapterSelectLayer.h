#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// The home screen: the menu, the chapters and the credits, side by side.
class ChapterSelectLayer : public engine::Layer {
public:
    bool init() override;

    void scrollToMenu();
    void scrollToLatestChapter();
};

}  // namespace quorvel
