#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathPointObject.h"
#include "wires/model/LevelType.h"

namespace wires {

// A piece of the wall on either side of the path, as large as its picture. The player turns round at it.
class PathBlock : public muvex::CollisionEntity, public muvex::PathPointAware {
public:
    static inline int LeftCollisionType = 0;
    static inline int RightCollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    static PathBlock* create();

    void setLevelType(LevelType type);
    void createBody();
    void setDirection(int collisionType);  // the left or the right one
    void removeFromPath() override;

private:
    LevelType levelType_ = LevelType::None;
};

}  // namespace wires
