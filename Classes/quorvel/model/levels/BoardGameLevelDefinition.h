#pragma once

#include "engine/base/Containers.h"
#include "muvex/utils/Storable.h"
#include "quorvel/model/board/BoardTypes.h"

#include <string>
#include <vector>

namespace engine {
class Dictionary;
}

namespace quorvel {

// Files hold the names "nobounce_iterative" and so on.
enum class BoardStageType : int {
    None = 0,
    NoBounceIterative = 1,  // iterative: the set grows by one block at a time
    SimpleIterative = 2,
    SimpleCollective = 3,  // collective: whole shapes wait on the board
    NoBounceCollective = 4,
    DoubleCollective = 5,  // the next stage's shapes show already
    AllCollective = 6,     // those of all stages do
    BlankCollective = 7,   // and in no colour of their own
};

// One shape that the player has to build.
class BoardStage : public engine::Ref {
public:
    Points points;
    Points vpoints;
    std::vector<Points> spawnPoints;  // the first list is the player's set, the others lie on the board
    BoardStageType type = BoardStageType::SimpleIterative;
    BlockColor color = BlockColor::Orange;
    int blockSetOffset = 0;  // where the set comes in; −1 is anywhere

    static BoardStageType typeFromString(const std::string& name);  // None for a strange name
    static const char* getTypeName(BoardStageType type);
    bool isIterative() const;
    bool isCollective() const;
    virtual void resetFields();
};

// Cells of the board that are blank, or hold spikes.
class BoardGameSpecialBlockSet : public engine::Ref {
public:
    enum class SpecialBlockType : int { Blank = 0, Spike = 1 };

    Points points;
    SpecialBlockType type = SpecialBlockType::Blank;
};

// A level as its file describes it.
class BoardGameLevelDefinition : public engine::Ref, public muvex::Storable {
public:
    using SpecialBlockType = BoardGameSpecialBlockSet::SpecialBlockType;

    engine::Dictionary* toDict() override;
    void fromDict(engine::Dictionary* dictionary) override;
    virtual void save(int level);   // as that level of the current pack
    std::string findFault() const;  // why nobody can play it; empty for a sound level

    virtual int getId() { return id_; }  // the level's number in its pack
    virtual void setId(int id) { id_ = id; }
    virtual int getBoardSize() { return boardSize_; }  // cells per side
    virtual void setBoardSize(int size) { boardSize_ = size; }
    virtual int getMoveConstraint() { return moveConstraint_; }  // moves and drops together; 0: any number
    virtual void setMoveConstraint(int moves) { moveConstraint_ = moves; }
    virtual int getNumMovesTwoStars() { return movesTwoStars_; }
    virtual void setNumMovesTwoStars(int moves) { movesTwoStars_ = moves; }
    virtual int getNumMovesThreeStars() { return movesThreeStars_; }
    virtual void setNumMovesThreeStars(int moves) { movesThreeStars_ = moves; }
    virtual std::string getTag() { return tag_; }  // names a scripted level
    virtual void setTag(const std::string& tag) { tag_ = tag; }
    virtual int getDifficulty() { return difficulty_; }
    virtual void setDifficulty(int difficulty) { difficulty_ = difficulty; }
    virtual bool isPinned() { return pinned_; }
    virtual void setPinned(bool pinned) { pinned_ = pinned; }

    virtual void add(BoardStage* stage) { stages_.pushBack(stage); }
    virtual BoardStage* getBoardStage(int index) { return stages_[static_cast<std::size_t>(index)]; }
    virtual const engine::RefVector<BoardStage>& getBoardStages() { return stages_; }
    virtual int getBoardStageCount() { return static_cast<int>(stages_.size()); }
    virtual bool hasBoardStage(int index) { return index >= 0 && index < getBoardStageCount(); }

    // After these the stages differ from the file's: it has to be read again for another round.
    virtual void setStageIndex(int from, int to);
    void setStagePermutation(const std::vector<int>& order);
    void removeFirstStageIndex();
    bool isStale() const { return stale_; }

    virtual void setSpecialBlocks(SpecialBlockType type, const Points& points);
    virtual engine::RefVector<BoardGameSpecialBlockSet> getSpecialBlocks() { return specialBlocks_; }

private:
    int boardSize_ = 0;
    int id_ = 0;
    int movesRequired_ = 0;  // these two only travel from file to file
    int dropsRequired_ = 0;
    int movesThreeStars_ = 0;
    int movesTwoStars_ = 0;
    int moveConstraint_ = 0;
    std::string tag_;
    bool pinned_ = false;
    int difficulty_ = 0;
    engine::RefVector<BoardStage> stages_;
    engine::RefVector<BoardGameSpecialBlockSet> specialBlocks_;
    bool stale_ = false;
};

}  // namespace quorvel
