/*
 * Takes the arrow off its parent, then removes the drawings of earlier moves.
 */
#include "quorvel/model/hints/RotationSolutionDrawing.h"

namespace quorvel {

void RotationSolutionDrawing::removeSelf() {
    arrow_->removeFromParent();
    disconnectAndRemovePrevious();
}

}  // namespace quorvel
