#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/character/Definition.h"

#include <memory>
#include <vector>

namespace engine {
class Action;
class Node;
}  // namespace engine

namespace muvex {
class Particle;
}

namespace quorvel {

class BoardMath;
class DisplayBlock;

namespace character {
struct NodeDefinitionHolder;
}

// The little fellow that rides on the falling blocks. Its parts sit on the blocks that suit them, and it takes its
// colours from there. Left alone it falls asleep.
class BlockSetCharacter : public engine::Ref {
public:
    BlockSetCharacter();
    ~BlockSetCharacter() override;

    // On the highest block of a shape that stands on a screen, with its parts spread over the others.
    static BlockSetCharacter* createOnShape(const BlockList& blocks, character::Definition* definition);

    // --- To make any other, in this order ---
    // Off, as on all screens but the board, every part stays on the character's own block until it is moved.
    void setAllowDynamicEntries(bool allow) { dynamicEntries_ = allow; }
    virtual void init(bool followBoard, character::Definition* definition);
    virtual void setBlock(Block* block);  // once
    void scheduleBoredAnimationWhenIdle();

    DisplayBlock* getBlock() const { return block_; }
    virtual void setRotation(BlockDirection direction);  // keeps it upright while the board is turned
    // The set has changed, and parts move to the blocks where they belong now.
    virtual void recalculateTargetBlock();
    virtual void recalculateTargetBlock(const BoardMath& math, const BlockList& blocks, BlockDirection direction);
    // For a shape that flies about: the face looks to that side, and moves there without fading.
    void lookTo(bool left, const BlockList& blocks);
    void refreshColor();
    void removeSelf(float delay, float seconds);  // fades away

    static BestRefrenceBlockAlgorithm getBlockPosition(character::PositionType part);  // the block that it sits on

    // --- What it does ---
    void playAnimation(character::AnimationType type);
    void eatBlock() { playAnimation(character::AnimationType::PickUpBlock); }
    void eatCorrectBlock() { playAnimation(character::AnimationType::Squawk); }
    void eatWrongBlock();
    void noSolutionFound() { playAnimation(character::AnimationType::NoSolution); }
    void goToSleep();
    void wakeUp();
    static engine::Node* createFeathers(BlockColor color);  // a puff of them, which removes itself
    // It takes drops calmly.
    void beginBlockDrop() {}
    void endBlockDrop() {}

private:
    void addPart(character::DefinitionEntry* entry, float sceneScale);
    void movePart(character::NodeDefinitionHolder& part, const BoardMath& math, const BlockList& blocks,
                  BlockDirection direction);
    static bool isGapBetween(const engine::Node* seat, const Block* target, const BlockList& blocks);
    BestRefrenceBlockAlgorithm toItsSide(BestRefrenceBlockAlgorithm seat) const;
    void checkRest();
    void endSleepParticle();

    muvex::AtomicRef<character::Definition*> definition_;
    std::vector<std::unique_ptr<character::NodeDefinitionHolder>> parts_;
    muvex::AtomicRef<DisplayBlock*> block_;
    bool followsBoard_ = false;  // then it is the one that speaks
    bool dynamicEntries_ = false;
    bool looksAbout_ = false;  // it has turned its head once
    bool looksLeft_ = false;

    bool asleep_ = false;
    int unmovedSeconds_ = 0;
    engine::Vec2 lastCell_;
    muvex::AtomicRef<muvex::Particle*> sleepParticle_;
    muvex::AtomicRef<engine::Action*> boredAction_;  // looks once a second whether anything happens; the board runs it
};

}  // namespace quorvel
