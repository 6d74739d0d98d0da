/*
 * Dresses a set of blocks with a character made of separate pictures and skeletons. setBlock
 * builds one holder per active entry in parts_; most hang from a block's top sprite, while free
 * ones lie on the scene and are steered by their own HatFollowAction. When the set turns or
 * changes, recalculateTargetBlock picks seats for the parts that may change blocks, and movePart
 * brings them there by a fade or, after lookTo, by a slide. A once-a-second check on the board can
 * send the character to sleep. init must come before setBlock, which reads the definition.
 */
#include "quorvel/view/character/BlockSetCharacter.h"

#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/character/HatFollowAction.h"

#include <algorithm>

namespace quorvel {

using character::AnimationType;
using character::DefinitionEntry;
using character::NodeDefinitionHolder;
using character::PositionType;
using engine::ColorRgb;
using engine::ColorRgbaF;
using engine::SkeletonNode;
using muvex::actionhelper;
using muvex::EventDispatcher;
using muvex::nodehelper;

namespace {

using Algorithm = BestRefrenceBlockAlgorithm;

constexpr int FADE_TAG = 12;
constexpr float MIX_SECONDS = 0.25f;

// Where a part sits, and how many blocks the set needs before it shows. By PositionType.
struct Seat {
    Algorithm algorithm;
    std::size_t minimumBlocks;
};
// Rows are found by the number of the PositionType, so their order has to match the enum. A move
// with two blocks shows the hair and the beak, but the tail, which needs three, stays hidden.
constexpr Seat SEATS[] = {
    {Algorithm::LowestLeft, 3},   // tail
    {Algorithm::LowestRight, 1},  // eye
    {Algorithm::HighestLeft, 2},  // hair
    {Algorithm::LowestRight, 2},  // beak
    {Algorithm::LowestRight, 2},  // eye filler
    {Algorithm::HighestLeft, 0},
};

const Seat& seatOf(const DefinitionEntry* entry) { return SEATS[static_cast<int>(entry->positionType)]; }

ColorRgbaF floatColor(const ColorRgb& color) { return muvex::colorhelper::from(color)->get4F(); }

// Against the board's own turn.
float uprightAngle(BlockDirection direction) {
    // One quarter turn gives (4 - 1) % 4 * 90 = 270 degrees; the remainder turns the 360 of an
    // unturned board into 0.
    return static_cast<float>((4 - BoardMath::getQuarterTurns(direction)) % 4 * 90);
}

float scaleOnScene(engine::Node* node) {
    float scale = 1;
    for (; node && node != running::scene(); node = node->getParent()) {
        scale *= node->getScaleX();
    }
    return scale;
}

SkeletonNode* createSkeleton(const DefinitionEntry* entry) {
    auto* skeleton = SkeletonNode::create("skeleton/" + entry->path + ".json", "skeleton/" + entry->path + ".atlas");
    const auto* normal = entry->findAnimation(AnimationType::Normal);
    for (const auto& animation : entry->animations) {
        // Changes to and from the normal animation are blended, except for sleep. With no normal
        // animation there is nothing to blend with.
        if (!normal || animation.type == AnimationType::Normal || animation.type == AnimationType::Sleep) continue;
        skeleton->setMix(normal->name, animation.name, MIX_SECONDS);
        skeleton->setMix(animation.name, normal->name, MIX_SECONDS);
    }
    return skeleton;
}

}  // namespace

// One part of a character, as it is on the screen.
struct character::NodeDefinitionHolder {
    ~NodeDefinitionHolder() {
        // The handler below captures this holder, but the skeleton can outlive it: removeSelf
        // drops the holders while their nodes are still fading.
        if (skeleton) skeleton->onEvent = nullptr;
    }

    engine::RefPtr<engine::Node> node;  // holds the picture, or is it
    engine::RefPtr<DefinitionEntry> entry;
    engine::RefPtr<HatFollowAction> hat;    // of a part that follows its block over the scene
    engine::RefPtr<SkeletonNode> skeleton;  // null for a picture
    int colorDelta = 0;                     // of the skeleton's slots below
    std::vector<std::string> colorSlots;

    void initializeSkeleton() {
        skeleton->onEvent = [this](const SkeletonNode::Event& event) {
            if (event.name == "applyBlockColor") colorSlots = muvex::stringhelper::split(event.text, ',');
            if (event.name == "rgbDelta") colorDelta = static_cast<int>(event.number);
        };
        // The handler is set first, since events of this animation can name the slots to be
        // coloured. Stepping by zero seconds applies the first pose at once, so the bounds taken
        // next belong to it and the slots can be known before setBlock calls refreshColor.
        skeleton->setAnimation("initialize", false);
        skeleton->update(0);
        skeleton->setContentSize(skeleton->getPoseBounds().size);
    }

    void applyBlockColor(const ColorRgbaF& color) {
        if (skeleton) {
            const ColorRgbaF shade = muvex::colorhelper::from(color)->deltargb(colorDelta)->get4F();
            for (const std::string& name : colorSlots) {
                if (auto* slot = skeleton->findSlot(name)) slot->color = {shade.r, shade.g, shade.b, color.a};
            }
            return;
        }
        const ColorRgb shade = muvex::colorhelper::from(color)->deltargb(entry->rgbDelta)->get3B();
        const engine::Node* parent = node->getParent();
        if (!parent || !parent->isCascadeColorEnabled()) return node->setColor(shade);
        for (const auto& picture : node->getChildren()) picture->setColor(shade);
    }

    // One that wasn't there before opens in its place.
    void slideTo(engine::Node* seat, bool mirrored, bool visible) {
        constexpr float SECONDS = 0.12f;
        const engine::Vec2 middle = engine::Vec2(seat->getContentSize()) / 2;
        engine::Vec2 from = middle;
        // The old place is converted into the new seat's space before the node is moved, so that
        // the slide starts where the part was seen. Without an old parent there is no such place,
        // and the part widens from nothing at the middle.
        if (const engine::Node* before = node->getParent())
            from = seat->convertToNodeSpace(before->convertToWorldSpace(node->getPosition()));
        else
            node->setScaleX(0);
        node->removeFromParent(false);
        node->stopActionByTag(FADE_TAG);
        nodehelper::set(node)->add(seat)->pos(from)->opacity(visible ? 1 : 0);
        auto* slide = actionhelper::newaction()->spawn()->moveto(SECONDS, middle);
        slide->scaleto(SECONDS, mirrored ? -1 : 1, 1)->end()->tag(FADE_TAG)->run(node);
    }
};

BlockSetCharacter::BlockSetCharacter() = default;

BlockSetCharacter::~BlockSetCharacter() {
    // The callbacks hold a plain pointer to this, so they go first. The parts stay on their
    // parents and fade out after the character itself is gone.
    EventDispatcher::deleteListeners(this);
    removeSelf(0, 0.25f);
}

BlockSetCharacter* BlockSetCharacter::createOnShape(const BlockList& blocks, character::Definition* definition) {
    auto* rider = engine::autoreleased(new BlockSetCharacter);
    rider->init(false, definition);
    const BoardMath math;
    // The list must not be empty, as its last block is read here. The parts are made by setBlock,
    // so spreading them over the other blocks can only follow it.
    rider->setBlock(math.getBestBlock(blocks.back(), blocks, BlockDirection::DOWN, Algorithm::HighestLeft));
    rider->getBlock()->getTopSprite()->setLocalZOrder(2);
    rider->recalculateTargetBlock(math, blocks, BlockDirection::DOWN);
    return rider;
}

void BlockSetCharacter::init(bool followBoard, character::Definition* definition) {
    definition_ = definition;
    followsBoard_ = followBoard;
    if (!followBoard) return;
    const auto turn = [this](muvex::Event* event) {
        const auto* direction = dynamic_cast<engine::IntObject*>(event->getSender());
        if (direction) setRotation(static_cast<BlockDirection>(direction->getValue()));
    };
    EventDispatcher::registerListener(QrvEvent::ON_BOARD_ROTATION_START, this, turn);
    EventDispatcher::registerListener(
        QrvEvent::ON_BLOCK_PICKEDUP, this, [this](muvex::Event*) { recalculateTargetBlock(); }, true, true);
}

// --- Its parts ---

void BlockSetCharacter::setBlock(Block* block) {
    block_ = dynamic_cast<DisplayBlock*>(block);
    if (followsBoard_) EventDispatcher::dispatchEvent(QrvEvent::ON_CHARACTER_SETFACEBLOCK, block_);
    if (!block_ || !definition_) return;
    const float sceneScale = scaleOnScene(block_->getTopSprite());
    for (const auto& entry : definition_->getActiveEntries()) addPart(entry, sceneScale);
    refreshColor();
    playAnimation(AnimationType::Normal);
}

void BlockSetCharacter::addPart(DefinitionEntry* entry, float sceneScale) {
    // The holder lives on the heap because the skeleton's handler keeps its address, which must
    // not change when parts_ grows.
    auto& part = *parts_.emplace_back(std::make_unique<NodeDefinitionHolder>());
    part.entry = entry;
    engine::Node* picture = nullptr;
    if (entry->isSkeleton) {
        picture = part.skeleton = createSkeleton(entry);
    } else {
        picture = muvex::spritehelper::newsprite("character/" + entry->path + ".png")->get();
    }
    nodehelper::set(picture)->name(entry->path);

    const bool free = dynamicEntries_ && entry->isDynamic && !entry->isAttachedToBlock;
    if (free) {
        part.node = picture;
        // On the scene the part no longer inherits the scale of the block's parents, so it is
        // multiplied in here and into the offset below: an offset of 10 at a scale of 0.5 becomes
        // 5.
        nodehelper::set(picture)->zorder(entry->zOrder)->scale(sceneScale * entry->scale)->add(running::scene());
        part.hat = engine::autoreleased(new HatFollowAction);
        part.hat->setFollowingNode(picture);
        part.hat->setAlgorithm(getBlockPosition(entry->positionType));
        part.hat->setPositionOffset(entry->pos * sceneScale);
        part.hat->runAction();
    } else {
        engine::Node* seat = block_->getTopSprite();
        // The empty node sits at the block's centre and is what fades, slides and turns. The
        // entry's own position, scale and angle stay on the picture inside, so moving the part to
        // another block doesn't disturb them.
        part.node = engine::Node::create();
        nodehelper::set(part.node)->zorder(entry->zOrder)->add(seat)->center(seat);
        nodehelper::set(picture)->add(part.node)->pos(entry->pos)->scale(entry->scale)->rot(entry->rot);
        nodehelper::set(part.node)->cascadeOpacity(true);
    }

    if (part.skeleton) part.initializeSkeleton();
    if (part.hat) part.hat->setFaceBlock(block_);
}

Algorithm BlockSetCharacter::getBlockPosition(PositionType part) { return SEATS[static_cast<int>(part)].algorithm; }

void BlockSetCharacter::refreshColor() {
    if (!block_) return;
    const ColorRgbaF color = floatColor(block_->getColorRgb(true));
    for (const auto& part : parts_) {
        if (part->skeleton || part->entry->applyBlockColor) part->applyBlockColor(color);
    }
}

void BlockSetCharacter::setRotation(BlockDirection direction) {
    for (const auto& part : parts_) {
        if (part->entry->isAttachedToBlock) part->node->setRotation(uprightAngle(direction));
    }
    // Seats such as highest and lowest depend on the direction, so they are chosen again. That
    // direction is taken from the current set, not from the argument.
    recalculateTargetBlock();
}

void BlockSetCharacter::recalculateTargetBlock() {
    const MainGameBoard* board = running::board();
    const BlockSet* set = board ? board->getCurrentBlockSet() : nullptr;
    if (set && !set->isStopped()) recalculateTargetBlock(board->getMath(), set->getBlocks(), set->getDirection());
}

void BlockSetCharacter::recalculateTargetBlock(const BoardMath& math, const BlockList& blocks,
                                               BlockDirection direction) {
    NodeDefinitionHolder* tail = nullptr;
    for (const auto& part : parts_) {
        // A part on its block that isn't dynamic keeps the seat from setBlock; a free one is moved
        // by its hat.
        if (!part->entry->isAttachedToBlock || !part->entry->isDynamic) continue;
        movePart(*part, math, blocks, direction);
        if (part->entry->positionType == PositionType::Tail) tail = part.get();
    }
    // A tail below the crest would look like a beard.
    if (tail && math.getBestBlock(nullptr, blocks, direction, toItsSide(Algorithm::LowestLeft)) ==
                    math.getBestBlock(nullptr, blocks, direction, toItsSide(Algorithm::HighestLeft))) {
        // Taken off its parent but kept in parts_: the next call seats it again in movePart and
        // then asks the same question, so this has to come after the loop. A set of one block is
        // the simplest case.
        tail->node->removeFromParent();
    }
}

void BlockSetCharacter::lookTo(bool left, const BlockList& blocks) {
    looksAbout_ = true;
    looksLeft_ = left;
    recalculateTargetBlock(BoardMath(), blocks, BlockDirection::DOWN);
}

// Seats are told for one that looks to the right.
Algorithm BlockSetCharacter::toItsSide(Algorithm seat) const {
    if (!looksLeft_) return seat;
    switch (seat) {
        case Algorithm::HighestLeft:
            return Algorithm::HighestRight;
        case Algorithm::LowestLeft:
            return Algorithm::LowestRight;
        case Algorithm::LowestRight:
            return Algorithm::LowestLeft;
        default:
            return seat;
    }
}

// As in a shape like a U: nothing slides through the air.
bool BlockSetCharacter::isGapBetween(const engine::Node* seat, const Block* target, const BlockList& blocks) {
    const auto sitsThere = [seat](const Block* block) {
        const auto* shown = dynamic_cast<const DisplayBlock*>(block);
        return shown && shown->getTopSprite() == seat;
    };
    const auto start = std::ranges::find_if(blocks, sitsThere);
    if (start == blocks.end()) return false;
    // A gap means that no block lies within 0.75 of the halfway point. Between (0, 1) and (2, 1)
    // on a U that point is (1, 1), a full cell from the nearest block. Diagonal neighbours are
    // about 0.71 from theirs, so a part may slide across the corner.
    const engine::Vec2 halfway = (*start)->getGridPosition().midpoint(target->getGridPosition());
    return std::ranges::none_of(blocks,
                                [&](const Block* block) { return block->getGridPosition().distance(halfway) < 0.75f; });
}

void BlockSetCharacter::movePart(NodeDefinitionHolder& part, const BoardMath& math, const BlockList& blocks,
                                 BlockDirection direction) {
    const Seat& seat = seatOf(part.entry);
    auto* target =
        dynamic_cast<DisplayBlock*>(math.getBestBlock(nullptr, blocks, direction, toItsSide(seat.algorithm)));
    if (!target) return;

    if (part.entry->positionType == PositionType::EyeFiller) {
        // It fills the gap between the eye's block and the one above.
        const engine::Vec2 above = target->getGridPosition() + BoardMath::rotateTo(direction, {0, 1});
        const auto found = std::find_if(blocks.begin(), blocks.end(),
                                        [&](const Block* block) { return block->getGridPosition() == above; });
        const auto* neighbour = found == blocks.end() ? nullptr : dynamic_cast<DisplayBlock*>(*found);
        // With no block above, the filler is hidden and keeps its old seat until a later move
        // finds a neighbour and shows it again.
        part.node->setVisible(neighbour != nullptr);
        if (!neighbour) return;
        part.applyBlockColor(floatColor(neighbour->getColorRgb(false)));
    }
    // Comes after the filler's colouring, so a filler with this flag ends with the colour of its
    // own seat.
    if (part.entry->dynamicRgbBlockColor) part.applyBlockColor(floatColor(target->getColorRgb(false)));

    if (looksAbout_) {
        // Taking the part off its seat makes slideTo see no parent, so it opens at the new place
        // instead of crossing the gap.
        if (isGapBetween(part.node->getParent(), target, blocks)) part.node->removeFromParent(false);
        return part.slideTo(target->getTopSprite(), looksLeft_, blocks.size() >= seat.minimumBlocks);
    }
    part.node->removeFromParent(false);
    part.node->stopActionByTag(FADE_TAG);
    nodehelper::set(part.node)->add(target->getTopSprite())->center(target->getTopSprite())->opacity(0);
    if (blocks.size() < seat.minimumBlocks) return;
    actionhelper::newaction()->fadein(0.2f)->tag(FADE_TAG)->run(part.node);
}

void BlockSetCharacter::removeSelf(float delay, float seconds) {
    for (const auto& part : parts_) {
        if (part->hat && running::isRunning()) part->hat->finish();
        if (delay <= 0) part->node->stopActionByTag(FADE_TAG);  // else it may still be coming in
        actionhelper::newaction()->sequence()->delay(delay)->fadeout(seconds)->removeself()->end()->run(part->node);
    }
    // Nodes that have a parent live on until their fade removes them. With parts_ empty, the
    // destructor's own call fades nothing twice.
    parts_.clear();
    endSleepParticle();
    // Without a target the board has gone, and the action with it.
    if (boredAction_ && boredAction_->getTarget()) boredAction_->getTarget()->stopAction(boredAction_);
    boredAction_.reset();
}

// --- What it does ---

void BlockSetCharacter::playAnimation(AnimationType type) {
    for (const auto& part : parts_) {
        // A part that lacks this animation goes on with what it plays. One that runs only once is
        // followed by the looping normal animation, if there is one, so the part doesn't rest on
        // its last frame.
        const auto* animation = part->skeleton ? part->entry->findAnimation(type) : nullptr;
        if (!animation) continue;
        part->skeleton->setAnimation(animation->name, !animation->runOnlyOnce);
        const auto* normal = part->entry->findAnimation(AnimationType::Normal);
        if (animation->runOnlyOnce && normal) part->skeleton->queueAnimation(normal->name, true);
    }
}

void BlockSetCharacter::eatWrongBlock() {
    playAnimation(AnimationType::EatWrongBlock);
    const std::string squawk = "audio/squawk" + std::to_string(engine::uniformInt(1, 3)) + ".mp3";
    muvex::audiohelper::play(squawk, false, true)->volume(0.5f);
}

engine::Node* BlockSetCharacter::createFeathers(BlockColor color) {
    auto* feathers = muvex::Particle::create("particles/feathers.plist", 0.5f);
    feathers->setColors(Block::getColorRGB_4F(color), Block::getColorRGB_4F(color));
    return feathers;
}

void BlockSetCharacter::scheduleBoredAnimationWhenIdle() {
    // One action at most, and the board must already exist, as it carries the action. The callback
    // holds a plain pointer to this, which is why removeSelf stops it.
    if (boredAction_ || !running::board()) return;
    boredAction_ = actionhelper::newaction()
                       ->forever()
                       ->sequence()
                       ->delay(1)
                       ->func([this] { checkRest(); })
                       ->end()
                       ->end()
                       ->runandget(running::board());
}

void BlockSetCharacter::checkRest() {
    if (!block_) return;
    const engine::Vec2 cell = block_->getGridPosition();
    if (cell != std::exchange(lastCell_, cell)) {
        unmovedSeconds_ = 0;
        wakeUp();
        return;
    }
    // The limit is drawn afresh at each check. A count of 5 never exceeds it and 11 surely does,
    // so sleep comes between the sixth and the eleventh check without movement.
    if (++unmovedSeconds_ <= engine::uniformInt(5, 10)) return;
    unmovedSeconds_ = 0;
    goToSleep();
}

void BlockSetCharacter::goToSleep() {
    if (asleep_) return;
    asleep_ = true;
    playAnimation(AnimationType::Sleep);

    const auto eye = std::find_if(parts_.begin(), parts_.end(), [](const auto& part) {
        return part->entry->positionType == PositionType::Eye && part->node->getParent();
    });
    if (eye == parts_.end()) return;
    const engine::Node* node = (*eye)->node;
    sleepParticle_ = muvex::Particle::create("particles/zzz.plist", 0);
    nodehelper::set(sleepParticle_)
        ->rot(node->getRotation())
        ->pos(node->getPosition())
        ->zorder(100)
        ->add(node->getParent());
}

void BlockSetCharacter::wakeUp() {
    // checkRest calls this at each new cell. Without the guard, the normal animation would start
    // again each time and cut others short.
    if (!asleep_) return;
    asleep_ = false;
    playAnimation(AnimationType::Normal);
    endSleepParticle();
    unmovedSeconds_ = 0;
}

void BlockSetCharacter::endSleepParticle() {
    const auto particle = std::exchange(sleepParticle_, nullptr);
    if (!particle) return;
    particle->end();
    actionhelper::newaction()->scaleto(0.1f, 0)->run(particle);
}

}  // namespace quorvel
