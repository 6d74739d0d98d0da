#pragma once

#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/progress/LevelGrade.h"

#include <vector>

namespace muvex {
class Particle;
}

namespace quorvel {

class BlockSetCharacter;
class BlockShapeNode;
class BoardStage;
class GameLevelId;

// Comes in from the right when a level is done: its shapes bounce, a ring fills up, and the player gets one to three
// stars, which are stored here.
class GameplayCompleteLayer : public engine::Layer {
public:
    // The moves of the best solutions of a level, added up over its stages, and how many solutions there are.
    static void getSolutionMoveCountsFromLevel(const GameLevelId* level, std::vector<int>& moveCounts,
                                               int& solutionCount);

    GameplayCompleteLayer(int moves, const std::vector<int>& solutionMoveCounts, int solutionCount);
    ~GameplayCompleteLayer() override;
    bool init() override;
    void onExit() override;

    virtual bool onBackButton();
    virtual engine::Node* getBlockShapeNode();          // that of the last stage; null when there is none
    void continueLevel();                               // leaves for the next level
    void fadeOutAndCall(engine::FiniteAction* action);  // it, or nothing, happens while the playing scene returns

private:
    struct Row;

    void comeIn();
    void addBottomPanel();
    void addShapes();
    void addShape(BoardStage* stage, const Row& row, float offset);
    void addCharacter();
    void addBubbles();
    void showResults(engine::Node* ring);
    void showRating(engine::Node* bubble);
    void revealStars(engine::Node* card);
    void stopConfetti();

    const LevelGrade grade_;
    float shapeWidth_ = 0;  // units; 0 without shapes
    bool leaving_ = false;
    std::vector<muvex::AtomicRef<muvex::Particle*>> confetti_;
    muvex::AtomicRef<BlockSetCharacter*> character_;
    muvex::AtomicRef<BlockShapeNode*> blockShapeNode_;
};

}  // namespace quorvel
