#pragma once

#include "muvex/utils/render/nodehelper.h"

namespace muvex {

class DrawNode;

// Draws shapes in a fill colour and a border colour, which stay until they are changed:
//
//     primitivehelper::newprimitive()->fillcolor({1, 1, 1, 0.5f})->drawfillcircle(20, 32)->add(board);
//
// Shapes are placed in the node's own space.
class primitivehelper : public nodehelper {
public:
    constexpr primitivehelper() = default;

    static primitivehelper instance;

    static primitivehelper* helper() { return &instance; }
    static primitivehelper* set(DrawNode* node);
    static primitivehelper* newprimitive();
    static primitivehelper* fillcolor(const engine::ColorRgbaF& color);
    static primitivehelper* fillcolor(const colorhelper* color);
    static primitivehelper* bordercolor(const engine::ColorRgbaF& color);

    primitivehelper* drawline(const engine::Vec2& from, const engine::Vec2& to, float width);
    primitivehelper* drawfillsquare(const engine::Rect& rect);
    primitivehelper* drawbordersquare(const engine::Rect& rect, float width);
    primitivehelper* drawfillcircle(float radius, int segments);
    primitivehelper* drawfillcircle(const engine::Vec2& center, float radius, int segments);
    primitivehelper* drawfillpoints(const std::vector<engine::Vec2>& points);
    // A full dot in the border colour: width and segments do nothing, and screens are drawn to suit that.
    primitivehelper* drawbordercircle(float radius, float width, int segments);
    primitivehelper* clear();

    engine::Node* getNode() override;
    void clearNode() override { drawNode_ = nullptr; }

private:
    DrawNode* drawNode_ = nullptr;
    engine::ColorRgbaF fill_{0, 0, 0, 0};
    engine::ColorRgbaF border_{0, 0, 0, 0};
};

}  // namespace muvex
