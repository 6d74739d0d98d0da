/*
 * Turns board events into the three hooks that subclasses fill in: onSetGenerated(),
 * onDropStarted() and retarget(). Nothing is heard until a subclass calls listen(). placeBeside()
 * then turns the target_ they choose into a position.
 */
#include "quorvel/view/character/FollowAction.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/VisibleRect.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

namespace quorvel {

using engine::Vec2;
using muvex::EventDispatcher;

// The listeners hold this object's pointer, so they must not outlive it.
FollowAction::~FollowAction() { EventDispatcher::deleteListeners(this); }

void FollowAction::listen() {
    const auto on = [this](int event, std::function<void(muvex::Event*)> react) {
        EventDispatcher::registerListener(event, this, [react = std::move(react)](muvex::Event* happened) {
            // Events that come while the view is disabled are dropped, not kept for later.
            if (running::scene()->isViewEnabled()) react(happened);
        });
    };
    on(QrvEvent::ON_BLOCKSET_GENERATED, [this](muvex::Event* event) {
        if (auto* set = dynamic_cast<BlockSet*>(event->getSender())) onSetGenerated(set);
    });
    on(QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, [this](muvex::Event*) { onDropStarted(); });
    for (int event : {QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, QrvEvent::ON_UNDO}) {
        on(event, [this](muvex::Event*) {
            // Guards retarget(), so that an implementation may pass getFallingSet() on without
            // checking for null.
            if (getFallingSet()) retarget();
        });
    }
}

BlockSet* FollowAction::getFallingSet() {
    BlockSet* set = running::blockSet();
    return set && !set->isStopped() ? set : nullptr;
}

Vec2 FollowAction::placeBeside(engine::Node* follower, const Vec2& offset) const {
    if (target_) return target_->convertToWorldSpaceAR({}) + offset;
    return {muvex::VisibleRect::right().x, follower ? follower->getPositionY() : 0};
}

}  // namespace quorvel
