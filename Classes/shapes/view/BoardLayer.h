#pragma once

#include "engine/scene/Layer.h"
#include "shapes/model/BoardModel.h"
#include "shapes/view/Grid.h"
#include "shapes/view/GridTouchListener.h"

namespace shapes {

enum class ShapeColorState { Own, Highlighted, Matching };  // its colour, a little darker, white

// Shows a board's shapes as bodies of joined blocks, and is all that the drag and merge inputs know of a game.
// A game's grid layer adds how shapes arrive, fall and score. One layer serves level after level:
// createBoard(), shapes and blocks, setListener(), play, destroy().
class BoardLayer : public engine::Layer {
public:
    using Block = SpriteBatchGridJoinableNode;
    using Context = GridJoinableJoiningContext;

    ~BoardLayer() override;

    // --- What a game decides ---
    virtual engine::ColorRgb getShapeColor() const = 0;       // targets are a lighter shade of it
    virtual engine::ColorRgb getBackgroundColor() const = 0;  // removed blocks fade to it
    virtual void moveGapsDown(const std::function<void()>& done) = 0;
    virtual void transformColorForCell(int /*x*/, int /*y*/, engine::ColorRgb& /*color*/) const {}  // of a new block

    // --- The level ---
    void setListener(GridTouchListener* listener);
    GridTouchListener* getListener() const { return listener_; }
    // Ends the listener and everything given to runLater(). Doesn't touch the model, which may have gone first.
    virtual void destroy();
    // After so many seconds, unless the level has ended by then.
    void runLater(float seconds, std::function<void()> step);
    // To the right and upwards. With `animate` the board also sinks a little.
    void increaseGridSize(int columns, int rows, bool animate);

    // --- Where things are. Positions are in this layer's space. ---
    view::Grid* getGrid() const { return grid_; }  // null outside a level, as is the container
    engine::Node* getGridContainer() const { return gridContainer_; }
    const BlockStyle& getBlockStyle() const { return blockStyle_; }
    muvex::IntPoint getGridSize() const;
    float getCellSize() const;                                         // as shown
    engine::Vec2 convertGridToWorld(const engine::Vec2& cell) const;   // its middle
    muvex::IntPoint convertWorldToGrid(const engine::Vec2& at) const;  // may lie off the board
    view::GridCell* getCell(int x, int y) const { return grid_ ? grid_->getCell(x, y) : nullptr; }
    view::Shape* getShapeAt(const muvex::IntPoint& cell) const;
    Block* getBlockAt(const muvex::IntPoint& cell) const;

    // --- Shapes ---
    const view::Shapes& getShapes() const { return shapes_; }  // in the order in which they were made
    view::Shape* getViewShape(const model::Shape* shape) const { return viewShapes_.at(shape); }  // or null
    std::vector<Block*> getJoinablesForShape(const view::Shape* shape) const;  // in the order of its points
    void setShapeColor(const view::Shape* shape, ShapeColorState state);
    void removeShape(view::Shape* shape);  // from the model too; its blocks fade

    // --- Joints ---
    void joinBlocks(const view::Shape* shape, Context* context);
    void joinShapes(const view::Shape* a, const view::Shape* b, Context* context);
    void unjoinShapes(const view::Shape* a, const view::Shape* b);
    void redrawShapes(const view::Shapes& shapes, Context* context);  // each as a body of its own again
    // Back to the shape's own colour, slowly in an animated context. Calls back for each block.
    void redrawShape(const view::Shape* shape, const Context* context, const std::function<void()>& onBlockDone);

protected:
    struct Placement {
        engine::Vec2 position;  // of the lower left corner
        float scale = 1;
    };

    static constexpr float SINKING = 15;  // units below its placement, of a board that has grown with `animate`

    explicit BoardLayer(const BlockStyle& style = {}) : blockStyle_(style) {}

    // Where a board of this size lies, at CELL_SIZE units a cell.
    virtual Placement placeBoard(const engine::Size& size) const = 0;

    void createBoard(BoardModel* model);  // an empty one in its place, of the size of the model's grid
    void initializeGridContainer(bool animate);

    // Takes the shape's cells. The caller gives it its colour; with `joinNow` its blocks must be there already.
    view::Shape* createShape(model::Shape* shape, bool joinNow);
    Block* createBlock(int x, int y, engine::ColorRgb color, int z);  // in the container; no cell holds it yet
    void removeStaleShapes();              // those whose model shape was split or removed, with their blocks, at once
    void forgetShape(view::Shape* shape);  // leaves its cells and blocks alone: for one that was merged into another

private:
    void dropListener();
    void vacate(view::Shape* shape, const std::function<void(Block*)>& removeBlock);

    BlockStyle blockStyle_;
    engine::RefPtr<BoardModel> model_;
    engine::RefPtr<view::Grid> grid_;
    engine::RefPtr<engine::Node> gridContainer_;
    engine::RefPtr<GridTouchListener> listener_;
    view::Shapes shapes_;
    engine::RefMap<const model::Shape*, view::Shape> viewShapes_;
};

}  // namespace shapes
