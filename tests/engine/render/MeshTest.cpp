/*
 * Feeds mesh texts to the parser, one sound and the rest broken in one line each. A broken or
 * missing mesh must give a cube, whose six sides make 12 triangles, and one error line.
 */
#include "engine/render/Mesh.h"

#include "engine/base/LogOnce.h"
#include "tests/ErrorLines.h"

#include <gmock/gmock.h>

using namespace engine;

TEST(MeshTest, ABrokenFileCostsOneLineThatNamesThePlaceAndGivesACube) {
    const std::string corners = "corner 0 0 0 # a remark\r\ncorner 1 0 0 1 0.5\ncorner 0 1 0\n";
    ErrorLines errors;
    const Mesh sound = Mesh::parse(corners + "color FF8001\nface 0 1 2", "car.mesh");
    ASSERT_EQ(sound.triangles.size(), 1u);
    EXPECT_EQ(sound.triangles[0].color, ColorRgb(255, 128, 1));
    EXPECT_EQ(sound.triangles[0].corners[1].inTexture, Vec2(1, 0.5f));

    for (const char* line : {"face 0 1 3", "face 0 1 -1", "face 0 1", "corner 1 2", "corner 1 2 nan", "corner 1 2 1e39",
                             "corner 1 2 3x", "color red", "shade 2", "texture", "wheel 4"}) {
        EXPECT_EQ(Mesh::parse(corners + line + "\nface 0 1 2", "car.mesh").triangles.size(), 12u) << line;
        ASSERT_EQ(errors.fresh(), 1u) << line;
        // Otherwise the next round's error could count as already logged.
        engine::forgetLoggedErrors();
        EXPECT_THAT(errors.all().back(), testing::HasSubstr("car.mesh, line 4"));
    }
    EXPECT_EQ(Mesh::parse(corners, "cut.mesh").triangles.size(), 12u);
    EXPECT_EQ(Mesh::get("missing.mesh")->triangles.size(), 12u);
    EXPECT_EQ(errors.fresh(), 2u);
}
