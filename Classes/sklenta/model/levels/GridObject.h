#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/grid/ActiveGrid.h"

#include <functional>

namespace sklenta::model {

class Level;

// Something painted on the road, a text or the finish line, that is switched on while a car is near.
class GridObject : public engine::Ref, public muvex::grid::active::Object {
public:
    struct Settings {
        engine::Vec2 position;
        float radius = 0;
        std::function<void(bool)> onSwitch;
        std::function<void()> remover;
    };

    static GridObject* create(Level* level, Settings settings);

    void setActive(bool active) override { settings_.onSwitch(active); }
    void remove();  // from its level, and what it shows with it
    void addMemoryReference(engine::Ref* object) { kept_.pushBack(object); }  // alive as long as this

    const engine::Vec2& getPosition() const { return settings_.position; }
    float getRadius() const { return settings_.radius; }

private:
    Level* level_ = nullptr;
    Settings settings_;
    engine::RefVector<engine::Ref> kept_;
};

}  // namespace sklenta::model
