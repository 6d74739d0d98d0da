#pragma once

#include "engine/math/Vec2.h"

#include <vector>

namespace muvex {

// Cuts a polygon into triangles, so that it can be filled.
class Triangulate {
public:
    using Contour = std::vector<engine::Vec2>;

    // Appends three corners for each triangle, counter-clockwise. False when the outline crosses itself or has no area.
    static bool Process(const Contour& contour, Contour& result);

    static float Area(const Contour& contour);  // positive when counter-clockwise
    static bool InsideTriangle(float Ax, float Ay, float Bx, float By, float Cx, float Cy, float Px, float Py);

private:
    static bool Snip(const Contour& contour, int u, int v, int w, int n, const std::vector<int>& V);
};

}  // namespace muvex
