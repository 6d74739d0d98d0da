#pragma once

#include <string>

namespace engine {
class Node;
}

namespace common {

// A glint that lights up somewhere on a node, turns, and goes out.
struct Sparkle {
    std::string picture = "sparkle.png";
    float minWidth = 10;  // on the screen
    float maxWidth = 25;

    // Both give the glint, which is named "sparkle".
    engine::Node* addTo(engine::Node* node, bool forever) const;              // once at once, or about every second
    engine::Node* addTo(engine::Node* node, bool forever, float wait) const;  // seconds before each time
};

}  // namespace common
