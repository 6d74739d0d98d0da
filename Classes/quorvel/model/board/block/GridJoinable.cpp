#include "quorvel/model/board/block/GridJoinable.h"

#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/board/block/GridJoinableJoiningContext.h"

#include <cmath>
#include <cstdlib>

namespace quorvel {

using engine::Sprite;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

// Where the corners lie among the nine cells.
constexpr struct { int x, y; } CORNERS[] = {{0, 0}, {2, 0}, {2, 2}, {0, 2}};

// The pictures point right and to the lower right.
float sideAngle(int dx, int dy) { return dx == 1 ? 0 : dy == -1 ? 90 : dx == -1 ? 180 : 270; }

float cornerAngle(int dx, int dy) { return dy < 0 ? (dx > 0 ? 0 : 90) : (dx < 0 ? 180 : 270); }

// --- Joints in a batch ---

Sprite* addToBatch(engine::SpriteBatch* batch, const char* large, const char* small, bool use64Art, float angle) {
    auto* joint = spritehelper::newsprite(use64Art ? small : large)->getsprite();
    nodehelper::set(joint)->scale(use64Art ? 1 : 0.5f)->rot(angle)->add(batch);
    return joint;
}

// Comes out from under the block.
void slideIn(Sprite* joint, const Vec2& direction, actionhelper* action) {
    const Vec2 way = direction * (nodehelper::width(joint) * 0.3f);
    joint->setPosition(joint->getPosition() - way);
    joint->setOpacity(0);
    action->spawn()->moveby(0.2f, way)->easesineout()->fadein(0.2f)->easesineout()->end();
}

// --- Joints in a texture ---

Sprite* newBakedJoint(const char* image, float angle) {
    auto* joint = spritehelper::newsprite(image)->getsprite();
    nodehelper::set(joint)->rot(angle)->pos(Vec2(joint->getContentSize()) * 0.5f);
    return joint;
}

// In white: the colour is that of the texture's sprite.
void bake(engine::RenderTexture* texture, Sprite* joint) {
    const engine::RefPtr<Sprite> alive(joint);
    joint->removeFromParent();
    joint->setColor(engine::ColorRgb::WHITE);
    texture->begin();
    joint->visit();
    texture->end();
}

void showOnTexture(engine::RenderTexture* texture, Sprite* joint) {
    joint->setColor(texture->getSprite()->getColor());
    texture->getSprite()->addChild(joint);
}

}  // namespace

// --- BooleanMask ---

int BooleanMask::createKey() {
    static int next = 1;
    muvex::Assertion::make(next <= 30);
    return 1 << next++;
}

bool BooleanMask::set(int key, bool) {
    const int before = value_;
    value_ |= key;
    return value_ != before;
}

// --- GridJoinable ---

bool GridJoinable::tryJoin(GridJoinable* a, GridJoinable* b, GridJoinableJoiningContext* context) {
    if (!isJoinable(a, b, false)) return false;
    const Vec2 way = b->getGridPosition() - a->getGridPosition();
    const int dx = static_cast<int>(way.x), dy = static_cast<int>(way.y);
    a->createSideJoint(dx, dy, context);
    b->createSideJoint(-dx, -dy, context);
    return true;
}

bool GridJoinable::isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly) {
    const Vec2 way = b->getGridPosition() - a->getGridPosition();
    const int dx = std::abs(static_cast<int>(way.x)), dy = std::abs(static_cast<int>(way.y));
    return dx <= 1 && dy <= 1 && dx + dy > 0 && (!sidesOnly || dx + dy == 1);
}

int GridJoinable::getJointKey(int x, int y) {
    // One table for everybody, since masks are copied from one to another.
    static const auto keys = [] {
        std::array<int, 9> all;
        for (int& key : all) key = BooleanMask::createKey();
        return all;
    }();
    return keys[3 * x + y];
}

void GridJoinable::setJoinMask(const BooleanMask& mask) {
    joined_ = mask;
    cornerCounts_ = {};
}

void GridJoinable::createSideJoint(int dx, int dy, GridJoinableJoiningContext* context) {
    const int x = dx + 1, y = dy + 1;
    if (!setJointFlag(x, y, true)) return;

    if (std::abs(dx) + std::abs(dy) == 1) _createSideJoint(dx, dy, context);
    for (std::size_t i = 0; i < cornerCounts_.size(); ++i) {
        const auto& corner = CORNERS[i];
        const bool touches = std::abs(corner.x - x) <= 1 && std::abs(corner.y - y) <= 1;
        if (touches && ++cornerCounts_[i] == 3) _createCornerJoint(corner.x - 1, corner.y - 1, context);
    }
}

void GridJoinable::_createSideJoint(int dx, int dy, GridJoinableJoiningContext* context) {
    createSide_(dx, dy, sideAngle(dx, dy), Vec2(static_cast<float>(dx), static_cast<float>(dy)), context);
}

void GridJoinable::_createCornerJoint(int dx, int dy, GridJoinableJoiningContext* context) {
    createCorner_(dx, dy, cornerAngle(dx, dy), context);
}

void GridJoinable::setCreationFunction(CreateCorner corner, CreateSide side) {
    createCorner_ = std::move(corner);
    createSide_ = std::move(side);
}

GridJoinable::CreateCorner GridJoinable::getCreateCornerJointFunction(engine::SpriteBatch* batch, bool use64Art) {
    return [=](int, int, float angle, GridJoinableJoiningContext* context) {
        Sprite* joint = addToBatch(batch, "block_corner_128.png", "block_corner_64.png", use64Art, angle);
        if (!context->isAnimated()) return;
        joint->setOpacity(0);
        actionhelper::newaction()->fadein(0.5f)->easesineout()->run(joint);
    };
}

GridJoinable::CreateSide GridJoinable::getCreateSideJointFunction(engine::SpriteBatch* batch, bool use64Art) {
    return [=](int, int, float angle, const Vec2& direction, GridJoinableJoiningContext* context) {
        Sprite* joint = addToBatch(batch, "block_side_128.png", "block_side_64.png", use64Art, angle);
        if (!context->isAnimated()) return;
        auto* action = actionhelper::newaction();
        slideIn(joint, direction, action);
        action->run(joint);
    };
}

GridJoinable::CreateCorner GridJoinable::getCreateCornerJointFunction(engine::RenderTexture* texture) {
    return [=](int, int, float angle, GridJoinableJoiningContext* context) {
        Sprite* joint = newBakedJoint("block_corner_64.png", angle);
        if (!context->isAnimated()) return context->queue(texture, joint);
        showOnTexture(texture, joint);
        joint->setOpacity(0);
        actionhelper::newaction()
            ->sequence()
            ->fadein(0.5f)
            ->easesineout()
            ->func([=] { bake(texture, joint); })
            ->end()
            ->run(joint);
    };
}

GridJoinable::CreateSide GridJoinable::getCreateSideJointFunction(engine::RenderTexture* texture) {
    return [=](int, int, float angle, const Vec2& direction, GridJoinableJoiningContext* context) {
        Sprite* joint = newBakedJoint("block_side_64.png", angle);
        if (!context->isAnimated()) return context->queue(texture, joint);
        showOnTexture(texture, joint);
        auto* action = actionhelper::newaction()->sequence();
        slideIn(joint, direction, action);
        action->func([=] { bake(texture, joint); })->end()->run(joint);
    };
}

}  // namespace quorvel
