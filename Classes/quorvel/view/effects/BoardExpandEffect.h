#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

namespace quorvel {

// A square that grows behind the board and fades.
class BoardExpandEffect : public engine::Ref {
public:
    static BoardExpandEffect* create();

    virtual void init() {}
    virtual void setColor(const engine::ColorRgb& color) { color_ = color; }
    virtual void start();

private:
    engine::ColorRgb color_;
};

}  // namespace quorvel
