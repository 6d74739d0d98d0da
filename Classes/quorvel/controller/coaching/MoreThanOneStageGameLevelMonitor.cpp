/*
 * Listens for the start of a stage and, from the second one on, tells the player in a box with a
 * Continue button that another shape follows.
 */
#include "quorvel/controller/coaching/MoreThanOneStageGameLevelMonitor.h"

#include "engine/base/Dictionary.h"
#include "muvex/model/events/Event.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/view/boxes/MessageRectangleLayer.h"

namespace quorvel {

using muvex::stringhelper;

void MoreThanOneStageGameLevelMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_STAGE_INITIALIZED, [this](muvex::Event* event) {
        // The event's sender carries the index of the stage: 0 brings no message, 1 and above do.
        // A sender of another type gives null and is passed over.
        const auto* index = dynamic_cast<engine::IntObject*>(event->getSender());
        if (index && index->getValue() >= 1) tellOfNextShape();
    });
}

void MoreThanOneStageGameLevelMonitor::tellOfNextShape() {
    auto* box = level_->createMessageRectangleLayer("tutorial-one-more");
    if (!box) return;
    box->addButton(ButtonType::Continue, nullptr);
    box->setMessage(stringhelper::get("level", "one-more"), stringhelper::get("level", "one-more-shape"));
    box->init();
    level_->rolloutMessageRectangleLayer(box, false, true, false);
}

}  // namespace quorvel
