/*
 * Moves a walker 50 further round a rectangle of 70% of the screen at each call, and derives a
 * place and a direction from it.
 */
#include "vashtel/model/monsters/SpawnManager.h"

#include "muvex/utils/VisibleRect.h"

namespace vashtel {

SpawnManager* SpawnManager::create() {
    auto* manager = engine::autoreleased(new SpawnManager);
    const engine::Size screen = muvex::VisibleRect::getVisibleRect().size;
    manager->margin_ = screen * 0.15f;
    manager->walker_ = engine::autoreleased(new muvex::RectShapeTranversal(screen * 0.7f, {0.5f, 0.5f}, false));
    return manager;
}

void SpawnManager::generateSpawnOrientation(engine::Vec2& position, engine::Vec2& direction) {
    walker_->advance(50);
    direction = walker_->getCurrentDirectionNormal();
    // The rectangle's sides lie 35% of the screen from its centre; the 15% margin, at right angles
    // to the direction, makes that 50%.
    position =
        muvex::VisibleRect::center() + walker_->getPosition() + direction.perpendicular() * engine::Vec2(margin_);
}

}  // namespace vashtel
