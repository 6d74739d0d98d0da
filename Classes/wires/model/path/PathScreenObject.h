/*
 * Supplies a bodiless picture that a path point can own and drop.
 */
#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/path/PathPointObject.h"
#include "muvex/utils/ContentLoader.h"

namespace wires {

// A decoration beside the path.
class PathScreenObject : public muvex::ScreenObject, public muvex::PathPointAware {
public:
    static PathScreenObject* create() {
        auto* decoration = engine::autoreleased(new PathScreenObject);
        muvex::ContentLoader::init(decoration, "postDecoration1.png");
        return decoration;
    }

    // With no body to free, leaving the view is enough when the path lets go of it.
    void removeFromPath() override { removeFromView(); }
};

}  // namespace wires
