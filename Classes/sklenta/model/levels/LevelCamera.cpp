/*
 * Gives a camera its own clone of the level's cursor, so that moving one leaves the other alone,
 * and a grid window.
 */
#include "sklenta/model/levels/LevelCamera.h"

#include "sklenta/model/levels/Level.h"

namespace sklenta::model {

LevelCamera::LevelCamera(Level* level, const engine::Size& size)
    : level_(level),
      cursor_(level->getCursor()->createClone()),
      window_(engine::RefPtr<muvex::grid::movable::Grid>::adopt(new muvex::grid::movable::Grid)) {
    window_->init(level, World::CELL_SIZE, size);
}

LevelCamera::~LevelCamera() = default;

}  // namespace sklenta::model
