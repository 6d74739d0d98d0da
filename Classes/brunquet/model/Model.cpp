#include "brunquet/model/Model.h"

#include "muvex/utils/render/nodehelper.h"

namespace brunquet::model {

using namespace engine;
using muvex::nodehelper;

Model::~Model() {
    if (loop_) loop_->stop();
}

bool Model::createLevel(Display* display) {
    const auto level = parser::Parser::parse();
    if (level) createLevel(display, *level);
    return level.has_value();
}

void Model::createLevel(Display* display, const parser::Parser& level) {
    constexpr Vec2 GRAVITY(0, -20);
    constexpr float WINDOW_SHARE = 0.7f;  // of the screen's height: the board is seen coming and going
    world_.display = display;
    loop_ = muvex::MainGameLoop::createRunning();
    world_.collisions = muvex::CollisionWorld::create(loop_, GRAVITY);
    world_.collisions->setRunning(true, nullptr, loop_);

    setWorldGrid(autoreleased(new muvex::WorldGrid(CELL)));
    window_ = {level.cameraWidth, level.cameraWidth * nodehelper::vs.height / nodehelper::vs.width * WINDOW_SHARE};
    setVisibilitySize(window_);
    createThings(level);

    contacts_ = common::ContactListener::create(world_.collisions, {.hearsOfOwnerless = false});
    contacts_->registerListener(bird_, [this](Ref* other) { birdTouches(other); });
    loop_->addUpdatable(bird_, [this](float) { update(); });

    path_.setPoints(level.cameraPath);
    viewCenter_ = path_.getPoint();
    display->initCamera(window_, nullptr);
    updateWorldCenter(viewCenter_);
}

void Model::createThings(const parser::Parser& level) {
    muvex::WorldGrid* grid = getWorldGrid();
    Grid layout(world_, level.openCells);
    walls_ = layout.createWalls();
    cells_ = layout.releaseGrid();
    for (auto& [position, cell] : cells_) grid->registerWorldObject(&cell);
    grid->init(grid->calculateSizeFromWorldObjects() + Size(1, 1));

    for (const parser::Shape& drawn : level.shapes) {
        Shape* shape = Shape::create(world_, drawn.cells, drawn.bird);
        grid->registerWorldObject(shape);
        if (drawn.bird)
            bird_ = shape;
        else
            shapes_.pushBack(shape);
    }
    for (Wall* wall : walls_) grid->registerWorldObject(wall);

    const auto centreOf = [](const muvex::IntPoint& cell) {
        return Vec2(float(cell.x) + 0.5f, float(cell.y) + 0.5f) * CELL;
    };
    for (const parser::Line& line : level.lines) {
        wires_.pushBack(Wire::create(world_, centreOf(line.p1), centreOf(line.p2)));
        grid->registerWorldObject(wires_.back());
    }
}

void Model::deactivateWorldGridObject(muvex::WorldGridObject* object) {
    object->removeFromWorld();
    // A wire never comes back. The grid is still going through its cells.
    if (auto* wire = dynamic_cast<Wire*>(object))
        schedule(
            wire, [this, wire] { removeWorldGridObject(wire); }, 0);
}

void Model::update() {
    bird_->fly();
    followBird();
    updateGridState(bird_);
    highlightCellsUnderBird();
}

// The camera leaves its path rather than the bird, and keeps it in the window whole: beyond the window there are no
// walls, and the bird would stick where one comes back.
void Model::followBird() {
    constexpr float SMOOTHING = 0.2f;
    constexpr Vec2 LAG(CELL / 2, CELL);  // by which the view trails a bird that flies, and one that falls
    const Vec2 bird = bird_->getPosition();
    Vec2 onPath = path_.project(bird);
    // One that turns back along a floor below the corner has been taken for one that flies on.
    if (onPath.distance(bird) > window_.width) onPath = path_.jumpTo(bird);
    const Vec2 room = (Vec2(window_) - Vec2(bird_->getWorldCoordinates().size)) / 2 - LAG;
    const Vec2 reach(std::max(room.x, 0.0f), std::max(room.y, 0.0f));
    const auto near = [&bird](const Vec2& center, const Vec2& most) {
        return Vec2(std::clamp(center.x, bird.x - most.x, bird.x + most.x),
                    std::clamp(center.y, bird.y - most.y, bird.y + most.y));
    };
    // Balls may fling it up faster than the view follows.
    viewCenter_ = near(viewCenter_.lerp(near(onPath, reach), SMOOTHING), reach + LAG);
    updateWorldCenter(viewCenter_);
}

void Model::highlightCellsUnderBird() {
    const std::vector<Cell*> before = std::exchange(highlighted_, {});
    // Without the hair by which a bird on the floor reaches into the next row, most of all where it turns.
    const Rect whole = bird_->getWorldCoordinates();
    const Rect covered(whole.origin + Vec2(2, 2), whole.size - Size(4, 4));
    for (const auto& place : muvex::WorldGrid::getCells(getWorldGrid()->convertToGridCoords(covered))) {
        const muvex::WorldGridCell* square = getWorldGrid()->getCell(place.x, place.y);
        if (!square || !square->isActive()) continue;
        for (muvex::WorldGridObject* object : square->getContainedObjects())
            if (auto* cell = dynamic_cast<Cell*>(object)) highlighted_.push_back(cell);
    }
    const auto tellOfThoseMissingIn = [this](const auto& others, const auto& cells, bool highlighted) {
        for (Cell* cell : cells)
            if (std::ranges::find(others, cell) == others.end()) world_.display->setCellHighlighted(cell, highlighted);
    };
    tellOfThoseMissingIn(highlighted_, before, false);
    tellOfThoseMissingIn(before, highlighted_, true);
}

// During the step: whatever changes bodies has to wait for the next frame.
void Model::birdTouches(Ref* other) {
    const b2Vec2& normal = contacts_->getContactNormal();
    if (const auto* wall = dynamic_cast<Wall*>(other)) {
        if (wall->normal.x != 0 && normal.x != 0) bird_->setDirection(float(-wall->normal.x));
    } else if (auto* link = dynamic_cast<WireLink*>(other)) {
        schedule(
            link, [link] { link->getWire()->cut(link); }, 0);
    } else {
        bird_->touch(normal);
        // Else balls could hold it for ever: two and a roof, or two on which a wide bird walks from wall to wall.
        if (auto* ball = dynamic_cast<WireObstacle*>(other)) {
            bird_->touchBallOf(ball->getWire());
            if (bird_->isCaughtBy(ball->getWire()))
                schedule(
                    ball, [ball] { ball->getWire()->disconnectObstacles(); }, 0);
        }
        auto* shape = dynamic_cast<Shape*>(other);
        if (!shape || !shapes_.contains(shape)) return;
        if (!bird_->isInLineWith(*shape)) {
            if (bird_->isBelow(*shape)) world_.display->shapeIsBumped(shape);
            return;
        }
        schedule(
            shape, [this, shape] { merge(shape); }, 0);
        shapes_.eraseObject(shape);
    }
}

// All that the camera shows where its path ends.
bool Model::isLastRoomEmpty() const {
    const Vec2& end = path_.getPoints().back();
    return std::ranges::none_of(
        shapes_, [&](const auto& shape) { return shape->getPosition().distance(end) < window_.width / 2; });
}

void Model::merge(Shape* shape) {
    if (!shape->getBody() || !bird_->getBody()) return shapes_.pushBack(shape);  // the window has moved on
    bird_->take(*shape);
    removeWorldGridObject(shape);
}

}  // namespace brunquet::model
