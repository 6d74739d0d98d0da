/*
 * Moves the slave a share of the way to the master in each frame, so that it lags and then closes
 * in. Master and slave must be set before start(), as its callbacks use both; at the initial speed
 * of 0 the slave stays where it is.
 */
#include "dreskel/model/players/ScreenObjectPosSyncMonitor.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

namespace dreskel {

using namespace muvex;

ScreenObjectPosSyncMonitor* ScreenObjectPosSyncMonitor::master(ScreenObject* master) {
    Assertion::make(!master_);
    master_ = master;
    return this;
}

ScreenObjectPosSyncMonitor* ScreenObjectPosSyncMonitor::slave(ScreenObject* slave) {
    Assertion::make(!slave_);
    slave_ = slave;
    return this;
}

ScreenObjectPosSyncMonitor* ScreenObjectPosSyncMonitor::speed(float share) {
    speed_ = share;
    return this;
}

void ScreenObjectPosSyncMonitor::start() {
    GameplaySession::getInstance()->getLoop()->addUpdatable(
        this, [this](float) { catchUp(); }, [this] { return master_->hasParent() && slave_->hasParent(); });
}

void ScreenObjectPosSyncMonitor::end() { GameplaySession::getInstance()->getLoop()->removeUpdatable(this); }

void ScreenObjectPosSyncMonitor::catchUp() {
    // At 0.4 a gap of 100 units shrinks to 60, then to 36, while the master stands still.
    slave_->setPosition(slave_->getPosition().lerp(master_->getPosition(), speed_));
    const float turn = MathUtils::getRotationDeltaDeg(master_->getRotation(), slave_->getRotation());
    // Turning is four times slower: at 0.4, a tenth of the angle per frame.
    slave_->setRotation(slave_->getRotation() + turn * speed_ * 0.25f);
}

}  // namespace dreskel
