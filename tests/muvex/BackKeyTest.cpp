/*
 * Checks who gets the back key when screens lie on top of each other. Each test step adds a node
 * further in front, gives it a way to answer, and asks with isLeftOver whether a press and release
 * remained unused.
 */
#include "engine/app/InputQueue.h"
#include "engine/input/Event.h"
#include "muvex/controller/input/BackKey.h"
#include "tests/Stage.h"

using engine::Node;

namespace {

struct BackKeyTest : Stage {
    Node* add(int z) {
        Node* node = Node::create();
        scene->addChild(node, z);
        return node;
    }
    // Whether the window may have the key.
    bool isLeftOver() {
        const int back = static_cast<int>(engine::KeyCode::Escape);
        keys.key(back, true);
        keys.key(back, false);
        for (int frame = 0; frame < 2; ++frame) keys.deliver();
        return keys.takeUnusedBackKey();
    }

    engine::InputQueue keys;
};

}  // namespace

TEST_F(BackKeyTest, TheFrontmostScreenAnswersAndTheWindowGetsWhatNobodyWants) {
    int pauses = 0, closed = 0;
    EXPECT_TRUE(isLeftOver());
    // The return value tells whether the key was used. It is true for the first call alone, so the
    // second press is left over although the handler ran again.
    muvex::backkey::pauses(add(0), [&] { return ++pauses == 1; });
    EXPECT_FALSE(isLeftOver());
    EXPECT_EQ(pauses, 1);
    EXPECT_TRUE(isLeftOver()) << "nothing ran";

    Node* menu = add(1);
    muvex::backkey::ignores(menu);
    EXPECT_TRUE(isLeftOver());
    Node* box = add(2);
    muvex::backkey::closes(box, [&] { ++closed; });
    EXPECT_FALSE(isLeftOver());
    EXPECT_EQ(closed, 1);
    muvex::backkey::waits(add(3));
    EXPECT_FALSE(isLeftOver()) << "a wipe keeps it from everybody";
    // The handler at the bottom ran twice and the box closed once. The menu that ignores the key
    // therefore also kept it from the handler behind it.
    EXPECT_EQ(pauses + closed, 3);
}
