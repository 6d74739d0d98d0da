#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

#include <string>

namespace quorvel {

class BlockSet;
class BlockSetCharacter;
class ColorBlindManager;

// What is seen on and round the playing board beside its blocks. Most of it follows the board's events; this is what
// no event tells of.
class BoardView : public engine::Ref {
public:
    virtual void stop() = 0;  // the level is left: further events are another board's

    virtual bool turnToFace(BlockDirection direction) = 0;  // false when the board doesn't begin to turn
    virtual void showWallBounce(const BlockSet* set, BlockDirection way) = 0;
    virtual void showSplash(const engine::Vec2& cell, BlockColor color) = 0;
    virtual void showBurst(const engine::Vec2& cell, BlockColor color, float delay) = 0;  // of a finished shape
    // The last shape of the level is done. Its first block goes after `delay` seconds, each other one `pause` later.
    virtual void celebrate(const BlockSet* set, float delay, float pause) = 0;
    virtual void showStopped(const BlockSet* set) = 0;
    virtual ColorBlindManager* getColorBlindManager() = 0;

    // --- The bird that rides on the set; without one these do nothing ---
    virtual BlockSetCharacter* getCharacter() const = 0;
    virtual void createCharacter() = 0;
    virtual void removeCharacter(float delay, float seconds) = 0;
    virtual void showBlockEaten() = 0;
    virtual void showWrongBlockEaten() = 0;
    virtual void showSetRecolored() = 0;  // and grown by the blocks whose colour it took
    virtual void showHeart() = 0;
    virtual void sayHello(const std::string& text) = 0;  // in a moment
    virtual float getSecondsOfGreeting() const = 0;      // until it has spoken; 0 when it doesn't
    virtual void introduce() = 0;                        // the shape to build, then the set that the player moves

    // --- The shapes to build, above the board; each goes by the index of its stage ---
    virtual void showShape(int stage, const Points& shape, BlockColor color) = 0;
    virtual void showOnlyShape(int stage, const Points& shape, BlockColor color, bool ofSolution) = 0;
    virtual void showShapeOfSolution(const Points& shape) = 0;  // the one on show turns to lie like that
    virtual void removeShape(int stage) = 0;
    virtual void removeAllShapes() = 0;
};

}  // namespace quorvel
