/*
 * Declares the view through which the board shows its effects without knowing the scene or the
 * sprites behind them. A view is made with create(), which also subscribes it to the events, and
 * works until stop() or its destruction ends the subscriptions. The effects are made once and
 * reused, while the bird comes and goes.
 */
#pragma once

#include "engine/base/RefPtr.h"
#include "quorvel/model/board/BoardView.h"

namespace quorvel {

// Names are enough here, as the class holds only pointers to these types. The constructor and
// destructor are in the .cpp, where the effects are fully known.
class BoardBorderEffect;
class BoardExpandEffect;
class MainGameBoard;

// The flashes, feathers and hearts of the playing board, its bird, and the shapes that are shown above it.
class MainBoardView : public BoardView {
public:
    static MainBoardView* create(MainGameBoard* board);
    ~MainBoardView() override;
    void stop() override;

    bool turnToFace(BlockDirection direction) override;
    void showWallBounce(const BlockSet* set, BlockDirection way) override;
    void showSplash(const engine::Vec2& cell, BlockColor color) override;
    void showBurst(const engine::Vec2& cell, BlockColor color, float delay) override;
    void celebrate(const BlockSet* set, float delay, float pause) override;
    void showStopped(const BlockSet* set) override;
    ColorBlindManager* getColorBlindManager() override;

    // Null before createCharacter() and again as soon as removeCharacter() has been called.
    BlockSetCharacter* getCharacter() const override { return character_; }
    void createCharacter() override;
    void removeCharacter(float delay, float seconds) override;
    void showBlockEaten() override;
    void showWrongBlockEaten() override;
    void showSetRecolored() override;
    void showHeart() override;
    void sayHello(const std::string& text) override;
    float getSecondsOfGreeting() const override;
    void introduce() override;

    void showShape(int stage, const Points& shape, BlockColor color) override;
    void showOnlyShape(int stage, const Points& shape, BlockColor color, bool ofSolution) override;
    void showShapeOfSolution(const Points& shape) override;
    void removeShape(int stage) override;
    void removeAllShapes() override;

private:
    // Private because the constructor doesn't subscribe to any events; create() adds that step.
    explicit MainBoardView(MainGameBoard* board);
    void listen();
    void showFeathers();
    void showGreeting(std::string text);

    // A plain pointer on purpose: a counted one would make board and view hold each other for
    // ever.
    MainGameBoard* board_;      // it keeps this
    // Set by sayHello(); 0 until then, which counts as long past.
    int64_t greetingEnds_ = 0;  // milliseconds of active time
    engine::RefPtr<BlockSetCharacter> character_;
    // Empty until getColorBlindManager() is first called.
    engine::RefPtr<ColorBlindManager> colorBlindManager_;
    engine::RefPtr<BoardBorderEffect> spawnFlash_;
    engine::RefPtr<BoardBorderEffect> newSetFlash_;
    engine::RefPtr<BoardBorderEffect> wallBounceFlash_;
    engine::RefPtr<BoardExpandEffect> expandEffect_;
};

}  // namespace quorvel
