/*
 * Plays animations on a small lamp figure and checks bones, events, slots and the drawn picture.
 * The fixture writes the skeleton, its atlas and a painted image as files, then creates the node
 * from them. Tests that check time move the node by hand through after(), which returns the events
 * of just that step. Where the node is drawn it is added to the scene and compared with a stored
 * picture.
 */
#include "engine/files/Files.h"
#include "engine/files/Image.h"
#include "engine/skeleton/SkeletonNode.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

using Names = std::vector<std::string>;

// A lamp: a foot with an arm, which carries a bulb that is on or off.
const char* lamp = R"({
    "bones": [{"name": "foot"}, {"name": "arm", "parent": "foot", "y": 10}, {"name": "head", "parent": "arm", "y": 60}],
    "slots": [
        {"name": "arm", "bone": "arm", "color": "8090a0ff", "picture": "bar", "pictures": {"bar": {"frame": "bar", "y": 30}}},
        {"name": "foot", "bone": "foot", "color": "455967ff", "picture": "bar", "pictures": {"bar": {"frame": "bar", "rotation": 90}}},
        {"name": "bulb", "bone": "head", "picture": "off", "pictures": {"off": {"frame": "ring"}, "on": {"frame": "dot"}}}],
    "animations": {
        "nod": {"bones": {"arm": {"rotation": [[0, 0], [1, 90], [2, 0]]}}, "events": [[0, "begins"], [1, "low", "text", 2.5]]},
        "shine": {"slots": {"bulb": {"picture": [[0.5, "on"]], "color": [[0, "ffffffff"], [1, "ffcc00ff"]]}},
                  "events": [[0, "shines"]]}}})";

struct SkeletonTest : Stage {
    SkeletonTest() {
        // The files must be there before the node is created from them below.
        auto& files = Files::get();
        files.writeText("lamp.json", lamp);
        files.writeText("lamp.atlas", R"(<?xml version="1.0"?><plist version="1.0"><dict><key>frames</key><dict>
            <key>bar</key><dict><key>x</key><integer>0</integer><key>y</key><integer>0</integer>
                <key>width</key><integer>16</integer><key>height</key><integer>120</integer></dict>
            <key>dot</key><dict><key>x</key><integer>20</integer><key>y</key><integer>0</integer>
                <key>width</key><integer>40</integer><key>height</key><integer>40</integer></dict>
            <key>ring</key><dict><key>x</key><integer>20</integer><key>y</key><integer>50</integer>
                <key>width</key><integer>40</integer><key>height</key><integer>40</integer></dict></dict></dict></plist>)");
        // The atlas counts y from the top, paint from the bottom. The dot's frame has its middle
        // 20 below the top, so it is painted at 128 - 20 = 108, and the ring at 128 - 70 = 58. The
        // bar fills the upper 120 rows, hence y > 8.
        files.writeBytes("lamp.png", encodePng(paint(64, 128, [](Vec2 at) {
                             const ColorRgbaF white(1, 1, 1, 1);
                             if (at.x < 16) return at.y > 8 ? white : ColorRgbaF();
                             const float dot = at.distance({40, 108}), ring = at.distance({40, 58});
                             return dot < 19 || (ring < 19 && ring > 14) ? white : ColorRgbaF();
                         })));
        node = SkeletonNode::create("lamp.json", "lamp.atlas");
        node->onEvent = [this](const SkeletonNode::Event& event) { heard.push_back(event.name); };
    }

    Names after(float dt) {
        // Drops events of earlier steps, so the result holds only what this update sets off.
        heard.clear();
        node->update(dt);
        return heard;
    }
    float angle() const { return node->findBone("arm")->rotation; }

    // Keeps the figure alive in tests that never add it to a scene.
    RefPtr<SkeletonNode> node;
    Names heard;
};

}  // namespace

TEST_F(SkeletonTest, AnAnimationTurnsTheBonesAndTellsOfItsEvents) {
    EXPECT_EQ(node->getPlaying(), nullptr);
    node->setAnimation("nod", true);
    // The event at time 0 comes with the first update, even one without any time, and is not
    // repeated by the next.
    EXPECT_THAT(after(0), ElementsAre("begins"));
    EXPECT_THAT(after(0), ElementsAre());
    EXPECT_THAT(after(0.5f), ElementsAre());
    EXPECT_NEAR(angle(), 45, 0.01f);
    const Vec2 head = node->findBone("head")->position;
    // The arm sits at height 10 and carries the head 60 further on, turned by 45 degrees, which is
    // 0.785398 in radians.
    EXPECT_LT(head.distance(Vec2(0, 10) + Vec2(0, 60).rotated(0.785398f)), 0.01f);
    // The step from 0.5 to 3.5 passes 1, the new round at 2, and 3, which is second 1 of that
    // round. The time itself isn't wrapped, while the pose is taken from 3.5 - 2 = 1.5.
    EXPECT_THAT(after(3), ElementsAre("low", "begins", "low"));
    EXPECT_EQ(node->getPlaying()->time, 3.5f);
    EXPECT_NEAR(angle(), 45, 0.01f);
    after(-1);
    EXPECT_NEAR(angle(), 45, 0.01f) << "2.5 s is the middle of the way down";
    // Time may also run backwards. At 2.25 the round is 0.25 old, and a quarter of 90 degrees is
    // 22.5.
    after(-0.25f);
    EXPECT_NEAR(angle(), 22.5f, 0.01f);

    node->findBone("arm")->scale = {1, 0.5f};
    node->setFlippedX(true);
    // Half the scale halves the arm from 60 to 30. Flipping only mirrors x, so the length stays
    // the same and the sign changes. Both show without another update.
    EXPECT_NEAR(node->findBone("head")->position.length(), (Vec2(0, 10) + Vec2(0, 30).rotated(0.392699f)).length(),
                0.01f);
    EXPECT_GT(node->findBone("head")->position.x, 0);
}

TEST_F(SkeletonTest, AnimationsWaitForOneAnother) {
    node->setAnimation("nod", true);
    node->queueAnimation("shine", false);
    node->queueAnimation("nod", false, 1);
    // An unknown name must leave the running animation and the queue as they are.
    node->setAnimation("dance", true);  // it can't
    after(1.9f);
    EXPECT_EQ(node->getPlaying()->name, "nod");
    EXPECT_THAT(after(0.2f), ElementsAre("shines")) << "after a whole round";
    // The looped animation gives way at the end of its round, at 2. The step to 2.1 leaves 0.1 for
    // the next one.
    EXPECT_NEAR(node->getPlaying()->time, 0.1f, 0.001f);
    EXPECT_EQ(node->findSlot("bulb")->picture, "off");
    after(0.5f);
    EXPECT_EQ(node->findSlot("bulb")->picture, "on");
    // This brings the time to 1.9. The animation lasts 1 s and the next one waits another second,
    // so the change comes at 2.
    after(1.3f);
    EXPECT_EQ(node->getPlaying()->name, "shine") << "its last picture stays for the second of delay";
    after(0.2f);
    EXPECT_EQ(node->getPlaying()->name, "nod");
    after(10);
    EXPECT_EQ(angle(), 0);
}

TEST_F(SkeletonTest, OneAnimationTurnsIntoTheOther) {
    node->setMix("nod", "shine", 0.5f);
    node->setAnimation("nod", false);
    after(1);
    node->setAnimation("shine", false);
    after(0);
    EXPECT_NEAR(angle(), 90, 0.01f);
    // The old animation runs on to 1.25 while it fades, where its angle is 67.5. The new one
    // doesn't move the arm, so halfway through the mix half of that is left.
    after(0.25f);
    EXPECT_NEAR(angle(), 67.5f / 2, 0.01f) << "half of what nodding has come to meanwhile";
    after(0.25f);
    EXPECT_EQ(angle(), 0);
}

TEST_F(SkeletonTest, ShowsItsPicturesOnTheirBones) {
    Node* plain = node;
    plain->setPosition(80, 200);
    scene->addChild(plain);
    // The foot is a bar of 60 by 8 units lying across the origin, from (-30, -4). The ring, 20
    // high around the head at 70, reaches up to 80, so the whole is 80 + 4 = 84 high.
    EXPECT_LT(node->getPoseBounds().origin.distance({-30, -4}), 0.01f);
    EXPECT_LT(Vec2(node->getPoseBounds().size).distance({60, 84}), 0.01f);

    auto* bent = SkeletonNode::create("lamp.json", "lamp.atlas", 1.5f);
    bent->setPosition(220, 200);
    bent->setOpacity(150);
    scene->addChild(bent);
    bent->findSlot("foot")->color = {0.9f, 0.3f, 0.3f, 1};
    bent->setAnimation("nod", false);
    bent->update(0.5f);
    bent->setAnimation("shine", false);
    bent->setMix("nod", "shine", 0);
    bent->update(1);
    node->setAnimation("nod", false);
    // Half a second in, the left lamp has its arm at 45 degrees; nothing else is turned.
    node->update(0.5f);
    expectPicture(run.picture(), "lamps");
}

TEST_F(SkeletonTest, FilesThatCannotBeReadGiveAnEmptyFigure) {
    run.allowError("none.json");
    run.allowError("lamp.png");
    run.allowError("deep.json");
    // A parser that calls itself for each bracket would run out of stack on a million of them.
    Files::get().writeText("deep.json", std::string(1'000'000, '['));
    for (const char* file : {"none.json", "lamp.png", "deep.json"}) {
        auto* empty = SkeletonNode::create(file, "lamp.atlas");
        // The empty figure must also bear being played and drawn, as a caller may not notice that
        // loading failed.
        empty->setAnimation("nod", true);
        scene->addChild(empty);
        run.picture();
        EXPECT_EQ(empty->findSlot("bulb"), nullptr);
    }
}
