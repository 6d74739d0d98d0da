#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/GameplayBootstrapObject.h"

namespace muvex {

class Camera : public engine::Ref {};

// Follows the play: game cameras move the view in update(), which runs every frame.
class GameplayCamera : public Camera, public GameplayBootstrapObject {
public:
    void bootstrap() override;
    virtual void update(float) {}
};

}  // namespace muvex
