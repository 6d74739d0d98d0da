#include "brunquet/controller/Controller.h"

#include "brunquet/view/WallPictures.h"
#include "engine/input/InputDispatcher.h"

namespace brunquet::controller {

using namespace engine;
using model::SCALE;

void Controller::init(model::Model* model, view::MainLayer* layer) {
    model_ = model;
    layer_ = layer;
}

void Controller::initCamera(const Size& viewSize) {
    addB2DebugDrawToView();
    layer_->showWidth(viewSize.width);
    layer_->lookAt(model_->getWorldViewCenter());
    model_->getLoop()->addUpdatable(layer_, [this](float) { followBodies(); });
}

void Controller::addB2DebugDrawToView() {
    if (Node* bodies = model_->getCollisionWorld()->createDebugDrawNode()) layer_->addChild(bodies, 100);
}

void Controller::followBodies() {
    layer_->lookAt(model_->getWorldViewCenter());
    for (const auto& [shape, node] : shapes_) SCALE.sync(shape->getBody(), node);
    for (const auto& [piece, picture] : wirePieces_) SCALE.sync(piece->getBody(), picture);
}

void Controller::addCellToView(model::Cell* cell) {
    if (cell->open) {
        cells_[cell] = {layer_->createCell(cell->position), layer_->createCellShade(cell->position)};
        return;
    }
    const std::string wall = view::wallPictureFor(cell->openNeighbours);
    cells_[cell] = {nullptr, wall.empty() ? nullptr : layer_->createWallShade(wall, cell->position)};
}

void Controller::removeCellFromView(model::Cell* cell) {
    const auto [block, shade] = cells_.extract(cell).mapped();
    if (block) layer_->removeCell(block);
    if (shade) shade->removeFromParent();
}

void Controller::setCellHighlighted(model::Cell* cell, bool highlighted) {
    const auto found = cells_.find(cell);
    if (found == cells_.end() || !found->second.block) return;
    found->second.block->setColor(highlighted ? quorvel::BlockColor::Red : quorvel::BlockColor::Gray, false);
}

void Controller::addShapeToView(model::Shape* shape) {
    auto* node = shapes_[shape] = layer_->createShapeNode(shape->getPoints());
    SCALE.sync(shape->getBody(), node);
    if (!shape->isBird()) return;
    layer_->addCharacterToShapeNode(node);
    createTouchListenerForShape(shape);
}

void Controller::createTouchListenerForShape(model::Shape* bird) {
    TouchListener* anyTouch = TouchListener::create();
    anyTouch->onTouchBegan = [bird](Touch*, Event*) { return bird->jump(), true; };
    InputDispatcher::get().add(anyTouch, getShapeNode(bird));
}

void Controller::removeShapeFromView(model::Shape* shape) { shapes_.extract(shape).mapped()->removeFromParent(); }

void Controller::updateShapePointsOnView(model::Shape* shape, const model::Points& added) {
    layer_->growBird(getShapeNode(shape), added);
}

quorvel::BlockShapeNode* Controller::getShapeNode(const model::Shape* shape) const {
    const auto found = shapes_.find(shape);
    return found == shapes_.end() ? nullptr : found->second;
}

void Controller::show(const model::WirePiece* piece, Node* picture) {
    wirePieces_[piece] = picture;
    SCALE.sync(piece->getBody(), picture);
}

void Controller::hide(const model::WirePiece* piece) { wirePieces_.extract(piece).mapped()->removeFromParent(); }

}  // namespace brunquet::controller
