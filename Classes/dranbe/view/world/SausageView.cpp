/*
 * Draws a sausage from its physics bodies and plays what happens to it. Creation makes one picture
 * for each body and puts follow() on the game loop, which from then on moves the pieces, trail and
 * flames, notices when the sausage gets stuck and redraws the gleam. Pieces live in the container,
 * whereas trail and flames are children of the world, so remove() has to take those away
 * separately. It also has to leave the loop before anything else moves the pieces.
 */
#include "dranbe/view/world/SausageView.h"

#include "common/path/PathPositionIterator.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "dranbe/view/effects/Sparkles.h"
#include "engine/base/Random.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/MotionStreak.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <utility>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

using model::Sausage;

namespace {

constexpr int FROST_COLOR = 0x81E7F7;
constexpr int MIDDLE_PIECE = Sausage::BODIES / 2;

// Takes 2.05 seconds in all, the same as the frost and the delay before the thaw in freeze().
void chill(Node* node, int color, const ColorRgb& thawed) {
    actionhelper::newaction()->sequence()->tintto(1, rgb(color))->delay(1)->tintto(0.05f, thawed)->end()->run(node);
}

}  // namespace

SausageView* SausageView::create(Node* world, Sausage* sausage, int streakZOrder, const Node* hole) {
    auto* view = autoreleased(new SausageView);
    view->world_ = world;
    view->sausage_ = sausage;
    view->thickness_ = 2 * sausage->getRadius();
    view->color_ = rgb(sausage->isDouble() ? 0xF47B51 : getDefaultSausageColor());
    view->container_ = nodehelper::set(Node::create())->zorder(sausage->zOrder)->get();
    // The container gets its parent before it has any pieces: the clip of the hole for the first
    // second, or the world at once.
    if (hole) {
        view->comeOutOf(hole);
    } else {
        world->addChild(view->container_);
    }
    view->streak_ = MotionStreak::create(0.2f, 1, view->thickness_ / 2, rgb(0xF4F4F4), "streak.png");
    world->addChild(view->streak_, streakZOrder);
    for (int i = 0; i < Sausage::BODIES; ++i) view->addPiece(i);

    // Once straight away, so that the pieces are never seen away from their bodies. The callback
    // holds a bare pointer to the view, and remove() takes it off the loop by the same key.
    view->follow();
    Mvc::model()->getLoop()->addUpdatable(view, [view](float) { view->follow(); });
    return view;
}

void SausageView::addPiece(int index) {
    Node* piece =
        spritehelper::newsprite("sausagePiece.png")->sth(thickness_)->color(color_)->zorder(1)->add(container_)->get();
    pieces_.push_back(piece);
    // A double sausage is two halves, each with both ends. With 12 bodies, for example, a single
    // one has ends at 0 and 11, a double one at 0, 5, 6 and 11.
    const int length = sausage_->isDouble() ? MIDDLE_PIECE : Sausage::BODIES;
    if (index % length == 0) addEnd(piece, true);
    if (index % length == length - 1) addEnd(piece, false);
    // Grooves go on every third piece, starting from the second: 1, 4, 7, 10 and so on.
    if (!sausage_->isDouble() || index % 3 != 1) return;

    spritehelper::newsprite("sausageGroove.png")->color(0xDD582A)->zorder(2)->add(piece)->center(nullptr);
    decorations_.push_back(spritehelper::helper()->stwparentaware(0.6f * thickness_)->get());
    // Above its neighbours at 1, which would otherwise cover parts of the groove.
    piece->setLocalZOrder(2);
}

// The end lies behind its piece and is anchored near one side of its picture, so part of it is
// hidden under the disc. The turn of 90 degrees either way points it outwards.
void SausageView::addEnd(Node* piece, bool atTop) {
    spritehelper::newsprite("sausageEnd.png")->color(color_)->zorder(-1)->add(piece)->sthparentaware(0.7f * thickness_);
    ends_.push_back(spritehelper::helper()
                        ->anchor({0.8f, 0.5f})
                        ->rot(atTop ? 90 : -90)
                        ->posrparent({0.5f, atTop ? 1.0f : 0.0f})
                        ->get());
}

// For its first second it is seen only in the hole and in front of it.
void SausageView::comeOutOf(const Node* hole) {
    // The stencil reaches 600 points forward from the middle of the hole and 200 to each side,
    // turned with the hole. The circle adds the hole itself.
    primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({0, -200, 600, 400});
    Node* stencil = primitivehelper::helper()->pos(hole->getPosition())->rot(hole->getRotation())->get();
    spritehelper::newsprite("circle.png")->sx(hole->getScaleX())->sy(hole->getScaleY())->add(stencil);
    ClippingNode* clip = ClippingNode::create(stencil);
    // Keeps the transparent corners of the circle's picture out of the stencil.
    clip->setAlphaThreshold(0.5f);
    clip->addChild(container_);
    world_->addChild(clip, container_->getLocalZOrder());

    const auto leave = [clip, container = container_] {
        // The sausage may have been removed within that second, and then it mustn't be put back.
        if (container->getParent() != clip) return;
        // Without cleanup, so that actions running on the container, such as a thaw, go on. It has
        // to leave before the clip removes itself, or it would vanish with it.
        container->removeFromParent(false);
        clip->getParent()->addChild(container);
    };
    actionhelper::newaction()->sequence()->delay(1)->func(leave)->removeself()->end()->run(clip);
}

void SausageView::follow() {
    const auto& bodies = sausage_->getBodies();
    // Without bodies everything stays where it was last drawn.
    if (bodies.empty()) return;
    for (std::size_t i = 0; i < bodies.size(); ++i) b2::sync(bodies[i], pieces_[i]);
    streak_->setPosition(pieces_[MIDDLE_PIECE]->getPosition());
    for (const auto& [flame, piece] : flames_) flame->setSourcePosition(piece->getPosition());
    // True only in the frame in which it gets stuck: exchange() returns the old false and stores
    // the new true. In the next frame it returns true, and nothing is shown.
    if (!std::exchange(attached_, sausage_->isStuck()) && attached_) showHit();
    if (!sausage_->isDouble()) drawHighlight();
}

void SausageView::showHit() {
    Particle* burst = Particle::create("particles/shatter.plist", -1, false);
    burst->setColors(ColorRgbaF(color_), ColorRgbaF(color_, 0));
    nodehelper::set(burst)->scale(0.2f)->pos(sausage_->getAttachPoint())->zorder(sausage_->zOrder)->add(world_);
    burst->start();
    // A frozen sausage gets no flash, whose tint would clash with the one from chill().
    if (sausage_->isFrozen()) return;
    for (Node* piece : pieces_) {
        piece->setColor(colorhelper::from(color_)->deltargb(65)->get3B());
        actionhelper::newaction()->tintto(0.15f, color_)->run(piece);
    }
}

// A dash and a dot, made of dots that are used again in every frame.
void SausageView::drawHighlight() {
    std::vector<Vec2> line;
    for (const Node* piece : pieces_) line.push_back(piece->getPosition() + Vec2(0, 0.2f * thickness_));
    common::PathPositionIterator walk(std::move(line));

    std::size_t used = 0;
    // With a thickness of 32 the dots are 6.4 high and 2 apart, so they run together into a line.
    // The cap of 200 steps bounds the work in a frame and reaches 12.5 thicknesses.
    for (int steps = 0; !walk.isAtEnd() && steps < 200; ++steps, walk.advanceForward(thickness_ / 16)) {
        const float share = walk.getPathProgress();
        // The dash runs from 0.1 to 0.6 of the path and the dot from 0.85 to 0.95.
        if (share <= 0.1f || share >= 0.95f || (share > 0.6f && share < 0.85f)) continue;
        // A new dot is made only when the line needs more than ever before; those left over are
        // hidden below.
        if (used == decorations_.size()) {
            spritehelper::newsprite("sausagePiece.png")
                ->sth(0.2f * thickness_)
                ->color(getDefaultSausageHighlightColor())
                ->zorder(2);
            decorations_.push_back(spritehelper::helper()->add(container_)->get());
        }
        decorations_[used++]->setPosition(walk.getPoint());
    }
    for (std::size_t i = 0; i < decorations_.size(); ++i) decorations_[i]->setVisible(i < used);
}

void SausageView::remove(bool animated) {
    Mvc::model()->getLoop()->removeUpdatable(this);
    for (const auto& flame : flames_) flame.first->removeFromParent();
    streak_->removeFromParent();
    if (!animated) return container_->removeFromParent();

    // It shrinks and turns about its own middle.
    Vec2 middle;
    for (const Node* piece : pieces_) middle += piece->getPosition() / pieces_.size();
    // Children move back by as much as the container moves forward, so nothing jumps. Pieces at
    // (100, 200) and (100, 240) have their middle at (100, 220) and end up at (0, -20) and (0,
    // 20).
    for (Node* child : container_->getChildren()) child->setPosition(child->getPosition() - middle);
    container_->setPosition(middle);
    actionhelper::newaction()->sequence()->spawn()->scaleto(0.25f, 0)->easebackin();
    actionhelper::helper()->moveby(0.25f, Vec2{uniformFloat(0, 5), uniformFloat(0, 5)});
    actionhelper::helper()
        ->rotateby(0.25f, uniformFloat(0, 90))
        ->easebackin()
        ->end()
        ->removeself()
        ->end()
        ->run(container_);
}

void SausageView::setZOrder(int z) {
    container_->setLocalZOrder(z);
    // While it comes out of a hole the clip is the world's child, so its order is the one that
    // counts. The container keeps the same order for when it moves over.
    if (Node* clip = container_->getParent(); clip != world_) clip->setLocalZOrder(z);
    streak_->setLocalZOrder(z);
}

void SausageView::pinch() {
    for (Node* piece : pieces_) {
        // Pieces are scaled to the sausage's thickness, so each swells from its own scale and
        // returns to that, not to 1.
        const float scale = piece->getScale();
        actionhelper::newaction()->sequence()->scaleto(0.1f, 1.2f * scale)->scaleto(0.2f, scale)->end()->run(piece);
    }
}

// Each piece gets a cloud and a fireball just behind the sausage. They are the world's children,
// so follow() moves their sources along with the pieces.
void SausageView::setOnFire() {
    for (Node* piece : pieces_) {
        for (const char* file : {"particles/darkcloud.plist", "particles/fireball.plist"}) {
            Particle* flame = model::createParticles(file);
            flame->setSourcePosition(piece->getPosition());
            world_->addChild(flame, sausage_->zOrder - 1);
            flames_.emplace_back(flame, piece);
        }
    }
}

// Needs at least one body and a sausage that isn't frozen yet. The first body's damping and
// gravity stand for all of them and are read before they are changed below.
void SausageView::freeze() {
    const b2Body* first = sausage_->getBodies().front();
    const auto thaw = [sausage = sausage_, damping = first->GetLinearDamping(), gravity = first->GetGravityScale()] {
        // A sausage that got stuck in the meantime keeps its present damping.
        if (!sausage->isStuck()) sausage->setLinearDamping(damping);
        sausage->setGravityScale(gravity);
        sausage->setFrozen(false);
    };
    actionhelper::newaction()->sequence()->delay(2.05f)->func(thaw)->end()->run(container_);
    sausage_->setFrozen(true);
    sausage_->setLinearDamping(3);
    sausage_->setGravityScale(0);

    for (int i = 0; i < Sausage::BODIES; ++i) addFrost(i);
    for (Node* piece : pieces_) chill(piece, 0xFFFFFF, color_);
    // Each decoration goes back to its own colour, as grooves and gleam differ from the sausage.
    for (Node* decoration : decorations_) chill(decoration, 0xFFFFFF, decoration->getColor());
    for (Node* end : ends_) chill(end, FROST_COLOR, color_);
    addSnowflakes();
}

void SausageView::addFrost(int index) {
    const bool last = index == Sausage::BODIES - 1;
    // One picture serves both ends, flipped for the last piece.
    spritehelper::newsprite(index == 0 || last ? "ai/frozenSausageEnd.png" : "ai/frozenSausage.png")->flipy(last);
    spritehelper::helper()->zorder(1)->add(pieces_[index])->sthparentaware(thickness_)->center(nullptr);
    Node* frost = spritehelper::helper()->color(FROST_COLOR)->opacity(0)->get();
    actionhelper::newaction()->sequence()->fadein(1)->delay(1)->fadeout(0.05f)->removeself()->end()->run(frost);
}

void SausageView::addSnowflakes() {
    Node* cloud = nodehelper::set(Node::create())->size(40)->zorder(3)->add(container_)->get();
    const auto follow = [cloud, piece = pieces_[MIDDLE_PIECE]](float) {
        // Half the cloud's size of 40, so that its centre lies on the middle piece.
        cloud->setPosition(piece->getPosition() - Vec2(20, 20));
    };
    actionhelper::newaction()->sequence()->updatefunc(2, follow)->removeself()->end()->run(cloud);
    for (int i = 0; i < 3; ++i) addSnowflakeEffect(cloud, false);
}

}  // namespace dranbe::view
