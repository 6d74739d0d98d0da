/*
 * Keeps the pictures in step with the model: the add, remove and update methods hold maps from
 * cells, shapes and wire pieces to their nodes, and followBodies() moves the nodes to their
 * physics bodies. init() must come first, since the other methods use the model and the layer
 * unchecked. Touches go the other way, from the view to the bird's jump.
 */
#include "brunquet/controller/Controller.h"

#include "brunquet/view/BlockTrim.h"
#include "brunquet/view/WallPictures.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/input/InputDispatcher.h"
#include "engine/input/Touch.h"
#include "muvex/utils/Assertion.h"

namespace brunquet::controller {

using namespace engine;
using model::SCALE;

void Controller::init(model::Model* model, view::MainLayer* layer) {
    model_ = model;
    layer_ = layer;
}

void Controller::initCamera(const Size& viewSize, const std::function<void(const Vec2&)>& onTouch) {
    addB2DebugDrawToView();
    layer_->showWidth(viewSize.width);
    layer_->lookAt(model_->getWorldViewCenter());
    model_->getLoop()->addUpdatable(layer_, [this](float dt) {
        followBodies();
        lesson_.update(dt, model_->getCameraPath().getDistance());
    });
    // Without a touch handler the camera and the pictures still follow, as the update is
    // registered above.
    if (!onTouch) return;

    TouchListener* anyTouch = TouchListener::create();
    anyTouch->onTouchBegan = [layer = layer_, onTouch](Touch* touch, Event*) {
        // The layer moves with the camera, so the touch is turned into the layer's own
        // coordinates.
        onTouch(layer->convertToNodeSpace(touch->getLocation()));
        return true;
    };
    InputDispatcher::get().add(anyTouch, layer_);
}

void Controller::addB2DebugDrawToView() {
    if (Node* bodies = model_->getCollisionWorld()->createDebugDrawNode()) layer_->addChild(bodies, 100);
}

void Controller::followBodies() {
    layer_->lookAt(model_->getWorldViewCenter());
    // Null until the bird has been added to the view.
    if (auto* bird = getControllerShape(model_->getBird())) {
        SCALE.sync(model_->getBird()->getBody(), bird);
        layer_->turnBird(bird, model_->getBird()->getDirection() < 0);
    }
    for (const auto& [piece, picture] : wirePieces_) SCALE.sync(piece->getBody(), picture);
}

void Controller::addCellToView(model::Cell* cell) {
    if (cell->open) {
        cells_[cell] = {layer_->createCell(cell->position), layer_->createCellShade(cell->position)};
        return;
    }
    const std::string wall = view::wallPictureFor(cell->openNeighbours);
    // A wall has no block, and no shade either when no picture fits its neighbours. The entry is
    // stored all the same, so removal finds it.
    cells_[cell] = {nullptr, wall.empty() ? nullptr : layer_->createWallShade(wall, cell->position)};
}

void Controller::removeCellFromView(model::Cell* cell) {
    const auto gone = cells_.extract(cell);
    // An empty handle has no mapped value to read.
    if (!muvex::Assertion::make(!gone.empty())) return;
    const auto [block, shade] = gone.mapped();
    if (block) layer_->removeCell(block);
    if (shade) shade->removeFromParent();
}

const Controller::CellPictures* Controller::getControllerCell(const model::Cell* cell) const {
    const auto found = cells_.find(cell);
    return found == cells_.end() ? nullptr : &found->second;
}

void Controller::setCellHighlighted(model::Cell* cell, bool highlighted) {
    const CellPictures* pictures = getControllerCell(cell);
    if (!pictures || !pictures->block) return;
    layer_->setCellHighlighted(pictures->block, highlighted);
}

void Controller::addShapeToView(model::Shape* shape) {
    // The map is filled here, before createTouchListenerForShape() looks the shape up.
    auto* node = shapes_[shape] = layer_->createShapeNode(shape->getPoints());
    SCALE.sync(shape->getBody(), node);
    // Blocks are finished at this point; the character and the touches are for the bird alone.
    if (!shape->isBird()) return view::gildStickySides(node);
    layer_->addCharacterToShapeNode(node);
    createTouchListenerForShape(shape);
}

void Controller::createTouchListenerForShape(model::Shape* shape) {
    if (!muvex::Assertion::make(shapes_.contains(shape))) return;
    auto* node = getControllerShape(shape);
    const auto flap = [this, shape, node] {
        shape->jump();
        layer_->flapBird(node);
        lesson_.flapped();
    };
    common::hearTouches(node, flap);
}

// One that the bird has taken has gone over into its picture.
void Controller::removeShapeFromView(model::Shape* shape) {
    auto* node = shapes_.extract(shape).mapped();
    // A shape that the model still lists fades out, and one that it has dropped goes at once.
    if (model_->getShapes().contains(shape))
        layer_->fadeAway(node);
    else
        layer_->removeShape(node);
}

void Controller::updateShapePointsOnView(model::Shape* shape, const model::Points& added) {
    layer_->growBird(getControllerShape(shape), added);
    ++blocksTaken_;
    // The flag is touched only once the last room is empty, because && stops before it otherwise.
    // So the celebration happens a single time, with the count that includes this block.
    if (model_->isLastRoomEmpty() && !std::exchange(hasCelebrated_, true)) celebrate();
}

void Controller::celebrate() {
    lesson_.end();
    layer_->cheerBird(blocksTaken_);
}

quorvel::BlockShapeNode* Controller::getControllerShape(const model::Shape* shape) const {
    const auto found = shapes_.find(shape);
    return found == shapes_.end() ? nullptr : found->second;
}

Node* Controller::pictureOf(const model::WirePiece* piece) const {
    const auto found = wirePieces_.find(piece);
    return found == wirePieces_.end() ? nullptr : found->second;
}

void Controller::show(const model::WirePiece* piece, Node* picture) {
    wirePieces_[piece] = picture;
    SCALE.sync(piece->getBody(), picture);
}

// Taking the piece out of the map first means that followBodies() no longer reads its body while
// the picture fades.
void Controller::hide(const model::WirePiece* piece) { layer_->fadeAway(wirePieces_.extract(piece).mapped()); }

}  // namespace brunquet::controller
