/*
 * Links drawings into a chain in which each later one owns the one before it, while the way
 * forward is a plain pointer. Removal runs backwards along it.
 */
#include "quorvel/model/hints/SolutionDrawing.h"

namespace quorvel {

SolutionDrawing::~SolutionDrawing() {
    if (previous_) previous_->next_ = nullptr;
}

void SolutionDrawing::connect(SolutionDrawing* earlier, SolutionDrawing* later) {
    earlier->next_ = later;
    later->previous_ = earlier;
}

void SolutionDrawing::disconnect(SolutionDrawing* earlier, SolutionDrawing* later) {
    // The later drawing may hold the last reference, and disconnectAndRemovePrevious still calls
    // removeSelf on the earlier one afterwards.
    engine::keepForFrame(earlier);
    earlier->next_ = nullptr;
    later->previous_.reset();
}

SolutionDrawing* SolutionDrawing::getRoot(SolutionDrawing* drawing) {
    while (drawing->previous_) drawing = drawing->previous_;
    return drawing;
}

void SolutionDrawing::disconnectAndRemovePrevious() {
    // Later moves are cut loose first, so their marks stay.
    if (next_) disconnect(this, next_);
    SolutionDrawing* previous = previous_;
    if (!previous) return;
    disconnect(previous, this);
    previous->removeSelf();
}

}  // namespace quorvel
