/*
 * Shows the heart count through opacity and clears the banner's nodes when it hides.
 */
#include "quorvel/view/hearts/HeartsNotificationCustomHandler.h"

namespace quorvel {

void HeartsNotificationCustomHandler::onHide(engine::Node*) {
    for (const auto& heart : hearts_) heart->removeFromParent();
    timerWidget_->removeFromParent();
}

void HeartsNotificationCustomHandler::setHeartCount(int count) {
    // With three hearts and a count of 2, the opacities are 255, 255 and 100.
    for (std::size_t i = 0; i < hearts_.size(); ++i) hearts_[i]->setOpacity(static_cast<int>(i) < count ? 255 : 100);
}

}  // namespace quorvel
