/*
 * Ties something shown on the road to its level, and takes both off together.
 */
#include "sklenta/model/levels/GridObject.h"

#include "sklenta/model/levels/Level.h"

namespace sklenta::model {

GridObject* GridObject::create(Level* level, Settings settings) {
    auto* object = engine::autoreleased(new GridObject);
    object->level_ = level;
    object->settings_ = std::move(settings);
    return object;
}

void GridObject::remove() {
    // The level may hold the last reference, and settings_ is still needed afterwards.
    const engine::RefPtr<GridObject> alive(this);
    level_->removeGridObject(this);
    settings_.remover();
}

}  // namespace sklenta::model
