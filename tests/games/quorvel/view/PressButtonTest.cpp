/*
 * Holds and lets go of a button from the helper, and checks at each stage how far its face stands
 * above its base and how often its callback has run.
 */
#include "engine/scene/Node.h"
#include "muvex/utils/TimerUtils.h"
#include "quorvel/view/buttons/pressbuttonhelper.h"
#include "tests/Stage.h"

using quorvel::pressbuttonhelper;

struct PressButtonTest : Stage {};

TEST_F(PressButtonTest, TheFaceSinksOntoItsBaseWhileAFingerIsOnIt) {
    muvex::nodehelper::defaultscale9def("scale9Medium.png", 1 / 3.0f);
    muvex::timehelper::init();
    int clicks = 0;
    auto* face = pressbuttonhelper::newPressButton()
                     ->size({120, 40})
                     ->fgColor({100, 10, 200}, true)
                     ->extrusion(6)
                     ->callback([&] { ++clicks; })
                     ->registerTouch()
                     ->getNode();
    scene->addChild(face);
    face->setPosition(160, 200);
    const auto* base = face->getChildren().front();
    const auto faceAboveBase = [&] { return face->getContentSize().height / 2 - base->getPositionY(); };
    const float baseOnScreen = base->convertToWorldSpaceAR({}).y;
    // The base has the face's colour with 20 off each channel, stopping at 0: 100, 10, 200 becomes
    // 80, 0, 180.
    EXPECT_EQ(base->getColor(), engine::ColorRgb(80, 0, 180));
    EXPECT_FLOAT_EQ(faceAboveBase(), 6);

    run.press({160, 200});
    run.frame();
    EXPECT_FLOAT_EQ(faceAboveBase(), 2);
    // The base is a child of the face, so as the face sinks by 4 the base must rise by 4 inside
    // it, which takes the gap from 6 to 2.
    EXPECT_FLOAT_EQ(base->convertToWorldSpaceAR({}).y, baseOnScreen);
    run.release();
    run.frame();
    EXPECT_FLOAT_EQ(faceAboveBase(), 6);
    EXPECT_EQ(clicks, 1);
}
