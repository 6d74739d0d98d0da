#pragma once

#include "brunquet/controller/FlapLesson.h"
#include "brunquet/model/Model.h"
#include "brunquet/view/MainLayer.h"

#include <map>
#include <set>

namespace brunquet::controller {

// Gives everything in the window its picture, keeps the pictures on their bodies, makes the bird jump at a tap, and
// throws confetti for its last block.
class Controller : public engine::Ref, public model::Display {
public:
    // The layer holds these.
    struct CellPictures {
        quorvel::DisplayBlock* block = nullptr;  // of an open cell
        engine::Node* shade = nullptr;
    };

    void init(model::Model* model, view::MainLayer* layer);
    void teachFlapping() { lesson_.begin(layer_->getParent()); }  // once the level is there

    void initCamera(const engine::Size& viewSize, const std::function<void(const engine::Vec2&)>& onTouch) override;
    void addB2DebugDrawToView();

    void addCellToView(model::Cell* cell) override;
    void removeCellFromView(model::Cell* cell) override;
    void setCellHighlighted(model::Cell* cell, bool highlighted) override;

    void addShapeToView(model::Shape* shape) override;
    void removeShapeFromView(model::Shape* shape) override;
    void updateShapePointsOnView(model::Shape* shape, const model::Points& added) override;
    void shapeIsBumped(model::Shape* shape) override { layer_->shakeShape(getControllerShape(shape)); }
    void createTouchListenerForShape(model::Shape* shape);  // it jumps at any tap

    void addWireToView(model::Wire* wire) override { wires_.insert(wire); }
    void removeWireFromView(model::Wire* wire) override { wires_.erase(wire); }
    void addWireLinkToView(model::WireLink* link) override { show(link, layer_->createWireLink()); }
    void removeWireLinkFromView(model::WireLink* link) override { hide(link); }
    void addWireObstacleToView(model::WireObstacle* ball) override {
        show(ball, layer_->createWireObstacle(ball->getRadius()));
    }
    void removeWireObstacleFromView(model::WireObstacle* ball) override { hide(ball); }
    void wireIsCut(model::WireLink* link) override { layer_->showCut(pictureOf(link)->getPosition()); }
    void wireObstacleBursts(model::WireObstacle* ball) override { layer_->showBurst(pictureOf(ball)); }

    // What shows each of them; null outside the window. A wire has no picture but those of its pieces.
    const CellPictures* getControllerCell(const model::Cell* cell) const;
    quorvel::BlockShapeNode* getControllerShape(const model::Shape* shape) const;
    const model::Wire* getControllerWire(const model::Wire* wire) const {
        return wires_.contains(wire) ? wire : nullptr;
    }
    engine::Node* getControllerWireLink(const model::WireLink* link) const { return pictureOf(link); }
    engine::Node* getControllerWireObstacle(const model::WireObstacle* ball) const { return pictureOf(ball); }

private:
    engine::Node* pictureOf(const model::WirePiece* piece) const;
    void show(const model::WirePiece* piece, engine::Node* picture);
    void hide(const model::WirePiece* piece);
    void followBodies();
    void celebrate();

    model::Model* model_ = nullptr;
    view::MainLayer* layer_ = nullptr;
    int blocksTaken_ = 0;
    bool hasCelebrated_ = false;
    FlapLesson lesson_;
    std::map<const model::Cell*, CellPictures> cells_;
    std::map<const model::Shape*, quorvel::BlockShapeNode*> shapes_;
    std::set<const model::Wire*> wires_;
    std::map<const model::WirePiece*, engine::Node*> wirePieces_;
};

}  // namespace brunquet::controller
