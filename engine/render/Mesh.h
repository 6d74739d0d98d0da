#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec3.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// The shape of a solid thing. A ".mesh" file is plain text, one statement a line; "#" begins a remark:
//
//     texture 3d/coin.png   # optional
//     shade 0.4             # how much darker a face is that turns from the light, 0 to 1; without it, not at all
//     corner -8 -8 0        # x y z in units: z is up from the ground, towards who looks at a flat scene
//     corner 8 -8 0 1 1     # ... and the place in the texture, 0 to 1 from its top left
//     corner 0 8 12
//     color FF8800          # of the faces that follow; white at first
//     face 0 1 2            # three or more earlier corners, counted from 0, round a convex face in either direction
struct Mesh {
    struct Corner {
        Vec3 position;
        Vec2 inTexture;
    };
    struct Triangle {
        std::array<Corner, 3> corners;
        ColorRgb color;
    };

    std::vector<Triangle> triangles;
    std::string texture;
    float shade = 0;

    // Each file is read once. One that is missing or broken is logged and gives a grey cube.
    static std::shared_ptr<const Mesh> get(const std::string& file);
    static Mesh parse(const std::string& text, const std::string& name);
};

}  // namespace engine
