#pragma once

#include <functional>

namespace engine {
class Node;
class TouchListener;
}  // namespace engine

// For "tap anywhere": a finger has come down, and nothing in front of the node has taken it. They end with the node.
namespace common {

engine::TouchListener* hearTouches(engine::Node* node, std::function<void()> onTouch);  // what is behind hears them too
void takeTouches(engine::Node* node, std::function<void()> onTouch);                    // and here it doesn't
void onFirstTouch(engine::Node* node, std::function<void()> onTouch);                   // takes all, and calls once

// For a cover over play: any touch clears it away, or the back key, and once.
void clearsAway(engine::Node* cover, std::function<void()> clear);

}  // namespace common
