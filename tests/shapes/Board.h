/*
 * Lets tests draw a board as rows of letters, play on it and read it back as rows. layOut() fills
 * a model from the letters, PlainBoard gives that model blocks and shapes on the screen, and
 * rowsOf() turns the model's present state into rows again. OnABoard owns the services, the model
 * and the board, and lay() runs the first two steps in order.
 */
#pragma once

#include "common/app/GameServices.h"
#include "engine/render/SpriteFrame.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/view/BoardLayer.h"
#include "shapes/view/Colors.h"
#include "tests/Stage.h"
#include "tests/shapes/Rows.h"

// The shapes join in the order of their letters.
inline void layOut(shapes::BoardModel* model, const Rows& rows) {
    // The first row sets the width, so there must be at least one row.
    model->createGrid(static_cast<int>(rows.front().size()), static_cast<int>(rows.size()));
    for (const auto& [letter, points] : shapesIn(rows)) model->createShapeForPoints(points);
}

// Letters go by the order of the model's list; '?' is a cell whose shape isn't in it, or doesn't know of the cell.
inline Rows rowsOf(const shapes::BoardModel* model) {
    Rows rows(model->getGrid()->height, std::string(model->getGrid()->width, '.'));
    for (const auto& cell : model->getGrid()->getCells()) {
        if (!cell.shape) continue;
        const auto& all = model->getShapes();
        const auto listed = std::ranges::find(all, cell.shape.get(), [](const auto& one) { return one.get(); });
        const bool sound =
            listed != all.end() && std::ranges::count(cell.shape->points, muvex::IntPoint(cell.x, cell.y));
        // The first row is the top one while y grows upwards, so in five rows a cell with y = 0
        // goes to rows[4]. The letter is the shape's index in the list, so it can differ from the
        // one given to layOut().
        rows[rows.size() - 1 - cell.y][cell.x] = sound ? static_cast<char>('a' + (listed - all.begin())) : '?';
    }
    return rows;
}

// The least that a game adds: one colour, a place on the screen, and gaps that take half a second to settle.
class PlainBoard : public shapes::BoardLayer {
public:
    static constexpr engine::ColorRgb COLOR = shapes::rgb(0xE6C128);

    void show(shapes::BoardModel* model) {
        createBoard(model);
        for (shapes::model::Shape* shape : model->getShapes()) {
            // All blocks of a shape are in their cells before createShape() is called for it.
            for (const auto& [x, y] : shape->points) getCell(x, y)->joinable = createBlock(x, y, COLOR, 0);
            createShape(shape, true)->color = {COLOR};
        }
    }

    engine::ColorRgb getShapeColor() const override { return COLOR; }
    engine::ColorRgb getBackgroundColor() const override { return shapes::rgb(0x41407F); }
    void moveGapsDown(const std::function<void()>& done) override {
        // Rises at once, while done comes later, so a test can tell a refill that has begun from
        // one that has ended.
        ++refills;
        runLater(0.5f, done);
    }

    int refills = 0;

private:
    Placement placeBoard(const engine::Size& size) const override {
        // Keeps the centre at (160, 300) for any size: a board of 100 by 100 is 125 wide when
        // scaled and starts at (97.5, 237.5).
        return {engine::Vec2(160, 300) - engine::Vec2(size) * 1.25f / 2, 1.25f};
    }
};

struct OnABoard : Stage {
    OnABoard() : Stage({.assets = {TEST_ASSETS "/shapes", TEST_ASSETS "/shared"}}) {
        engine::SpriteFrameCache::get().addSheet("spritesheet/block0.plist");
        board->init();
        scene->addChild(board);
    }
    void TearDown() override {
        // Released by hand, in the reverse order of their making, because as members they would
        // otherwise live until after Stage::TearDown().
        board.reset();
        model.reset();
        services.reset();
        Stage::TearDown();
    }

    void lay(const Rows& rows) {
        layOut(model, rows);
        board->show(model);
    }
    engine::Vec2 at(float x, float y) const { return board->convertGridToWorld({x, y}); }
    engine::ColorRgb colorAt(int x, int y) const { return board->getBlockAt({x, y})->getColor(); }
    bool isJoined(int x, int y, int dx, int dy) const { return board->getBlockAt({x, y})->getJointFlag(dx, dy); }

    std::optional<common::GameServices> services{common::GameServices::Settings{}};
    engine::RefPtr<shapes::BoardModel> model = engine::autoreleased(new shapes::BoardModel);
    engine::RefPtr<PlainBoard> board = engine::autoreleased(new PlainBoard);
};
