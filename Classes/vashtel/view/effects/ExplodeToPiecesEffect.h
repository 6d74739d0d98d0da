#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"

namespace vashtel {

// Bursts something into discs that bounce about between planets and walls.
class ExplodeToPiecesEffect {
public:
    // The pool hands out muvex::CollisionEntity objects. The pieces go after `removeDelay` seconds, or stay with 0.
    // There are sixteen, or `maxPieces` when that is above 0 and fewer. Makes bodies: not inside a physics step.
    static void createEffect(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool,
                             const engine::ColorRgb& color, float removeDelay, int maxPieces);
};

}  // namespace vashtel
