/*
 * Keeps the marks of one move and takes them off the board, together with those of earlier moves,
 * once a removal event reports its last dot gone.
 */
#include "quorvel/model/modes/SolutionDrawing.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/Play.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"

#include <utility>

namespace quorvel {

using muvex::EventDispatcher;

SolutionDrawing* SolutionDrawing::create(SolutionDrawing* previous) {
    auto* drawing = muvex::autoreleased(new SolutionDrawing);
    drawing->previous_ = previous;
    // The listener holds a bare pointer and doesn't keep the drawing alive, so the destructor has
    // to delete it.
    EventDispatcher::registerListener(QrvEvent::ON_BLOCK_COLLECTIBLE_REMOVED, drawing,
                                      [drawing](muvex::Event* event) { drawing->onDotRemoved(event->getSender()); });
    return drawing;
}

SolutionDrawing::~SolutionDrawing() { EventDispatcher::deleteListeners(this); }

void SolutionDrawing::onDotRemoved(const engine::Ref* removed) {
    for (std::size_t i = 0; i < dots_.size(); ++i) {
        if (dots_[i] != removed) continue;
        dots_.erase(i);
        // Nothing may touch the members after this, as the drawing may be gone.
        if (isEmpty()) removeSelf();
        return;
    }
}

void SolutionDrawing::removeSelf() {
    // Keeps the drawing alive to the end, even if the last outside reference goes meanwhile.
    const engine::RefPtr<SolutionDrawing> alive(this);
    EventDispatcher::deleteListeners(this);
    // With the listeners deleted and the list moved out, removing a dot can't change what the loop
    // walks over.
    const auto dots = std::exchange(dots_, {});
    for (const auto& dot : dots) {
        // A dot that has another owner by now is left alone.
        if (play::board() && dot->getOwner() == this) dot->removeSelfFromBlockGridCell(play::board());
    }
    if (const auto arrow = std::exchange(arrow_, nullptr)) arrow->removeFromParent();
    if (const auto previous = std::exchange(previous_, nullptr)) previous->removeSelf();
}

}  // namespace quorvel
