#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// Two arrows where the falling set would bounce off a wall and turn round the corner.
class RotationHintFeedback : public engine::Ref {
public:
    ~RotationHintFeedback() override;
    bool init();
    void update();
    void hide();

    // Angles in degrees. Both always show, whatever `visible` says.
    void setRightRotationHintVisible(bool visible, const engine::Vec2& cell, float angle);
    void setLeftRotationHintVisible(bool visible, const engine::Vec2& cell, float angle);
    static float getRotationDegrees(BlockDirection direction);

private:
    bool rotating_ = false;
};

}  // namespace quorvel
