#pragma once

#include "shapes/input/TargetRow.h"

namespace shapes {

// The player drags a target over the board. The shapes under it light up as one body, and turn white when together
// they have its form; letting go there clears them. A touch anywhere picks the nearest target, one finger at a time.
class DragTouchListener : public GridTouchListener, public TargetRow {
public:
    // The sender is the DraggableShapeNode. Its covered shapes are still on the board, and options that a listener
    // changes count for this very drop.
    static int EVENT_SHAPE_COMPLETED;
    static int EVENT_NO_SHAPES;  // no target is left, and none could be made

    // A target that is held hangs above the finger, which would hide it. From one's middle to the other's.
    static engine::Vec2 getLift(engine::Node* held);

    struct Options {
        bool generateNewBlocksAfterRemoval = false;  // the board is asked to move its gaps down
        bool addTargetShapesAutomatically = false;
        int targetShapeCount = 3;
        bool requireGeneratedBlocksToShareBoard = false;
        bool allowSnappingShapeToBoard = false;  // targets stay on the board until all are placed
        engine::RandomEngine* random = nullptr;  // draws the targets, and outlives the listener; null: the shared one
        std::string putBackSound{};              // may be empty
    };

    // The board has its shapes already. Hand the result to the layer's setListener().
    static DragTouchListener* create(BoardLayer* layer, const Options& options);

    void setGenerateNewBlocksAfterRemoval(bool on) { generateNewBlocksAfterRemoval_ = on; }
    void setAddTargetShapesAutomatically(bool on) { addTargetShapesAutomatically_ = on; }
    void setAllowSnappingShapeToBoard(bool on) { allowSnappingShapeToBoard_ = on; }

    bool isAcceptingTouches() const { return acceptingTouches_; }  // not while a target flies back or the board refills
    DraggableShapeNode* getDraggedShape() const { return draggedShape_; }

    void stop();  // a target that is held flies home, and nothing can be picked up any more

    // It opens and closes by itself.
    void setInputEnabled(bool) override {}
    bool isInputEnabled() const override { return false; }
    void detach() override;

private:
    DragTouchListener(BoardLayer* layer, const Options& options);

    bool pickUp(const engine::Vec2& at);
    void drag(const engine::Vec2& by);
    void drop();
    void putBack();
    void complete(DraggableShapeNode* target);
    void snapToBoard(DraggableShapeNode* target);
    void refillBoard(std::function<void()> then);
    void offerNextTargets();

    void restrictPosition();
    void refreshHighlightedShapes();
    view::Shapes findShapesUnderTarget() const;
    void clearHighlight();
    bool isMatch() const;

    bool generateNewBlocksAfterRemoval_;
    bool addTargetShapesAutomatically_;
    bool allowSnappingShapeToBoard_;
    std::string putBackSound_;

    bool acceptingTouches_ = true;
    engine::RefPtr<DraggableShapeNode> draggedShape_;  // also while it flies back
    engine::Vec2 carriedTo_;                           // where the finger would have it, beyond the screen's edge too
    view::Shapes highlightedShapes_;
};

}  // namespace shapes
