#pragma once

#include "engine/base/Containers.h"

namespace engine {
class Node;
}

namespace quorvel {

class BoardCollectible;

// The marks of one move of a hint: dots that the set wipes away as it passes, or an arrow round a corner. When the last
// dot is gone, so is everything that was drawn for earlier moves.
class SolutionDrawing : public engine::Ref {
public:
    static SolutionDrawing* create(SolutionDrawing* previous);  // null for the first one
    ~SolutionDrawing() override;

    void addDot(BoardCollectible* dot) { dots_.pushBack(dot); }
    void setArrow(engine::Node* arrow) { arrow_ = arrow; }
    bool isEmpty() const { return !arrow_ && dots_.empty(); }

    void removeSelf();  // and all earlier ones

private:
    void onDotRemoved(const engine::Ref* dot);

    engine::RefPtr<SolutionDrawing> previous_;
    engine::RefVector<BoardCollectible> dots_;
    engine::RefPtr<engine::Node> arrow_;
};

}  // namespace quorvel
