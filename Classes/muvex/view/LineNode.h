#pragma once

#include "engine/math/Vec2.h"
#include "engine/scene/Sprite.h"

namespace muvex {

// A straight line, two units wide, between two points of its parent.
class LineNode : public engine::Sprite {
public:
    bool init() override;
    void set(const engine::Vec2& from, const engine::Vec2& to);

    const engine::Vec2& getTo() const { return to_; }

private:
    engine::Vec2 from_;
    engine::Vec2 to_;
};

}  // namespace muvex
