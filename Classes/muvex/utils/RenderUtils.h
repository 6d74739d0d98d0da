#pragma once

#include "engine/math/Rect.h"
#include "muvex/utils/collections/ArrayList.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Node;
class RenderTexture;
class Texture;
}  // namespace engine

namespace muvex {

// Boxes around points and nodes, lists of points moved and scaled in place, and nodes drawn into pictures.
class RenderUtils {
public:
    using Vec2 = engine::Vec2;
    using Points = std::vector<Vec2>;  // an ArrayList does as well

    // Pictures
    static engine::Texture* initTexture(const std::string& file);
    static engine::RenderTexture* createRenderTexture(int width, int height, const ArrayList<engine::Node*>& nodes);
    // The node in the middle, at its anchor.
    static engine::RenderTexture* createRenderTexture(int width, int height, const Vec2& anchor, engine::Node* node);
    static uint64_t getNextPOT(uint64_t n);
    static Vec2 transformToEngineCoord(const Vec2& pixels);

    // Points, in place
    static void offsetPoints(Points& points, const Vec2& offset);
    static void offsetNodes(const ArrayList<engine::Node*>& nodes, const Vec2& offset);
    static void scalePoints(Points& points, float factor);
    static void scalePoints(Points& points, float factor, const Vec2& center);
    static void stwPoints(Points& points, float width);  // scales to a width; points above one another stay
    static void offsetPointsToPivot(Points& points, const Vec2& anchor);  // a fraction of their box comes to (0, 0)
    static void floorPoints(Points& points);
    static void rotatePoints(Points& points, float angle, const Vec2& pivot);  // radians, counter-clockwise

    // Points to values
    static engine::Rect getRectFromPoints(const Points& points);  // no points: (10000, 10000, −10000, −10000)
    static Vec2 getCenter(const Points& points);
    static Vec2 minPoint(const Points& points);
    static Vec2 getClosestPoint(const Points& points, const Vec2& point);
    static Vec2 snapToGrid(const Vec2& point, float grid);
    static Vec2 scalePointBy(const Vec2& point, const Vec2& pivot, float factor);

    // Rectangles; a relative pivot is a fraction of the rectangle.
    static engine::Rect scaleRectBy(const engine::Rect& rect, const Vec2& pivot, float factor, bool relative);
    static void mergeBox(engine::Rect& box, const engine::Rect& other);
    static engine::Rect getBoundingBox(const std::vector<engine::Node*>& nodes);
    static void addMargin(engine::Rect& rect, const engine::Size& margin);  // shrinks it; a negative margin grows it

    // Whether colour and opacity, or opacity alone, reach all descendants.
    static void setEnableRecursiveCascading(engine::Node* node, bool enabled);
    static void setEnableRecursiveOpacityCascading(engine::Node* node, bool enabled);
};

}  // namespace muvex
