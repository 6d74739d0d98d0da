/*
 * Counts placed blocks up to a full charge, shows the charge on the board, and creates and starts
 * power-ups. bootstrap() has to run first, as it subscribes to the placed blocks; the block that
 * fills the charge also starts a particle trail on the board. activatePowerup() ends that trail
 * and empties the charge, but doesn't ask whether it was full: that is up to the caller, who has
 * isCharged().
 */
#include "quorvel/controller/powerups/PowerupManager.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/controller/powerups/ManualDragPowerup.h"
#include "quorvel/controller/powerups/QrvSmashPowerup.h"
#include "quorvel/controller/powerups/RingPowerups.h"
#include "quorvel/controller/powerups/SlowMoPowerup.h"
#include "quorvel/controller/powerups/SpinPowerup.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

using engine::Vec2;

namespace {

constexpr float TRAIL_SPEED = 400;  // units a second

Powerup* create(PowerupName name) {
    switch (name) {
        case PowerupName::RingClear:
        case PowerupName::RingClearAgain:
            return new RingClearPowerup;
        case PowerupName::SlowMo:
            return new SlowMoPowerup;
        case PowerupName::Spin:
            return new SpinPowerup;
        case PowerupName::Smash:
            return new QrvSmashPowerup;
        case PowerupName::ManualDrag:
            return new ManualDragPowerup;
        case PowerupName::AutoComplete:
            return new AutoCompletePowerup;
    }
    return nullptr;
}

}  // namespace

PowerupManager::~PowerupManager() { muvex::EventDispatcher::deleteListeners(this); }

void PowerupManager::bootstrap() {
    muvex::EventDispatcher::registerListener(QrvEvent::ON_BLOCK_PLACED, this,
                                             [this](muvex::Event*) { onBlockPlaced(); });
}

Powerup* PowerupManager::getPowerup(PowerupName name) {
    if (Powerup* known = powerups_.at(name)) return known;
    Powerup* fresh = engine::autoreleased(create(name));
    // An unknown name isn't stored, so the map holds no null entries.
    if (fresh) powerups_.insert(name, fresh);
    return fresh;
}

void PowerupManager::activatePowerup(PowerupName name) {
    Powerup* powerup = getPowerup(name);
    if (!powerup) return;
    muvex::Assertion::make(!powerup->isActive());
    powerup->activate();
    if (const auto trail = std::exchange(trail_, nullptr)) trail->end();
    // Emptied after activate(), so that blocks which the power-up itself may have placed by now
    // don't count towards the next charge.
    setPlaced(0);
}

void PowerupManager::onBlockPlaced() {
    // At ten the count stands still until a power-up is activated, so the fill ratio ends at 1.
    if (isCharged()) return;
    setPlaced(placed_ + 1);
    if (isCharged() && !trail_) startTrail();
}

void PowerupManager::setPlaced(int blocks) {
    placed_ = blocks;
    if (running::board()) running::board()->setDimFillRatio(getFillRatio());
}

void PowerupManager::startTrail() {
    MainGameBoard* board = running::board();
    if (!board) return;
    const engine::Size size = board->getContentSize();
    auto* path = engine::autoreleased(new muvex::RectShapeTranversal(size, {0.5f, 0.5f}, false));
    trail_ = muvex::Particle::create("particles/squares.plist", -1);
    board->addChild(trail_);
    // The trail is captured as a plain pointer because this function hangs on the trail's own
    // hook: an owning one would make a circle that keeps it alive. The path has no other owner, so
    // it is held here.
    const auto follow = [trail = trail_.get(), path = engine::RefPtr(path), size](float dt) {
        path->advance(TRAIL_SPEED * dt);
        // Shifts the path by half the board's size: on a board 300 wide, an x of −150 becomes 0.
        trail->setSourcePosition(path->getPosition() + Vec2(size) * 0.5f);
    };
    trail_->hook().updatable(follow);
}

}  // namespace quorvel
