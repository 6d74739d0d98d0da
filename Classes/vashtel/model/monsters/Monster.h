#pragma once

#include "muvex/model/entities/CollisionEntity.h"

namespace vashtel {

// A creature that turns up on the path.
class Monster : public muvex::CollisionEntity {
public:
    static Monster* create();

    void respawn();  // where the path has got to
};

}  // namespace vashtel
