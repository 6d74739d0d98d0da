/*
 * Takes pieces from a pool, gives each a new body and a random push from the sprite's position,
 * and draws a disc of the wanted colour on it. Since pieces are used again, the old drawing is
 * removed before the new one is added.
 */
#include "vashtel/view/effects/ExplodeToPiecesEffect.h"

#include "engine/physics/Vectors.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/walls/VSHCollisionWorld.h"
#include "vashtel/view/Dress.h"

#include <algorithm>

namespace vashtel {

namespace {

void fling(muvex::CollisionEntity* piece) {
    running::physics()->createRoundBody().damping(1 + chance()).build(piece);
    b2Body* body = piece->getBody();
    running::physics()->collideOnlyWithPlanetAndWall(body);
    const Vec2 direction = Vec2{2 * chance() - 1, 2 * chance() - 1}.normalized();
    // The direction has length 1, so chance alone sets the speed: 24 when chance() gives 0.5.
    const Vec2 velocity = direction * (16 + 16 * chance());
    body->SetLinearVelocity(engine::physics::toB2(velocity));
}

}  // namespace

void ExplodeToPiecesEffect::createEffect(engine::Sprite* sprite, muvex::ExpandingObjectCache<engine::Ref*>* pool,
                                         const engine::ColorRgb& color, float removeDelay, int maxPieces) {
    // The discs are an eighth of the sprite's width across: 80 wide gives a radius of 5, while 32
    // would give 2 and is raised to 3.
    const float radius = std::max(nodehelper::width(sprite) / 16, 3.0f);
    const int count = maxPieces > 0 ? std::min(maxPieces, 16) : 16;
    for (int i = 0; i < count; ++i) {
        auto* piece = dynamic_cast<muvex::CollisionEntity*>(pool->get());
        // An object of another type is passed over, so fewer pieces may appear.
        if (!piece) continue;
        piece->setContentSize({2 * radius, 2 * radius});
        piece->hook().pos(sprite->getPosition()).view().updatableAgain();
        fling(piece);

        // The theme may have changed since the piece was last used.
        piece->removeAllChildren();
        primitivehelper::newprimitive()
            ->fillcolor(engine::ColorRgbaF(color))
            ->drawfillcircle(radius, 16)
            ->add(piece)
            ->center(nullptr);
        if (removeDelay > 0)
            actionhelper::newaction()->sequence()->delay(removeDelay)->freebody()->removefromview()->end()->run(piece);
    }
}

}  // namespace vashtel
