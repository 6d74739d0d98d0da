#pragma once

namespace engine {
class Node;
}

namespace ovrandel::model {

// All that the model knows of the screen: where its sprites go and its touches come from. All places are this node's.
engine::Node* mainLayer();

}  // namespace ovrandel::model
