#pragma once

#include "shapes/input/DragTouchListener.h"
#include "yabbel/model/Model.h"
#include "yabbel/view/Suits.h"
#include "yabbel/view/board/BoardHost.h"

namespace yabbel {

namespace view = shapes::view;
using shapes::DraggableShapeNode;
using shapes::DragTouchListener;

// The card table: a board of plaques with a suit on each, the backdrop and the two buttons in its corners. It shows
// how cleared plaques are made up for, praises a match, and says when a level is won.
class GridLayer : public shapes::BoardLayer {
public:
    GridLayer();
    ~GridLayer() override;

    void attach(Model* model, BoardHost* host);  // once, before the first level

    // --- A level ---
    bool init() override;  // shows the model's board
    void destroy() override;
    DragTouchListener* getDragInput() const { return static_cast<DragTouchListener*>(getListener()); }
    void createJoinable(int x, int y, engine::ColorRgb color, engine::ColorRgb tokenColor, TokenDesign design);
    void growBoard(bool sink);  // by a row and a column, which the next refill fills
    void moveGapsDown(const std::function<void()>& done) override;

    // The level's end has begun: until destroy() neither the board nor its buttons respond.
    void freeze();
    bool isBusy() const { return busy_; }
    void clearTable();  // the plaques slide off; the model keeps its shapes

    // --- Around the board ---
    void setButtonsVisible(bool visible);
    void updateBackgroundColor();
    engine::ColorRgb getShapeColor() const override { return host_->getPalette().shape; }
    engine::ColorRgb getBackgroundColor() const override { return host_->getPalette().background; }
    engine::ColorRgb getBoardColor() const { return getShapeColor(); }
    // For shapes that don't take their level's colour; today all do.
    static std::vector<engine::ColorRgb> getAvailableColors() { return {rgb(0x8BD3DB)}; }
    static engine::ColorRgb getRandomShapeColor();

private:
    void addBackground();
    void addButtons();
    void tintButtons();
    Placement placeBoard(const engine::Size& size) const override;

    void showShape(model::Shape* shape);
    bool showNewShapes();  // whether there were any
    void slideDown(const model::Shape* shape);
    void mergeSmallShapes();

    void praise(const DraggableShapeNode* target);
    void win();

    Model* model_ = nullptr;
    BoardHost* host_ = nullptr;
    engine::GradientLayer* background_ = nullptr;  // a child, as are the buttons
    engine::Node* restartButton_ = nullptr;
    engine::Node* levelSelectButton_ = nullptr;
    bool busy_ = false;
    bool sunk_ = false;
};

}  // namespace yabbel
