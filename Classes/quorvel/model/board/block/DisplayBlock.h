#pragma once

#include "engine/math/Ease.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/DisplayBlockNode.h"

namespace quorvel {

// A block that the player sees. Neighbours that have been joined look like one piece.
class DisplayBlock : public Block, public GridJoinable {
public:
    // `use64Art`: the small pictures, for blocks drawn at half size or less.
    static DisplayBlock* createWithSpriteSheet(BlockColor color, bool use64Art);
    static DisplayBlock* createWithRenderTexture(BlockColor color);

    // Draws joints between a block and each of the others, or within a list. All must be display blocks.
    static void joinBlock(Block* block, const BlockList& others, bool animate);
    static void joinBlocks(const BlockList& blocks, const BlockList& others, bool animate);

    // The node on stage; parts of a character are attached to it. There is nothing below it.
    virtual engine::Node* getTopSprite() const { return node_->getOptimizedNode(); }
    virtual engine::Node* getBottomSprite() const { return nullptr; }
    virtual bool hasParent() const;
    void addSelf(engine::Node* parent, bool stayHidden) override;
    void removeSelf() override;

    // Its place in the parent's space, in units.
    const engine::Vec2& getGridPosition() const override { return Block::getGridPosition(); }
    virtual engine::Vec2 getPositionOnBoard() const;  // where its cell is
    virtual engine::Vec2 getPosition() const;         // where it is drawn
    virtual void setPosition(const engine::Vec2& position);
    void updatePosition() override;  // to its cell at once, even if it is gliding
    virtual void moveToPosition(float seconds, const engine::Vec2& position, engine::EaseType ease);

    virtual void fadeIn(float seconds);
    virtual void fadeOut(float seconds);
    virtual void blink(float seconds, int times);
    virtual void bob();  // swells and shrinks for ever
    // Shrinks and leaves the stage; the board isn't told. `tintOut`: takes the colour of an empty cell before.
    virtual void delayScaleOutAndRemove(float delay, float seconds, bool tintOut);
    virtual bool isFadingOut() const { return fadingOut_; }
    virtual void stopAllActions();

    // Every other block of a set is a little darker.
    void setColor(BlockColor color, bool animate) override;
    engine::ColorRgb getColorRgb(bool ignoreDarkening) const;
    virtual void refreshColor(bool animate);  // from the active palette; off stage at once
    virtual bool isDarkened() const { return darkened_; }
    virtual void setDarken(bool darken);
    virtual bool trySetDarkened(Block* other);  // as a checkerboard asks, seen from there; false on the same cell
    virtual void setDarkeningEnabled(bool enabled);
    void setParentBlockSet(BlockSet* set) override;

    void redraw(bool refreshJoints) override;  // joints are gone for good
    virtual void refreshColorBlindMode() {}
    void clearColorBlindMode() {}

protected:
    DisplayBlock(BlockColor color, DisplayBlockNode* node);

private:
    engine::RefPtr<DisplayBlockNode> node_;
    bool darkened_ = false;
    bool darkeningEnabled_ = true;
    bool fadingOut_ = false;
};

}  // namespace quorvel
