#pragma once

namespace quorvel {
class BlockShapeNode;
}

// What is drawn round the blocks of a shape, so that one sees where it ends and where it sticks.
namespace brunquet::view {

void drawEdge(quorvel::BlockShapeNode* shape);  // again when it has grown
void gildStickySides(quorvel::BlockShapeNode* shape);
void flashNewest(quorvel::BlockShapeNode* shape, std::size_t blocks);  // white, and red again

}  // namespace brunquet::view
