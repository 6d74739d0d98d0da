#pragma once

#include "muvex/model/collision/CollisionWorld.h"

namespace quorvel {

// Nothing on the board uses physics; a session has a world all the same.
class QRVCollisionWorld : public muvex::CollisionWorld {};

}  // namespace quorvel
