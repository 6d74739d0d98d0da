#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace muvex {

class CollisionWorld;

// Shows the physics world over the game while the configuration switch "b2DebugDraw" is on. The
// world needs a PhysicsDebugDraw installed.
class Box2dDebugScreenObject : public ScreenObject {
public:
    explicit Box2dDebugScreenObject(CollisionWorld* world);  // turns the switch off

    void draw(engine::Renderer* renderer, const engine::Mat4& transform, uint32_t flags) override;
    virtual void onDraw(const engine::Mat4& transform, uint32_t flags);

private:
    CollisionWorld* world_;
};

}  // namespace muvex
