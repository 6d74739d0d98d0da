#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathPoint.h"
#include "muvex/model/path/PathPointObject.h"

namespace wires {

class Wire;

// The word "record" on the middle of the wire that marks the player's best. It swings with the wire, and falls
// blinking when that parts.
class RecordLabel : public muvex::CollisionEntity, public muvex::PathPointAware {
public:
    static constexpr const char* NAME = "recordLabel";

    static void hang(Wire* wire, muvex::PathPoint* point);  // the view keeps it

    void removeFromPath() override;

private:
    void fall();

    muvex::PathPoint* point_ = nullptr;
};

}  // namespace wires
