#pragma once

namespace engine {
class Node;
}

namespace muvex {

// Scales and places single nodes, where a chain of the node builder would be too much.
class ResolutionUtil {
public:
    static void scaleToVisibleWidth(engine::Node* node);
    static void scaleToVisibleHeight(engine::Node* node);
    static void scaleNodeToWidth(engine::Node* node, float width);
    static void scaleNodeToHeight(engine::Node* node, float height);
    static void scaleNodeToMinHeightWidth(engine::Node* node, float width, float height);  // fits inside
    static void scaleNodeToMaxHeightWidth(engine::Node* node, float width, float height);  // covers
    static void centerToParent(engine::Node* node);
    static void convertPositionToNode(engine::Node* node, engine::Node* newParent);  // it stays where it is on screen
};

class AnimationUtil {
public:
    static void scaleToAndPopout(engine::Node* node, float scale);  // grows in, then breathes for ever
};

}  // namespace muvex
