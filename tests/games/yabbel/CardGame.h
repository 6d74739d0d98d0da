/*
 * Tests share the fixture here, which starts the game, brings it to a wanted level and lets a
 * pilot play matches in it. Model, view and controller are looked up through Mvc on each call and
 * not kept. Boards are compared as rows of letters, so two deals are equal when their shapes lie
 * alike, whatever objects hold them.
 */
#pragma once

#include "engine/files/KeyValueStore.h"
#include "pilots/yabbel/CardPilot.h"
#include "tests/Game.h"
#include "tests/shapes/Rows.h"
#include "yabbel/Mvc.h"
#include "yabbel/controller/Controller.h"

// Shapes get their letters in reading order.
inline Rows rowsOf(const yabbel::Model* model) {
    // With the empty cell entered first the size is 1, so the first shape gets 'a' + 1 - 1 = 'a'
    // and the next 'b'. For a known shape try_emplace ignores the new letter.
    std::map<const shapes::model::Shape*, char> letters{{nullptr, '.'}};
    Rows rows;
    for (int y = model->getGrid()->height - 1; y >= 0; --y) {
        rows.emplace_back();
        for (int x = 0; x < model->getGrid()->width; ++x) {
            rows.back() += letters.try_emplace(model->getShapeAt({x, y}), 'a' + letters.size() - 1).first->second;
        }
    }
    return rows;
}

struct CardGame : GameTest {
    CardGame() : GameTest("yabbel") {}

    static yabbel::Model* model() { return yabbel::Mvc::model(); }
    static yabbel::GridLayer* layer() { return yabbel::Mvc::gridLayer(); }
    static yabbel::Controller* controller() { return yabbel::Mvc::controller(); }
    static const shapes::Career& career() { return controller()->getCareer(); }
    static const shapes::DraggableShapeNode* target() { return layer()->getDragInput()->getTargetShapes().front(); }

    // As a player who has won all levels before this index.
    void startAt(int index) {
        ASSERT_TRUE(start());
        // Stored before the pilot goes on to the board, as the level is picked by this index.
        engine::KeyValueStore::get().setInt("levelIndexPersistenceKey", index);
        ASSERT_TRUE(pilot.untilItsTurn());
    }
    void startEndless() {
        startAt(20);
        controller()->destroyLevel();
        controller()->createEndlessTimeLevel();
    }
    void match(int count) {
        // Nothing is awaited after the last match, so callers see the very moment it was made.
        for (int i = 0; i < count; ++i) ASSERT_TRUE(pilot.untilItsTurn() && pilot.makeMatch());
    }
    // The cast is unchecked: the name must belong to a ChipBar that is there.
    float fillOf(const std::string& bar) const { return static_cast<yabbel::ChipBar*>(find(bar))->getFill(); }

    // And waits until what it opens has arrived.
    void press(const std::string& name) {
        ASSERT_TRUE(tap(name)) << name;
        seconds(2.2f);
    }

    // The board is full, each cell shows one block in its place, and each shape is one body in model and view alike.
    static void expectASoundBoard() {
        const auto [width, height] = layer()->getGridSize();
        EXPECT_EQ(std::ssize(shapes::view::pointsOf(layer()->getShapes())), width * height);
        EXPECT_EQ(std::ssize(layer()->getGridContainer()->getChildren()), width * height);
        for (const auto& shape : layer()->getShapes()) {
            shapes::Points connected;
            // The model gathers the shape from one cell, and the result must have the form the
            // view holds.
            model()->getPointsOfSameShapeForCell(shape->points.front(), connected);
            EXPECT_EQ(shapes::patternOf(connected), shapes::patternOf(shape->points));
            for (const auto& [x, y] : shape->points) {
                EXPECT_EQ(model()->getShapeAt({x, y}), shape->modelShape);
                EXPECT_EQ(layer()->getShapeAt({x, y}), shape);
                const auto* block = layer()->getBlockAt({x, y});
                // Cells are 32 wide and blocks sit at their centres: cell (2, 1) is at (80, 48).
                EXPECT_LT(block->getPosition().distance(engine::Vec2(32 * x + 16, 32 * y + 16)), 0.01f);
                EXPECT_EQ(block->getJointFlag(1, 0), layer()->getShapeAt({x + 1, y}) == shape);
                EXPECT_EQ(block->getJointFlag(0, 1), layer()->getShapeAt({x, y + 1}) == shape);
            }
        }
    }

    yabbel::CardPilot pilot{*this};
};
