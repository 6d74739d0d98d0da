/*
 * Gives the monster its picture and, on respawn, puts it at the current point of the running
 * model's path, so that model has to exist by then.
 */
#include "vashtel/model/monsters/Monster.h"

#include "muvex/model/path/Path.h"
#include "muvex/utils/ContentLoader.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"

namespace vashtel {

Monster* Monster::create() {
    auto* monster = engine::autoreleased(new Monster);
    muvex::ContentLoader::init(monster, "monsters/monster.png");
    return monster;
}

void Monster::respawn() { setPosition(running::model()->getPath()->getCurrentPoint()); }

}  // namespace vashtel
