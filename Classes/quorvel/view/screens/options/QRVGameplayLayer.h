#pragma once

#include "engine/scene/Layer.h"

namespace engine {
class RenderTexture;
}

namespace muvex {
class SpriteBlur;
}

namespace quorvel {

// A screen of options over the game. It can show the game as it was, blurred and darkened, behind itself.
class QRVGameplayLayer : public engine::Layer {
public:
    QRVGameplayLayer();
    ~QRVGameplayLayer() override;

    virtual bool onBackButton() { return isTouchEnabled(); }  // false once the layer is leaving
    // Runs the action and brings the scene back to its place; then the layer is gone.
    void fadeOutAndCall(engine::FiniteAction* action);

    void blurBackground();  // in the three steps below, some frames apart
    void step1();           // takes a picture of the game
    void step2();           // blurs it
    void step3();           // shows it

private:
    engine::RefPtr<engine::RenderTexture> picture_;
    engine::RefPtr<engine::RenderTexture> blurredPicture_;
    engine::RefPtr<muvex::SpriteBlur> blurSprite_;
};

}  // namespace quorvel
