#pragma once

#include "brunquet/model/board/Grid.h"
#include "brunquet/model/level/Parser.h"
#include "brunquet/model/level/Path.h"
#include "brunquet/model/shapes/Shape.h"
#include "brunquet/model/wires/Wire.h"
#include "common/physics/ContactListener.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/core/world/WorldGridMonitor.h"

namespace brunquet::model {

// The board without its picture. Only what lies in a window round the camera has a body and is shown. There is no
// winning or losing, but a last room.
class Model : public engine::Ref, public muvex::WorldGridMonitor {
public:
    ~Model() override;

    bool createLevel(Display* display);  // from the level file; false, and an empty board, when that can't be played
    void createLevel(Display* display, const parser::Parser& level);

    Shape* getBird() const { return bird_; }
    const engine::RefVector<Shape>& getShapes() const { return shapes_; }  // those still on their own
    const engine::RefVector<Wire>& getWires() const { return wires_; }
    bool isLastRoomEmpty() const;  // the bird has taken every shape there
    const Path& getCameraPath() const { return path_; }
    const engine::Vec2& getWorldViewCenter() const { return viewCenter_; }
    muvex::CollisionWorld* getCollisionWorld() const { return world_.collisions; }
    muvex::MainGameLoop* getLoop() const { return loop_; }
    const common::ContactFilter& getContactFilter() const { return CONTACTS; }
    void setWorldViewPoint(const engine::Vec2&) {}  // the camera follows the bird alone

    void schedule(engine::Ref* owner, std::function<void()> function, float seconds) {
        world_.calls.schedule(owner, std::move(function), seconds);
    }

    void activateWorldGridObject(muvex::WorldGridObject* object) override { object->addToWorld(); }
    void deactivateWorldGridObject(muvex::WorldGridObject* object) override;

private:
    void createThings(const parser::Parser& level);
    void update();
    void followBird();
    void highlightCellsUnderBird();
    void birdTouches(engine::Ref* other);
    void merge(Shape* shape);

    World world_;
    engine::RefPtr<muvex::MainGameLoop> loop_;
    engine::RefPtr<common::ContactListener> contacts_;
    Grid::Cells cells_;
    engine::RefVector<Wall> walls_;
    engine::RefVector<Shape> shapes_;
    engine::RefPtr<Shape> bird_;
    engine::RefVector<Wire> wires_;
    std::vector<Cell*> highlighted_;
    Path path_;
    engine::Size window_;
    engine::Vec2 viewCenter_;
};

}  // namespace brunquet::model
