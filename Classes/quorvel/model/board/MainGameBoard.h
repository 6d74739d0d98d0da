#pragma once

#include "quorvel/model/board/BoardView.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/board/block/BlockSetFactory.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/solution/BlockSolver.h"

namespace quorvel {

class BoardControl;

// The board that the player plays on: one block set at a time comes in from a side, is moved and dropped within the
// level's limit, and is driven frame by frame by a control. The board counts and tells what happens to it.
class MainGameBoard : public GameBoard {
public:
    static MainGameBoard* create(int width, int height);  // in cells; without init() and initBoard()
    ~MainGameBoard() override;

    void initBoard() override;
    void transitionGameIn() override;
    void transitionGameOut() override;
    void cleanupBoard() override;
    void reset() override;
    using GameBoard::update;
    void update() override;  // one frame

    // --- The player's moves. At the move limit each of them ends the level instead ---
    void moveLeft();
    void moveRight();
    void dropDown();  // towards the centre
    void dropUp();
    void makeMove(BlockSolver::AdvancedByAction action);  // the one of these that it stands for
    bool verifyMovesConstraint();                         // false, and the level is lost, when no move is left

    bool isBlockSpeedFalling() const { return isSpeedMove() || droppingDown_ || droppingUp_; }
    bool isBoardEnabled() const { return inputEnabled_ && !isBlockSpeedFalling(); }
    bool isDroppingDown() const { return droppingDown_; }
    bool isDroppingUp() const { return droppingUp_; }
    bool isInputEnabled() const { return inputEnabled_; }  // from half a second after a new set
    void setInputEnabled(bool enabled) { inputEnabled_ = enabled; }
    bool isUpdateEnabled() const { return updateEnabled_; }  // off while a screen covers the game
    void setUpdateEnabled(bool enabled) { updateEnabled_ = enabled; }

    int getMoveCount() const { return moveCount_; }
    int getDropCount() const { return dropCount_; }
    void setMoveCounts(int moves, int drops);
    int getMoveConstraint() const { return moveLimit_; }
    void setMoveConstraint(int moves) { moveLimit_ = moves; }  // moves and drops together; 0: any number

    // --- Block sets ---
    BlockSetFactory* getBlockSetFactory() const { return factory_; }
    // The factory's next one comes in. False when it is stuck at the edge, or there is none.
    bool generateNewBlockSet();
    void setBlockSetState(BlockSetState* state);
    void updateScreenFacingRotation();  // turns the board on the screen so that the set falls down
    engine::Vec2 getTransformedPos(const engine::Vec2& cell) const;
    void removeAllSpawnedBlocks();  // whatever lies loose

    // --- Cells that the level wants filled ---
    void addCompletionBlock(int x, int y, BlockColor color);
    bool isGameComplete() const;
    void flickerBadBlocks();  // those that lie elsewhere
    std::vector<engine::Sprite*> getSpikeBlockSprites() const;

    // --- Who steers ---
    BoardControl* getControl() const { return control_; }
    void setControl(BoardControl* control);  // null: nobody
    void setDefaultManualControl();          // the player

    // --- What is seen ---
    BoardView* getView() const { return view_; }  // from initBoard() on
    BlockSetCharacter* getCharacter() const { return view_->getCharacter(); }
    void createCharacter() { view_->createCharacter(); }  // on the set's last block
    void removeCharacter(float delay, float seconds) { view_->removeCharacter(delay, seconds); }
    void displayMessageOverhead(const std::string& text);       // a heart, whatever the text
    void displayHelloMessageOverhead(const std::string& text);  // empty: a greeting
    engine::Size getVisibleBlocksContentSize() const;           // without the border, in units
    ColorBlindManager* getColorBlindManager() { return view_->getColorBlindManager(); }
    void refreshColorBlindMode();
    // This board shows neither a score nor the charge of power-ups, and turns whenever its set does.
    void addScoreParticle(Block*) {}
    void setDimFillRatio(float) {}
    void setRotationEnabled(bool) {}

    // --- What the moving set reports ---
    void movedDown() override;
    void movedLeft() override;
    void movedRight() override;
    void turnAround(BlockSet* set) override;
    void wallDetected(BlockSet* set, BlockDirection way, bool force) override;
    void nonRegularBlockCollisionDetected(BlockSet* set, BlockDirection way, BlockType type,
                                          const BlockList& blocks) override;
    void pickedUpHoveringBlock() override;
    void blockStopped(BlockSet* set) override;
    void ringsFormed(const std::vector<int>& radii) override;
    void gameOver() override;
    void speedMove() override;
    void stopSpeedMove() override;
    BlockColor currentColor() const override;
    void checkHintBlocks();  // the set wipes the marks of a drawn hint away

private:
    MainGameBoard(int width, int height);
    bool canMoveSideways();
    bool canDrop();
    bool beginDrop(BlockDirection way);
    void endDrop();
    void movedSideways();
    void countIfMoved(int& counter);

    bool droppingDown_ = false;
    bool droppingUp_ = false;
    bool updateEnabled_ = true;
    bool inputEnabled_ = false;
    bool singleBlockSet_ = false;  // the current set came in alone and hasn't been greeted
    bool movedDownOnce_ = false;
    int moveCount_ = 0;
    int dropCount_ = 0;
    int moveLimit_ = 0;
    engine::Vec2 lastCountedPosition_;
    Points completionCells_;

    engine::RefPtr<BlockSetFactory> factory_;
    engine::RefPtr<BoardControl> control_;
    engine::RefPtr<BoardView> view_;
    engine::RefPtr<engine::Ref> previewMonitor_;  // stands for the shape preview in the search's list of listeners
};

}  // namespace quorvel
