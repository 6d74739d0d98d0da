/*
 * Lengthens a bar with the way its racer has come. Events of the gravity rod set regionCounter_,
 * the half laps done, and onTick() adds the part of the current one from the racer's x.
 */
#include "dreskel/view/hud/PlayerProgressBar.h"

#include "dreskel/model/gravity/GravityRod.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/nodehelper.h"

namespace dreskel {

using namespace muvex;

PlayerProgressBar::~PlayerProgressBar() { EventDispatcher::deleteListeners(this); }

void PlayerProgressBar::initBar() {
    init();
    setName("progress");
    ProgressedBar::initBar();
    ContentLoader::init(bar_, "Gameplay/Hud/playerProgressBar.png");
    nodehelper::set(bar_)->anchor({0, 1})->color(player_->getPlayerColor())->add(this);
    nodehelper::set(this)->cascadeCandO(true);
    // A progress of 1 is half a lap, hence the 2: a screen of 1000, a picture of 10 and a factor
    // of 0.1 give a scale of 5, or 50 units.
    fullScaleX_ = VisibleRect::getVisibleRect().size.width / bar_->getContentSize().width * widthFactor_ / 2;
    onTick();
}

void PlayerProgressBar::reloadState() {
    ProgressedBar::reloadState();
    regionCounter_ = 0;
    hook().updatable([this](float) { onTick(); });
    EventDispatcher::registerListener(GravityRod::EVENT_GRAVITYPLANE_CHANGED, this, [this](Event* event) {
        const auto* turns = muvex::senderOf<GravityRodPlayerData>(event);
        if (turns && turns->player.get() == player_.get()) regionCounter_ = turns->regionCounter;
    });
}

void PlayerProgressBar::onTick() {
    const float span = std::max(track_.max - track_.min, 1.0f);
    const float along = std::clamp((player_->getPositionX() - track_.min) / span, 0.0f, 1.0f);
    // Odd halves run back from right to left: in region 1, a quarter of the way along the track
    // gives 1.75.
    setProgress(static_cast<float>(regionCounter_) + (regionCounter_ % 2 == 0 ? along : 1 - along));
}

}  // namespace dreskel
