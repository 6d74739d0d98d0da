#pragma once

namespace engine {
class Node;
}

namespace common {

void shakeSideways(engine::Node* node);  // "no": three quick jolts, and it is where it was

}  // namespace common
