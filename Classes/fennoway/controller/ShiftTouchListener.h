#pragma once

#include "fennoway/view/board/GridLayer.h"

namespace fennoway {

// The two gestures, one finger at a time. A drag on a shape that has landed shifts it column by column; a swipe down
// that begins anywhere else on the board asks for the waiting shapes to drop.
class ShiftTouchListener : public shapes::GridTouchListener {
public:
    static int EVENT_SHAPE_MOVED;  // a shape was let go in another column, or the player has swiped down

    static int EVENT_SHAPE_REFUSED;  // the finger is on a shape that isn't to be moved now: a view::Shape

    static constexpr float COLUMN_DRAG = 20;  // units; a step takes more than this
    static constexpr float DROP_SWIPE = 15;

    static ShiftTouchListener* create(GridLayer* layer, Model* model);

    void setInputEnabled(bool enabled) override;  // switching it off lets go of what the finger holds
    bool isInputEnabled() const override { return isEnabled(); }
    void detach() override;

private:
    struct ShiftedShape {
        engine::RefPtr<view::Shape> shape;
        int movedColumns = 0;     // to the right
        float pendingOffset = 0;  // units of drag that aren't a step yet
    };

    ShiftTouchListener(GridLayer* layer, Model* model);

    bool begin(const engine::Vec2& at);
    bool canShift(const view::Shape* shape) const;
    bool canDrop() const;
    void shift(float by);
    void pull(float by);
    void end(float swipe);
    void letGo();

    void leanShape(float by);
    void updateHighlightedNode();
    void createOriginalViewShapePreview();
    void destroyOriginalViewShapePreview();

    GridLayer* layer_;
    Model* model_;
    engine::RefPtr<engine::Touch> finger_;        // of the gesture under way
    std::optional<ShiftedShape> shiftedShape_;    // none during a swipe
    engine::RefPtr<engine::Node> highlightNode_;  // the band over the columns of the shifted shape
    engine::RefVector<engine::Node> previewNodes_;
};

}  // namespace fennoway
