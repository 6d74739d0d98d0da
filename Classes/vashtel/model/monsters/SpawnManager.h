#pragma once

#include "engine/base/RefPtr.h"
#include "muvex/utils/collections/Shapes.h"

namespace vashtel {

// Places near the edge of the screen from which something can come in, one after the other all the way round.
class SpawnManager : public engine::Ref {
public:
    static SpawnManager* create();

    void generateSpawnOrientation(engine::Vec2& position, engine::Vec2& direction);

private:
    engine::Size margin_;
    engine::RefPtr<muvex::RectShapeTranversal> walker_;
};

}  // namespace vashtel
