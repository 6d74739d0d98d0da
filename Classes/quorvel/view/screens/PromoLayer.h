#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

namespace menu {
class Character;
}

class SpeechLabel;

// A welcome by the game's character. A tap sends it off, and play begins.
class PromoLayer : public engine::Layer {
public:
    PromoLayer();
    ~PromoLayer() override;
    bool init() override;

private:
    void createCharacter();
    void addWelcome();
    void waitForTap(SpeechLabel* welcome);
    void leave();

    engine::RefPtr<menu::Character> character_;
};

}  // namespace quorvel
