#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "muvex/utils/ContentLoader.h"

namespace vashtel {

// One dot of an orbit.
class OrbitPoint : public muvex::ScreenObject {
public:
    static OrbitPoint* create() {
        auto* point = engine::autoreleased(new OrbitPoint);
        muvex::ContentLoader::init(point, "orbitDot.png");
        return point;
    }

    bool isActive() { return hasParent(); }

    int index = 0;  // its place on the circle
};

}  // namespace vashtel
