#pragma once

#include "muvex/model/path/Path.h"
#include "muvex/view/GameplayCamera.h"

namespace wires {

class KVTGameplayView;

// Keeps the present point of a path in the middle of the screen, and the way ahead pointing down.
class KVTGameplayCamera : public muvex::GameplayCamera {
public:
    explicit KVTGameplayCamera(KVTGameplayView* view) : view_(view) {}

    void setPath(muvex::Path* path);  // jumps there
    void setPositionOffset(const engine::Vec2& offset) { offset_ = offset; }
    void update(float dt) override;  // goes a fifth of the way

private:
    engine::Vec2 wantedPosition() const;
    float wantedRotation() const;

    KVTGameplayView* view_;
    engine::RefPtr<muvex::Path> path_;
    engine::Vec2 offset_;
};

}  // namespace wires
