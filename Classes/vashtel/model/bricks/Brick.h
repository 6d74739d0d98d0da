#pragma once

#include "muvex/model/core/ScreenObject.h"

namespace vashtel {

enum class PlanetColor { Green, Blue, Pink, Yellow };

// One brick of a line. Bricks have neither look nor length yet.
class Brick : public muvex::ScreenObject {
public:
    static Brick* create() {
        auto* brick = new Brick;
        return engine::created(brick, brick->init());
    }

    void setPlanetColor(PlanetColor) {}
    void setLength(float) {}
    bool isActive() const { return true; }
};

}  // namespace vashtel
