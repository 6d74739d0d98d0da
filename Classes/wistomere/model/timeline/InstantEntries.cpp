#include "wistomere/model/timeline/InstantEntries.h"

namespace wistomere {

int NodeExistenceTimelineEntry::zOrderIndexGenerator = 0;

void ChangeAnimationTimelineEntry::setActive(bool active, float, float) {
    if (active) {
        figure_->addCue(getStartTime(), next_);
    } else {
        figure_->removeCue(getStartTime());
    }
}

// A node that moves by itself is brought to the story's time, or back to the moment at which it left.
void NodeExistenceTimelineEntry::setActive(bool active, float, float to) {
    if (active != exists_) {
        node_->removeFromParent(false);
        node_->update(getStartTime() - to);
    } else if (!node_->getParent()) {
        parent_->addChild(node_);
        node_->update(to - getStartTime());
    }
}

}  // namespace wistomere
