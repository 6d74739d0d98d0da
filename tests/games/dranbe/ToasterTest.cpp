/*
 * Flings one sausage in the toaster level and checks that the lever's body sinks by about 20,
 * converted from the physics engine's metres.
 */
#include "SausageGame.h"

namespace dranbe {
namespace {

using Toaster = SausageGame;

TEST_F(Toaster, ASausageThatSlipsOffTheSpatulaPushesTheLeverDown) {
    begin();
    ASSERT_TRUE(flings.loadAfresh("levelToaster", 1));
    const b2Body* lever = level()->levelHelper.getObstacle("toasterHandle")->body;
    const float top = lever->GetPosition().y;
    EXPECT_FALSE(flings.play({200, 210}));
    EXPECT_NEAR(b2::fromMeters(top - lever->GetPosition().y), 20, 2);
}

}  // namespace
}  // namespace dranbe
