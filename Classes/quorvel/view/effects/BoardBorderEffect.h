#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "muvex/utils/collections/Shapes.h"
#include "muvex/view/effects/Particle.h"

#include <array>

namespace quorvel {

// A flash that starts somewhere on the board and runs both ways along its border.
class BoardBorderEffect : public engine::Ref {
public:
    static BoardBorderEffect* create();

    virtual void init();  // the playing board must be there
    virtual void setColor(const engine::ColorRgbaF& color) { color_ = color; }
    virtual void start(const engine::Vec2& position);  // on the board, in units; two may run at once

private:
    std::array<engine::RefPtr<muvex::RectShapeTranversal>, 2> walks_;
    float remaining_ = 0;  // seconds
    engine::ColorRgbaF color_;
    engine::RefVector<muvex::Particle> particles_;
};

}  // namespace quorvel
