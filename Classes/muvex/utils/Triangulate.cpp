/*
 * Fills a polygon by cutting off one corner after another until a single triangle has been cut
 * from the last three. Process keeps a list of indices into the outline, Snip judges each
 * candidate corner, and InsideTriangle tells whether another corner is in the way. The input is
 * not changed.
 */
#include "muvex/utils/Triangulate.h"

#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <numeric>

namespace muvex {

using engine::Vec2;

float Triangulate::Area(const Contour& contour) { return MathUtils::computeAreaOfPolygon(contour); }

bool Triangulate::InsideTriangle(float Ax, float Ay, float Bx, float By, float Cx, float Cy, float Px, float Py) {
    const Vec2 a(Ax, Ay), b(Bx, By), c(Cx, Cy), p(Px, Py);
    // Holds for a counter-clockwise triangle; a point on an edge counts as inside.
    return (c - b).cross(p - b) >= 0 && (a - c).cross(p - c) >= 0 && (b - a).cross(p - a) >= 0;
}

// Whether the corner v between u and w can be cut off: it points outwards, and no other corner lies in it.
bool Triangulate::Snip(const Contour& contour, int u, int v, int w, int n, const std::vector<int>& V) {
    constexpr float EPSILON = 1e-10f;
    auto corner = [&](int i) { return contour[static_cast<size_t>(V[static_cast<size_t>(i)])]; };
    const Vec2 a = corner(u), b = corner(v), c = corner(w);
    if ((b - a).cross(c - a) < EPSILON) return false;
    for (int p = 0; p < n; ++p) {
        if (p == u || p == v || p == w) continue;
        const Vec2 other = corner(p);
        if (InsideTriangle(a.x, a.y, b.x, b.y, c.x, c.y, other.x, other.y)) return false;
    }
    return true;
}

bool Triangulate::Process(const Contour& contour, Contour& result) {
    int remaining = static_cast<int>(contour.size());
    if (remaining < 3) return false;

    std::vector<int> corners(contour.size());
    std::iota(corners.begin(), corners.end(), 0);
    // Snip takes a left turn for an outward corner, so a clockwise outline is walked backwards.
    if (Area(contour) <= 0) std::reverse(corners.begin(), corners.end());

    int tries = 2 * remaining;  // two rounds without a cut: the outline is not simple
    for (int v = remaining - 1; remaining > 2;) {
        if (tries-- <= 0) return false;
        // With four corners the first try is u = 3, v = 0, w = 1; once 0 is cut, 1, 2 and 3
        // remain.
        const int u = v < remaining ? v : 0;
        v = u + 1 < remaining ? u + 1 : 0;
        const int w = v + 1 < remaining ? v + 1 : 0;
        if (!Snip(contour, u, v, w, remaining, corners)) continue;
        for (const int i : {u, v, w}) result.push_back(contour[static_cast<size_t>(corners[static_cast<size_t>(i)])]);
        corners.erase(corners.begin() + v);
        --remaining;
        // A cut can free corners that were refused before, so all get two new rounds.
        tries = 2 * remaining;
    }
    return true;
}

}  // namespace muvex
