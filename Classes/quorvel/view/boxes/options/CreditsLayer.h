#pragma once

#include "engine/scene/Layer.h"

#include <string>

namespace quorvel {

// Who made the game, with a friendly face that rises out of a disc.
class CreditsLayer : public engine::Layer {
public:
    using Layer::init;
    virtual bool init(const engine::Size& size);
    virtual void createAvatar();  // and greets
    virtual void hideAvatar();
    void onExit() override;

private:
    engine::Node* addButton();
    void addStatement(engine::Node* button);
    void addDisc(engine::Node* button);
    void greet(engine::Node* face);
};

}  // namespace quorvel
