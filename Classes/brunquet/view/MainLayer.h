#pragma once

#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "muvex/model/core/vars/IntPoint.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/character/BlockSetCharacter.h"

namespace brunquet::view {

inline constexpr engine::ColorRgba CANVAS(0xFF, 0xF1, 0xD9, 0xFF);  // of the tent, behind everything

// The board: the puzzle's grey cells and red shapes, its bird, and chains with balls. Each operation that makes a
// picture also adds it.
class MainLayer : public engine::Layer {
public:
    bool init() override;

    void showWidth(float units);             // of the board, across the screen
    void lookAt(const engine::Vec2& point);  // it shows in the middle of the screen

    quorvel::DisplayBlock* createCell(const muvex::IntPoint& position);  // fades in
    void removeCell(quorvel::DisplayBlock* cell);                        // fades out, to be used again
    void setCellHighlighted(quorvel::DisplayBlock* cell, bool highlighted);

    // Faint, behind the cells.
    engine::Node* createCellShade(const muvex::IntPoint& position);
    engine::Node* createWallShade(const std::string& picture, const muvex::IntPoint& position);

    quorvel::BlockShapeNode* createShapeNode(const quorvel::Points& points);
    void removeShape(quorvel::BlockShapeNode* node) { node->removeFromParent(); }
    void shakeShape(quorvel::BlockShapeNode* node);  // it can't be taken from there

    void addCharacterToShapeNode(quorvel::BlockShapeNode* node);                 // a moment later
    void growBird(quorvel::BlockShapeNode* node, const quorvel::Points& added);  // crest and beak move to its new edges
    void turnBird(quorvel::BlockShapeNode* node, bool left);
    void flapBird(quorvel::BlockShapeNode* node);
    void cheerBird(int blocks);                                      // it calls, and confetti flies for each of them
    void setBestTargetBlock(quorvel::BestRefrenceBlockAlgorithm) {}  // its face always sits at the front

    engine::Node* createWireLink();
    engine::Node* createWireLinkNode() { return nullptr; }  // a link is its picture and no more
    engine::Node* createWireObstacle(float radius);
    void showCut(const engine::Vec2& place);  // of a wire
    void showBurst(engine::Node* ball);

    void fadeAway(engine::Node* picture);  // of what leaves the window

private:
    void seatCharacter(quorvel::BlockShapeNode* node);

    engine::RefPtr<muvex::ExpandingObjectCache<quorvel::DisplayBlock*>> cells_;
    engine::RefPtr<muvex::ExpandingObjectCache<engine::Node*>> links_;
    engine::RefPtr<quorvel::BlockSetCharacter> character_;
    bool birdLooksLeft_ = false;
    engine::Vec2 jolt_;  // of the whole picture, on the screen
};

}  // namespace brunquet::view
