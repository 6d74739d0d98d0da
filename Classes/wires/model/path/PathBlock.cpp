/*
 * Gives a wall piece its picture, its body and its side. The calls go in that order, as
 * PathSession::nextBlock makes them: the body follows the picture's size, and the side is written
 * into the body's collision data.
 */
#include "wires/model/path/PathBlock.h"

#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/utils/ContentLoader.h"
#include "wires/model/Bodies.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/player/PlayerBird.h"

namespace wires {

PathBlock* PathBlock::create() {
    auto* block = engine::autoreleased(new PathBlock);
    block->init();
    return block;
}

void PathBlock::setLevelType(LevelType type) {
    // levelType_ starts as None, so the first real type loads a picture.
    if (std::exchange(levelType_, type) == type) return;
    muvex::ContentLoader::reinit(this, running::settings().path.blocks.at(static_cast<int>(type)));
}

void PathBlock::createBody() {
    running::physicsWorld().createRectBody(this);
    // Left is only a start; setDirection puts in the right side afterwards.
    classifyBody(getBody(), LeftCollisionType, CollisionFilter, PlayerBird::CollisionFilter);
}

void PathBlock::setDirection(int collisionType) { muvex::CollisionEntityHolder::of(getBody())->type = collisionType; }

void PathBlock::removeFromPath() {
    removeFromView();
    freeBody();
}

}  // namespace wires
