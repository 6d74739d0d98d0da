#pragma once

#include "common/joinable/BlockStyle.h"
#include "common/joinable/GridJoinable.h"

namespace engine {
class Node;
}

namespace common {

// A block's body and joints as frames of the game's sheet of blocks. Each lies at the origin of its parent, and
// takes that one's colour.
engine::Node* addBlockBody(engine::Node* parent, const BlockStyle& style);

// For GridJoinable::setCreationFunction. They don't hold the parent.
GridJoinable::SideFunction getCreateSideJointFunction(engine::Node* parent, const BlockStyle& style);
GridJoinable::CornerFunction getCreateCornerJointFunction(engine::Node* parent, const BlockStyle& style);

}  // namespace common
