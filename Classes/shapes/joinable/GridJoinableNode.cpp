/*
 * Makes a block that differs from the default style at most in its frame size.
 */
#include "shapes/joinable/GridJoinableNode.h"

#include "shapes/joinable/SpriteBatchGridJoinableNode.h"

namespace shapes {

GridJoinableNode* GridJoinableNode::createWithSpriteSheet(bool smallImages) {
    return SpriteBatchGridJoinableNode::create({.smallImages = smallImages});
}

}  // namespace shapes
