/*
 * Shows a block by means of a node with a top sprite and sometimes a bottom one: places it,
 * animates it, colours it and joins it to others. Glides and tints run as tagged actions on the
 * top sprite, so that a new one can end its predecessor and leave other actions alone. Shades form
 * a chequered pattern, since a block derives its own from that of another block and the distance
 * between them.
 */
#include "quorvel/model/board/block/DisplayBlock.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/BlockSet.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;

namespace {

constexpr int TINT_TAG = 7301;   // the change of colour under way
constexpr int GLIDE_TAG = 7302;  // and that of place
constexpr int DARKER = -10;      // of 255

}  // namespace

DisplayBlock* DisplayBlock::createWithSpriteSheet(BlockColor color, bool use64Art) {
    return engine::autoreleased(new DisplayBlock(color, SpriteBatchDisplayBlockNode::create(use64Art)));
}

DisplayBlock* DisplayBlock::createWithRenderTexture(BlockColor color) {
    return engine::autoreleased(new DisplayBlock(color, RenderTextureDisplayBlockNode::create()));
}

DisplayBlock::DisplayBlock(BlockColor color, DisplayBlockNode* node) : Block(color), node_(node) {
    node->setGridJoinable(this);
    node->setColor(getColorRgb(false));
    node->init();
    // Within a constructor this class's version runs whatever the subclass, and the qualified name
    // makes that plain.
    DisplayBlock::redraw(false);
}

void DisplayBlock::joinBlock(Block* block, const BlockList& others, bool animate) {
    if (!dynamic_cast<DisplayBlock*>(block)) return;  // on a board that nobody sees
    auto* context = GridJoinableJoiningContext::create(animate);
    for (Block* other : others) {
        // Only `block` has been checked: the others must be display blocks as well, since these
        // casts check nothing. One context serves the joins with all of them and is finished once,
        // after the last.
        GridJoinable::tryJoin(static_cast<DisplayBlock*>(block), static_cast<DisplayBlock*>(other), context);
    }
    context->finish();
}

void DisplayBlock::joinBlocks(const BlockList& blocks, const BlockList& others, bool animate) {
    for (Block* block : blocks) joinBlock(block, others, animate);
}

// --- On stage ---

bool DisplayBlock::hasParent() const { return getTopSprite()->getParent() != nullptr; }

void DisplayBlock::addSelf(engine::Node* parent, bool stayHidden) {
    parent->addChild(getTopSprite(), 1);
    // With `stayHidden` the sprite is on stage but fully transparent until something fades it in.
    getTopSprite()->setOpacity(0);
    if (!stayHidden) fadeIn(0.5f);
}

void DisplayBlock::removeSelf() {
    getTopSprite()->removeFromParent();
    if (auto* bottom = getBottomSprite()) bottom->removeFromParent();
}

Vec2 DisplayBlock::getPositionOnBoard() const { return middleOf(getGridPosition()); }

Vec2 DisplayBlock::getPosition() const { return getTopSprite()->getPosition(); }

void DisplayBlock::setPosition(const Vec2& position) { getTopSprite()->setPosition(position); }

void DisplayBlock::updatePosition() {
    // A glide still under way would overwrite the new position in the next frame.
    getTopSprite()->stopActionByTag(GLIDE_TAG);
    setPosition(getPositionOnBoard());
}

void DisplayBlock::moveToPosition(float seconds, const Vec2& position, engine::EaseType ease) {
    getTopSprite()->stopActionByTag(GLIDE_TAG);
    actionhelper::newaction()->moveto(seconds, position)->ease(ease)->tag(GLIDE_TAG)->run(getTopSprite());
}

void DisplayBlock::fadeIn(float seconds) { actionhelper::newaction()->fadein(seconds)->run(getTopSprite()); }

void DisplayBlock::fadeOut(float seconds) { actionhelper::newaction()->fadeout(seconds)->run(getTopSprite()); }

void DisplayBlock::blink(float seconds, int times) {
    for (engine::Node* sprite : {getTopSprite(), getBottomSprite()}) {
        if (sprite) actionhelper::newaction()->blink(seconds, times)->run(sprite);
    }
}

void DisplayBlock::bob() {
    for (engine::Node* sprite : {getTopSprite(), getBottomSprite()}) {
        if (!sprite) continue;
        // A round takes 1.5 seconds and repeats without end. It has no tag, so stopping a glide or
        // a tint leaves it running.
        actionhelper::newaction()->forever()->sequence()->scaleto(1, 1.25f)->scaleto(0.5f, 1)->end()->end()->run(
            sprite);
    }
}

void DisplayBlock::delayScaleOutAndRemove(float delay, float seconds, bool tintOut) {
    fadingOut_ = true;
    // It may be on its way to this cell, and stretched.
    updatePosition();
    getTopSprite()->setScale(SpriteBatchDisplayBlockNode::SCALE);
    if (tintOut) {
        // Runs beside the shrinking below and ends halfway through the whole time: with a delay of
        // 0.4 and 0.2 seconds, the tint lasts from 0.2 to 0.3 and the shrinking from 0.4 to 0.6.
        actionhelper::newaction()
            ->sequence()
            ->delay(delay * 0.5f)
            ->targeted(node_)
            ->tintto(seconds * 0.5f, getColorRGB(BlockColor::Blank))
            ->end()
            ->end()
            ->run(getTopSprite());
    }
    actionhelper::newaction()->sequence()->delay(delay)->scaleto(seconds, 0)->removeself()->end()->run(getTopSprite());
}

void DisplayBlock::stopAllActions() {
    getTopSprite()->stopAllActions();
    if (auto* bottom = getBottomSprite()) bottom->stopAllActions();
}

// --- Colour ---

void DisplayBlock::setColor(BlockColor color, bool animate) {
    data_.color = color;
    refreshColor(animate);
}

engine::ColorRgb DisplayBlock::getColorRgb(bool ignoreDarkening) const {
    const engine::ColorRgb color = getColorRGB(getColor());
    const bool plain = ignoreDarkening || !darkened_ || !darkeningEnabled_;
    return plain ? color : muvex::colorhelper::from(color)->deltargb(DARKER)->get3B();
}

void DisplayBlock::refreshColor(bool animate) {
    // An older tint would go on changing the colour, so it ends even when the new colour is set at
    // once. That happens off stage too, where an action wouldn't advance.
    getTopSprite()->stopActionByTag(TINT_TAG);
    if (!animate || !getTopSprite()->isRunning()) return node_->setColor(getColorRgb(false));
    actionhelper::newaction()
        ->targeted(node_)
        ->tintto(0.3f, getColorRgb(false))
        ->end()
        ->tag(TINT_TAG)
        ->run(getTopSprite());
}

void DisplayBlock::setDarken(bool darken) {
    if (darkened_ == darken) return;
    darkened_ = darken;
    refreshColor(true);
}

bool DisplayBlock::trySetDarkened(Block* other) {
    const Vec2 way = other->getGridPosition() - getGridPosition();
    const int distance = static_cast<int>(std::abs(way.x) + std::abs(way.y));
    // Two blocks on one cell, or a block compared with itself, say nothing about the shade; the
    // caller can try another.
    if (distance == 0) return false;
    // An odd distance means opposite shades, an even one the same. From (2, 3) to (4, 4) it is 3,
    // so beside a darkened block there this one is plain.
    setDarken((distance % 2 == 1) != static_cast<DisplayBlock*>(other)->isDarkened());
    return true;
}

void DisplayBlock::setDarkeningEnabled(bool enabled) {
    // The shade itself is kept while darkening is off, so switching it on again brings the pattern
    // back.
    darkeningEnabled_ = enabled;
    refreshColor(false);
}

void DisplayBlock::setParentBlockSet(BlockSet* set) {
    Block::setParentBlockSet(set);
    // A block that leaves its set keeps its shade. One that joins needs a single other block to go
    // by, and passes over itself if it is listed already.
    if (!set) return;
    for (Block* block : set->getBlocks()) {
        if (trySetDarkened(block)) return;
    }
}

void DisplayBlock::redraw(bool refreshJoints) {
    node_->resetDisplay();
    node_->setColor(getColorRgb(false));
    // The constructor leaves the joints out, as a new block has not been joined to anything.
    if (refreshJoints) {
        refreshSides(false);
        refreshCorners(false);
    }
    refreshColorBlindMode();
}

}  // namespace quorvel
