/*
 * Two particle emitters start at the border point nearest to a position and are led along the
 * border in opposite directions while they fade. init() builds the two walks from the board's size
 * and must come before start(), which sets them back and hooks each particle's update to one of
 * them.
 */
#include "quorvel/view/effects/BoardBorderEffect.h"

#include "engine/scene/ParticleEmitter.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"

#include <cmath>

namespace quorvel {

using engine::Vec2;

namespace {

constexpr float DURATION = 0.5f;  // seconds
constexpr float SPEED = 50;       // units a second

}  // namespace

BoardBorderEffect* BoardBorderEffect::create() { return engine::autoreleased(new BoardBorderEffect); }

void BoardBorderEffect::init() {
    const engine::Size inside = running::board()->getVisibleBlocksContentSize();
    for (bool counterClockwise : {false, true}) {
        walks_[counterClockwise] =
            engine::autoreleased(new muvex::RectShapeTranversal(inside, {0.5f, 0.5f}, counterClockwise));
    }
}

void BoardBorderEffect::start(const Vec2& position) {
    engine::RefVector<muvex::Particle> running;
    // Particles that have left the board are dropped here, so the count below covers only running
    // ones. Each start adds two, and four mean two flashes.
    for (const auto& particle : particles_) {
        if (particle->getParent()) running.pushBack(particle);
    }
    particles_ = running;
    if (particles_.size() >= 4) return;

    MainGameBoard* board = running::board();
    const Vec2 middle = Vec2(board->getContentSize()) * 0.5f;
    remaining_ = DURATION;
    for (const auto& walk : walks_) {
        walk->reset();
        // The walks count from the board's middle, its children from the corner; follow() adds the
        // middle back.
        walk->setClosestPoint(position - middle);

        auto* particle = muvex::Particle::create("particles/squares.plist", DURATION);
        particle->setColors({color_.r, color_.g, color_.b, 1}, {color_.r, color_.g, color_.b, 0});
        board->addChild(particle);
        particles_.pushBack(particle);

        auto follow = [particle, walk, middle](float distance) {
            walk->advance(distance);
            particle->setSourcePosition(walk->getPosition() + middle);
        };
        follow(0);
        const bool keepsTime = walk == walks_[0];
        const engine::RefPtr<BoardBorderEffect> alive(this);
        particle->hook().updatable([this, alive, particle, follow, keepsTime](float dt) {
            // Only the first walk's particle counts time, or one flash would fade twice as fast.
            if (keepsTime) remaining_ -= dt;
            follow(SPEED * dt);
            particle->getEmitter()->settings().startColor.a = std::abs(remaining_ / DURATION);
        });
    }
}

}  // namespace quorvel
