#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/scene/Sprite.h"
#include "quorvel/model/board/BoardTypes.h"

#include <functional>

namespace quorvel {

// Shows the shapes that are still to be built, each on a disc. The one in front comes next: it lies as the player has
// to build it, seen from the side where the falling set comes in.
class BlockShapePreview : public engine::Sprite {
public:
    bool init() override;
    void setBackgroundColor(const engine::ColorRgb& color) { backgroundColor_ = color; }  // of discs made from now on

    // --- The row of shapes, by id ---
    void setShape(int id, Points points, BlockColor color);  // at the end of the row
    engine::Node* getShape(int id) const { return shapes_.at(id); }
    engine::Vec2 getPositionAtIndex(int index) const;
    void removeById(int id);  // the others move up
    void removeAll();
    void reset();
    virtual void transitionIn();
    virtual void transitionOut();

    // --- How the shape in front lies ---
    virtual void setSolutionShapePoints(Points points, bool animate);  // as a solution has it on the board
    virtual Points getSolutionShapePoints() { return solutionPoints_; }
    virtual void refreshRotationState(bool animate);

    // --- The player picks a shape ---
    virtual void setSelectionMode(int count, std::function<void(int id)> onSelect);
    virtual void select(int id);

private:
    engine::RefMap<int, engine::Node> shapes_;   // the discs; their tags count from the front of the row
    engine::RefPtr<engine::Node> currentShape_;  // the blocks on the disc made last
    Points shapePoints_;                         // of that shape, from (0, 0)
    Points solutionPoints_;
    Points orientedShape_;  // as it lies now
    engine::ColorRgb backgroundColor_{255, 255, 255};
    bool selecting_ = false;
    int selectionCount_ = 0;
    std::function<void(int)> onSelect_;
};

}  // namespace quorvel
