#pragma once

#include "shapes/view/BoardLayer.h"

namespace shapes {

// The player sweeps a finger over shapes. They darken and show as one body until the finger lifts; then they part
// again, and stay dark. The model doesn't change. Whoever makes one adds it to the input dispatcher, on the layer.
class MergeTouchListener : public engine::TouchListener {
public:
    static MergeTouchListener* create(BoardLayer* layer);

    const view::Shapes& getSelectedShapes() const { return selectedShapes_; }  // in the order in which they were met

private:
    explicit MergeTouchListener(BoardLayer* layer);
    bool sweep(const engine::Touch* touch);  // whether a shape is under it
    void lift();

    BoardLayer* layer_;
    view::Shapes selectedShapes_;
};

}  // namespace shapes
