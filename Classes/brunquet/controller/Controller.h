#pragma once

#include "brunquet/model/Model.h"
#include "brunquet/view/MainLayer.h"

#include <map>

namespace brunquet::controller {

// Gives everything in the window its picture, keeps the pictures on their bodies, and makes the bird jump at a tap.
class Controller : public engine::Ref, public model::Mirrors {
public:
    void init(model::Model* model, view::MainLayer* layer);

    void initCamera(const engine::Size& viewSize) override;

    void addCellToView(model::Cell* cell) override;
    void removeCellFromView(model::Cell* cell) override;
    void setCellHighlighted(model::Cell* cell, bool highlighted) override;

    void addShapeToView(model::Shape* shape) override;
    void removeShapeFromView(model::Shape* shape) override;
    void updateShapePointsOnView(model::Shape* shape, const model::Points& added) override;
    quorvel::BlockShapeNode* getShapeNode(const model::Shape* shape) const;  // null when it isn't shown

    void addWireLinkToView(model::WireLink* link) override { show(link, layer_->createWireLink()); }
    void removeWireLinkFromView(model::WireLink* link) override { hide(link); }
    void addWireObstacleToView(model::WireObstacle* ball) override {
        show(ball, layer_->createWireObstacle(ball->getRadius()));
    }
    void removeWireObstacleFromView(model::WireObstacle* ball) override { hide(ball); }

private:
    // The layer holds these.
    struct CellPictures {
        quorvel::DisplayBlock* block = nullptr;  // of an open cell
        engine::Node* shade = nullptr;
    };

    void addB2DebugDrawToView();
    void createTouchListenerForShape(model::Shape* bird);
    void show(const model::WirePiece* piece, engine::Node* picture);
    void hide(const model::WirePiece* piece);
    void followBodies();

    model::Model* model_ = nullptr;
    view::MainLayer* layer_ = nullptr;
    std::map<const model::Cell*, CellPictures> cells_;
    std::map<const model::Shape*, quorvel::BlockShapeNode*> shapes_;
    std::map<const model::WirePiece*, engine::Node*> wirePieces_;
};

}  // namespace brunquet::controller
