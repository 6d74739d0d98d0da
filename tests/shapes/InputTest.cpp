/*
 * Plays the two touch listeners with simulated fingers on a real board and checks what the player
 * would see and what the model holds afterwards. In a drag test, start lays the board and hooks up
 * the listener, offer adds a target, and play picks it up, carries it to a place on the board and
 * lets go. The listener's events are collected as letters in one string, so a test can check their
 * number and order at once. Times are waited out in simulated frames, because shapes fly back and
 * boards refill over several of them.
 */
#include "engine/input/InputDispatcher.h"
#include "muvex/model/events/EventDispatcher.h"
#include "shapes/input/DragTouchListener.h"
#include "shapes/input/MergeTouchListener.h"
#include "tests/shapes/Board.h"

namespace {

using engine::ColorRgb;
using engine::Vec2;
using shapes::DraggableShapeNode;
using shapes::DragTouchListener;

constexpr ColorRgb OWN = PlainBoard::COLOR, DARKER = shapes::lighter(OWN, -30);

struct DragTest : OnABoard {
    // The handlers hold a pointer to this fixture and are registered for the board, so they are
    // removed before the base class takes the board down.
    void TearDown() override {
        muvex::EventDispatcher::deleteListeners(board);
        OnABoard::TearDown();
    }

    void start(const Rows& rows, const DragTouchListener::Options& options) {
        lay(rows);
        // The listener is made after the board is laid and before the events are registered, since
        // their names are read from it. The helpers below use it too and need this call first.
        input = DragTouchListener::create(board, options);
        board->setListener(input);
        muvex::EventDispatcher::registerListener(input->EVENT_SHAPE_COMPLETED, board, [this](auto*) { told += 'c'; });
        muvex::EventDispatcher::registerListener(input->EVENT_NO_SHAPES, board, [this](auto*) { told += 'n'; });
    }
    DraggableShapeNode* offer(shapes::Points pattern) {
        return input->addDraggableShape(shapes::view::Shape::create(shapes::patternOf(pattern)), -1);
    }
    void pickUp(const DraggableShapeNode* target) {
        finger = target->shapeNode->getPosition();
        run.press(finger);
        run.frame();
    }
    void carryTo(const Vec2& middle) {
        // The dragged shape need not sit right under the finger. Moving the finger by what the
        // shape still lacks brings the shape's middle to the wanted place, whatever the offset is.
        // Something must have been picked up before.
        finger += middle - input->getDraggedShape()->shapeNode->getPosition();
        run.move(finger, 4);
    }
    void letGo() {
        run.release();
        run.frame();
    }
    void play(const DraggableShapeNode* target, const Vec2& middle) {
        pickUp(target);
        carryTo(middle);
        letGo();
    }
    void playFirstTarget() {
        const DraggableShapeNode* target = input->getTargetShapes().front();
        const shapes::Points cells = shapes::view::pointsOf(input->findPair(target));
        const muvex::IntPoint origin = shapes::getOrigin(cells), size = shapes::getSize(cells);
        // The middle lies half of size minus one from the origin: a pair two cells wide and one
        // high at (0, 0) gives (0.5, 0). Dividing by a float keeps that half.
        play(target, at(origin.x + (size.x - 1) / 2.0f, origin.y + (size.y - 1) / 2.0f));
    }

    DragTouchListener* input = nullptr;
    Vec2 finger;
    std::string told;  // c: completed, n: no shapes
};

TEST_F(DragTest, ShapesUnderATargetLightUpTurnWhiteAndGo) {
    start({"abc", "abc"}, {});
    pickUp(offer({{0, 0}, {1, 0}, {0, 1}, {1, 1}}));
    EXPECT_FLOAT_EQ(input->getDraggedShape()->shapeNode->getBoundingBox().size.width, 2 * board->getCellSize());

    carryTo(at(0.9f, 0.5f));  // more than a third of a cell off: the third column too
    EXPECT_EQ(colorAt(2, 0), DARKER);
    EXPECT_TRUE(isJoined(1, 0, 1, 0));

    // Only 0.3 of a cell off the exact fit at 0.5, the target covers just a and b. They are whole
    // and match it, so they turn white, and the joint to the third column is undone.
    carryTo(at(0.8f, 0.5f));
    EXPECT_EQ(colorAt(0, 0), ColorRgb::WHITE);
    EXPECT_EQ(colorAt(1, 1), ColorRgb::WHITE);
    EXPECT_EQ(colorAt(2, 0), OWN);
    EXPECT_FALSE(isJoined(1, 0, 1, 0));

    letGo();
    EXPECT_EQ(rowsOf(model), (Rows{"..a", "..a"}));
    EXPECT_EQ(told, "cn");
}

TEST_F(DragTest, AWrongDropFliesBackAndLeavesTheBoardAsItWas) {
    start({"aab", "cdb"}, {});
    const DraggableShapeNode* target = offer({{0, 0}, {1, 0}});
    // This covers d but only the lower half of b, so the drop is refused. The second drop, on c
    // and d, covers two whole shapes.
    play(target, at(1.5f, 0));
    EXPECT_FALSE(input->isAcceptingTouches());
    wait(0.3f);
    EXPECT_EQ(target->shapeNode->getPosition(), Vec2(160, 96));
    EXPECT_FLOAT_EQ(target->shapeNode->getBoundingBox().size.width, 45);
    EXPECT_EQ(colorAt(1, 0), OWN);
    EXPECT_FALSE(isJoined(1, 0, 1, 0));
    EXPECT_EQ(told, "");

    play(target, at(0.5f, 0));
    EXPECT_EQ(told, "cn");
}

TEST_F(DragTest, TheNearestTargetStaysWithItsFingerAlsoAfterTheScreensEdge) {
    start({"ab"}, {});
    offer({{0, 0}});
    const DraggableShapeNode* right = offer({{0, 0}, {1, 0}});
    run.press({300, 30});
    run.frame();
    ASSERT_EQ(input->getDraggedShape(), right);
    const Vec2 held = right->shapeNode->getPosition();

    // A second finger presses, moves and lifts near the left target while the first still holds
    // the right one. It must neither take over the drag nor end it.
    run.press({20, 30}, 1);
    run.move({40, 200}, 2, 1);
    run.release(1);
    // The shape stops at the screen's edge while the finger goes on. Back at its first place the
    // finger must find the shape where it was held, so the stop may not change the offset between
    // them.
    run.move({2, 30}, 5);
    EXPECT_NEAR(right->shapeNode->getBoundingBox().getMinX(), 0, 0.01f);
    run.move({300, 30}, 5);
    EXPECT_LT(right->shapeNode->getPosition().distance(held), 0.01f);
}

TEST_F(DragTest, TargetsAreDifferentPairsThatFollowFromTheSeed) {
    const auto patterns = [&](unsigned seed) {
        engine::RandomEngine random(seed);
        board->destroy();
        model->destroy();
        start({"aabbc", "deefc", "dggfh", "iijkk"}, {.addTargetShapesAutomatically = true,
                                                     .targetShapeCount = 4,
                                                     .requireGeneratedBlocksToShareBoard = true,
                                                     .random = &random});
        std::set<shapes::Points> forms;
        std::set<const void*> sources;
        for (const DraggableShapeNode* target : input->getTargetShapes()) {
            // These checks have to be EXPECT: the ASSERT macros return without a value and do not
            // compile in a lambda that returns one.
            EXPECT_TRUE(input->isValid(target));
            EXPECT_TRUE(forms.insert(target->shape->points).second);
            for (const auto& source : target->sourceShapes) EXPECT_TRUE(sources.insert(source.get()).second);
        }
        EXPECT_GE(forms.size(), 2u);
        return forms;
    };
    // The second run with a seed starts on the board the first one left behind, so anything that
    // outlives the two destroy calls would show as a difference.
    for (unsigned seed = 0; seed < 10; ++seed) EXPECT_EQ(patterns(seed), patterns(seed));
    EXPECT_NE(patterns(1), patterns(2));
}

TEST_F(DragTest, AfterARefillTargetsWithoutAPairAreReplacedUntilNoneCanBeMade) {
    start({"ab.cdd"}, {.generateNewBlocksAfterRemoval = true, .targetShapeCount = 3});
    offer({{0, 0}, {1, 0}});
    offer({{0, 0}, {0, 1}});
    playFirstTarget();
    // Turned on only after the first play, so that the two offered targets are the only ones until
    // then.
    input->setAddTargetShapesAutomatically(true);
    wait(0.5f);
    EXPECT_FALSE(input->isAcceptingTouches());
    wait(0.3f);
    // The upright target needs two rows and the board has one, so it cannot have a pair and goes.
    // The three cells of the new one are those of c and dd.
    ASSERT_EQ(input->getTargetShapes().size(), 1u);
    EXPECT_EQ(input->getTargetShapes().front()->shape->points.size(), 3u);

    playFirstTarget();
    wait(1);
    EXPECT_EQ(told, "ccn");
    EXPECT_EQ(board->refills, 2);
}

TEST_F(DragTest, SnappedTargetsWaitOnTheBoardUntilAllArePlaced) {
    start({"ab", "cd"}, {.allowSnappingShapeToBoard = true});
    const DraggableShapeNode *first = offer({{0, 0}, {1, 0}}), *second = offer({{0, 0}, {1, 0}});
    play(first, at(0.7f, 1));
    EXPECT_LT(first->shapeNode->getPosition().distance(at(0.5f, 1) + Vec2(1.5f, -1.5f)), 0.01f);

    play(second, at(0.5f, 1));  // taken
    wait(0.3f);
    EXPECT_EQ(model->getShapes().size(), 4u);
    play(second, at(0.5f, 0));
    EXPECT_TRUE(model->getShapes().empty());
    wait(1);
    EXPECT_EQ(told, "cc");
    EXPECT_TRUE(input->isAcceptingTouches());
}

TEST_F(DragTest, ALevelThatEndsAtAnyMomentLeavesNothingRunning) {
    // The first place fits the pair, the second lies above the one-row board and sends the target
    // flying back. The frame counts end the level right after the drop, soon after it and later
    // on.
    for (const Vec2& drop : {Vec2(0.5f, 0), Vec2(0.5f, 3)}) {
        for (int frames : {0, 5, 20}) {
            start({"ab"}, {.generateNewBlocksAfterRemoval = true});
            play(offer({{0, 0}, {1, 0}}), at(drop.x, drop.y));
            run.frames(frames);
            model->destroy();
            board->destroy();
            // What was told before the end of the level is legitimate, and start does not clear
            // it. Only what comes after this point counts.
            told.clear();
            board->refills = 0;
            wait(1);
            EXPECT_EQ(told, "");
            EXPECT_EQ(board->refills, 0);
            EXPECT_EQ(board->getChildrenCount(), 0u);
        }
    }
}

TEST_F(OnABoard, SweptShapesShowAsOneBodyUntilTheFingerLifts) {
    lay({"ab.", "ccd"});
    auto* input = shapes::MergeTouchListener::create(board);
    engine::InputDispatcher::get().add(input, board);
    run.press(at(0, 1));
    run.frame();
    // The empty cell and the second visit to a add nothing, so three shapes are selected. Touching
    // one cell of c is enough to darken its other cell too.
    for (const Vec2& cell : {Vec2(1, 1), Vec2(2, 1), Vec2(0, 1), Vec2(0, 0)}) run.move(at(cell.x, cell.y));
    EXPECT_EQ(input->getSelectedShapes().size(), 3u);
    EXPECT_TRUE(isJoined(1, 1, 0, -1) && isJoined(0, 1, 1, 0));
    EXPECT_EQ(colorAt(1, 0), DARKER);
    EXPECT_EQ(colorAt(2, 0), OWN);

    run.release();
    run.frame();
    EXPECT_FALSE(isJoined(1, 1, 0, -1) || isJoined(0, 1, 1, 0));
    EXPECT_TRUE(isJoined(0, 0, 1, 0));
    EXPECT_EQ(rowsOf(model), (Rows{"ab.", "ccd"}));
}

}  // namespace
