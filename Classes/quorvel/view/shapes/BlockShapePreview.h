#pragma once

#include "engine/input/InputListener.h"
#include "engine/math/Color.h"
#include "engine/scene/Sprite.h"
#include "quorvel/model/board/BoardTypes.h"

#include <functional>
#include <map>

namespace quorvel {

// The shapes that are still to be built, in a row of discs. The first one is being built now: it turns the way the
// solution has it on the board. The owner gives this node its size, a square as wide as a disc.
class BlockShapePreview : public engine::Sprite {
public:
    bool init() override;

    virtual void setBackgroundColor(const engine::ColorRgb& color) { backgroundColor_ = color; }  // of discs to come

    // --- The row ---
    virtual void setShape(int id, Points points, BlockColor color);  // takes the next free place
    virtual engine::Node* getShape(int id);                          // its disc, or null
    virtual engine::Vec2 getPositionAtIndex(int index);
    virtual void removeById(int id);  // the others move up
    virtual void removeAll();
    virtual void reset();  // also ends the choice of a shape

    virtual void transitionIn();
    virtual void transitionOut();

    // --- How the shape set last lies on the board ---
    virtual void setSolutionShapePoints(Points points, bool animate);
    virtual Points getSolutionShapePoints() { return solutionPoints_; }
    virtual void refreshRotationState(bool animate);

    // --- The player picks one of the shapes ---
    virtual void setSelectionMode(int count, std::function<void(int id)> onSelect);
    virtual void select(int id);

private:
    void selectAt(const engine::Vec2& worldPoint);
    void endSelection();

    std::map<int, engine::RefPtr<engine::Node>> shapes_;  // a disc's tag is its place in the row, from 0
    engine::RefPtr<engine::Node> currentShape_;           // the blocks of the shape set last
    Points shapePoints_;
    Points solutionPoints_;
    Points orientedShape_;  // as last shown
    engine::ColorRgb backgroundColor_{255, 255, 255};
    bool selecting_ = false;
    int selectionCount_ = 0;
    std::function<void(int)> onSelect_;
    engine::RefPtr<engine::TouchListener> picker_;
};

}  // namespace quorvel
