/*
 * Runs a control made in the constructor as one action. start hands it to the controller and
 * checks on each update whether it is still current; when it isn't, the action finishes, and end
 * takes the action out of the loop.
 */
#include "quorvel/controller/lessons/MoveBlocksAroundAction.h"

#include "muvex/model/core/loop/MainGameLoop.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/steering/BoardMoveAroundControl.h"

namespace quorvel {

MoveBlocksAroundAction::MoveBlocksAroundAction() : control_(BoardMoveAroundControl::create()) {}

MoveBlocksAroundAction::~MoveBlocksAroundAction() = default;

void MoveBlocksAroundAction::addH(int steps) { control_->addH(steps); }

void MoveBlocksAroundAction::start() {
    auto* session = QRVGameplaySession::getInstance();
    session->getController()->setSolving(control_);
    session->getLoop()->addUpdatable(this, [this](float) {
        if (!control_->isCurrent()) finish();
    });
}

void MoveBlocksAroundAction::end() { QRVGameplaySession::getInstance()->getLoop()->removeUpdatable(this); }

}  // namespace quorvel
