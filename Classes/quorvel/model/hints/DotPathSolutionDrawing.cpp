/*
 * Ties the life of a drawing to its dots: a listener strikes each removed dot from the list, and
 * the last one triggers removeSelf, which then goes on to the drawings of earlier moves.
 */
#include "quorvel/model/hints/DotPathSolutionDrawing.h"

#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

#include <utility>

namespace quorvel {

using muvex::EventDispatcher;

DotPathSolutionDrawing::~DotPathSolutionDrawing() { EventDispatcher::deleteListeners(this); }

void DotPathSolutionDrawing::init(engine::RefVector<BoardCollectible> dots) {
    dots_ = std::move(dots);
    for (const auto& dot : dots_) dot->setOwner(this);
    EventDispatcher::registerListener(QrvEvent::ON_BLOCK_COLLECTIBLE_REMOVED, this, [this](muvex::Event* event) {
        // The erase comes first, so the removal of a dot that isn't in this list does nothing
        // here.
        if (dots_.eraseObject(muvex::senderOf<BoardCollectible>(event)) && isEmpty()) removeSelf();
    });
}

void DotPathSolutionDrawing::removeSelf() {
    const engine::RefPtr<DotPathSolutionDrawing> alive(this);  // its dots may be all that keeps it
    EventDispatcher::deleteListeners(this);
    const auto dots = std::exchange(dots_, {});
    MainGameBoard* board = running::board();
    for (const auto& dot : dots) {
        // A dot that another drawing has taken over since has another owner and stays.
        if (board && dot->getOwner() == this) dot->removeSelfFromBlockGridCell(board);
    }
    disconnectAndRemovePrevious();
}

}  // namespace quorvel
