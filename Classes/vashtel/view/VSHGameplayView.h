#pragma once

#include "engine/scene/Layer.h"
#include "muvex/view/GameplayView.h"

namespace vashtel {

// The world in front of its sky: a gradient, a pattern of constellations and drifting dots, in the theme's colour.
class VSHGameplayView : public muvex::GameplayView {
public:
    ~VSHGameplayView() override;
    bool init() override;
    virtual void rotateGradient(float radians);

private:
    void addSky(engine::Node* layer);
    void blendToPalette();

    engine::GradientLayer* gradient_ = nullptr;  // these are below the view
    engine::Sprite* pattern_ = nullptr;
};

}  // namespace vashtel
