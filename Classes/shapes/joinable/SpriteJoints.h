#pragma once

#include "shapes/joinable/BlockStyle.h"
#include "shapes/joinable/GridJoinable.h"

namespace engine {
class Node;
}

namespace shapes {

// A block's body and joints as frames of the sheet "spritesheet/block0". Each lies at the origin of its parent, and
// takes that one's colour.
engine::Node* addBlockBody(engine::Node* parent, const BlockStyle& style);

// For GridJoinable::setCreationFunction. They don't hold the parent.
GridJoinable::SideFunction getCreateSideJointFunction(engine::Node* parent, const BlockStyle& style);
GridJoinable::CornerFunction getCreateCornerJointFunction(engine::Node* parent, const BlockStyle& style);

}  // namespace shapes
