#pragma once

#include "engine/math/Rect.h"
#include "engine/scene/Node.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace wistomere {

// One picture of a scene's drawing. Lengths are fractions of the reference rectangle, which the drawing is laid over.
struct NodeIllustratorDefinition {
    engine::Vec2 position;  // of its lower left corner
    float heightFraction = 0;
    float angle = 0;  // radians, clockwise
    std::string imagePath;
    engine::Rect referenceRect;
    int stackingNumber = 0;               // higher ones lie on top
    bool ignored = false;                 // it only marks a place
    engine::RefPtr<engine::Node> sprite;  // or what stands in its place; null until it is needed

    engine::Node* getOrCreateSprite();
    void applyIllustratorParameters(engine::Node* node) const;  // puts the node where the picture is, as high as that
    engine::Vec2 getPosition() const;                           // on the stage
};

// A line of the drawing that something travels along.
struct PathIllustratorDefinition {
    std::vector<engine::Vec2> points;  // fractions of the reference rectangle
};

struct NodeFileDefinition {
    std::map<std::string, std::string> variables;
};

// All that a scene's files say about one name.
struct ObjectDefinition {
    std::optional<NodeIllustratorDefinition> layer;
    std::optional<PathIllustratorDefinition> path;
    NodeFileDefinition file;
};

}  // namespace wistomere
