/*
 * Creates autoreleased build data; prototypes do not hold it, so the builder must.
 */
#include "muvex/model/state/GameLevelPrototype.h"

namespace muvex {

GameLevelPrototypeData* GameLevelPrototypeData::create(int levelIndex) {
    return autoreleased(new GameLevelPrototypeData(levelIndex));
}

}  // namespace muvex
