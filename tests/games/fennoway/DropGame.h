/*
 * Gives the tests a running game and a board they can lay out themselves. startAGame goes through
 * the start screen and newGame sets up a round of 180 seconds directly at the controller; lay then
 * replaces the shapes, and row reads the board back as text. The accessors ask for the current
 * layer at each call, so they stay right when a new game replaces it.
 */
#pragma once

#include "fennoway/Mvc.h"
#include "fennoway/controller/Controller.h"
#include "pilots/fennoway/DropPilot.h"
#include "tests/Game.h"
#include "tests/shapes/Rows.h"

struct DropGame : GameTest {
    DropGame() : GameTest("fennoway") {}

    static fennoway::GridLayer* layer() { return fennoway::Mvc::gridLayer(); }
    static fennoway::Controller* controller() { return fennoway::Mvc::controller(); }
    static engine::Vec2 at(float x, float y) {
        return layer()->convertToWorldSpace(layer()->convertGridToWorld({x, y}));
    }

    void startAGame() {
        ASSERT_TRUE(start());
        ASSERT_TRUE(untilShown("playButton"));
        newGame();
    }
    void newGame() {
        controller()->createGameplayWithAdsScene(180);
        seconds(1.5f);
    }

    // In place of all shapes; nothing waits at the top.
    void lay(const Rows& rows) {
        while (!layer()->getShapes().empty()) layer()->removeShape(layer()->getShapes().back());
        // The rows are written from the top down, so the last string is y = 0. A letter tells
        // which cells belong to one shape and is not passed on.
        for (const auto& [letter, points] : shapesIn(rows)) layer()->spawnCustomShape(points);
        fennoway::Mvc::model()->clearTopShapes();
        seconds(0.2f);
    }
    // '#' where a block is shown.
    static std::string row(int y) {
        std::string cells;
        for (int x = 0; x < 8; ++x) cells += layer()->getShapeAt({x, y}) ? '#' : '.';
        return cells;
    }
    // The shape, its model and the blocks on the screen must agree. Cells are 32 wide and blocks
    // sit in their middle, so cell (2, 0) has its block at (80, 16).
    static void expectEveryBlockInItsCell() {
        for (const auto& shape : layer()->getShapes()) {
            EXPECT_EQ(shape->points, shape->modelShape->points);
            for (const auto& [x, y] : shape->points) {
                EXPECT_EQ(layer()->getBlockAt({x, y})->getPosition(), engine::Vec2(32 * x + 16, 32 * y + 16));
            }
        }
    }

    // Searches the tree below the node for a label with exactly this text, for messages that are
    // not looked up by name. The layer is asked for anew whenever the argument is left out.
    static bool shows(const std::string& text, const engine::Node* below = layer()) {
        const auto* label = dynamic_cast<const engine::Label*>(below);
        if (label && label->getString() == text) return true;
        return std::ranges::any_of(below->getChildren(), [&](const engine::Node* child) { return shows(text, child); });
    }
    // Buttons of a screen respond once its dim is there.
    void press(const std::string& name) {
        ASSERT_TRUE(untilShown(name)) << name;
        seconds(0.7f);
        ASSERT_TRUE(tap(name)) << name;
    }

    fennoway::DropPilot pilot{*this};
};
