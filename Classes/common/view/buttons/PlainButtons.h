#pragma once

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace common {

// Grey and round, 30 units wide, with a small icon. It jumps when it is clicked.
engine::Node* createPaleButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

// A node in the picture's place and of its size, with the picture inside: that one can move about, the other is
// pressed.
engine::Node* wrapPicture(engine::Node* picture, engine::Node* parent);

// For the button that is registered next: it springs to nine tenths of this scale under a finger, and back.
void shrinkWhilePressed(float scale);

}  // namespace common
