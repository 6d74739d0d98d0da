/*
 * Shows messages one after another in the middle of the window. The front of the queue is the
 * message on show; when its time is up, stop() calls complete(), which drops it and starts the
 * next. Messages are added to the widget's parent, so the widget needs one before addMessage() is
 * called.
 */
#include "muvex/view/effects/MessageEffectWidget.h"

#include "engine/actions/EaseAction.h"
#include "engine/actions/MoveActions.h"
#include "engine/app/Director.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"

namespace muvex {

using namespace engine;

MessageEffectWidget::~MessageEffectWidget() {
    if (!queue_.empty()) queue_.front()->removeFromParent();  // it would report its end to this widget
}

MessageEffect* MessageEffectWidget::addMessage(const std::string& text, const ColorRgb& color) {
    auto* message = autoreleased(new MessageEffect(this, text, color));
    queue_.emplace_back(message);
    // A size of 1 means that nothing else is on show. Otherwise complete() gets to the new message
    // in its turn.
    if (queue_.size() == 1) nextMessage();
    return message;
}

void MessageEffectWidget::nextMessage() {
    if (queue_.empty()) return;
    parent_->addChild(queue_.front());
    queue_.front()->start();
}

void MessageEffectWidget::complete() {
    if (queue_.empty()) return;
    // Popping drops the queue's reference, and the message is still needed for its removal.
    const AtomicRef<MessageEffect*> ended = queue_.front();
    queue_.pop_front();
    ended->removeFromParent();
    nextMessage();
}

MessageEffect::MessageEffect(MessageEffectWidget* widget, const std::string& text, const ColorRgb& color)
    : widget_(widget), text_(text), color_(color) {
    init();
}

void MessageEffect::start() {
    label_ = Label::createWithBitmapFont(widget_->getFont(), text_);
    label_->setColor(color_);
    addChild(label_);

    setPosition(Vec2(Director::get().getWinSize()) * 0.5f);
    setScale(0);
    // Grows to 2 in one second, rests for half a second and grows to 4 in another half. That makes
    // two seconds, the delay after which stop is scheduled, so the two must change together.
    actionhelper::newaction()
        ->sequence()
        ->custom(EaseAction::createOut(6, ScaleTo::create(1, 2)))
        ->delay(0.5f)
        ->custom(EaseAction::createIn(6, ScaleTo::create(0.5f, 4)))
        ->end()
        ->tag(1)
        ->run(this);
    scheduleOnce("stop", 2, [this](float dt) { stop(dt); });
    scheduleUpdate();
}

// Opacity follows the scale: about 170 at scale 0, 85 during the rest at 2, and 0 at 4, where the
// message ends.
void MessageEffect::update(float) { label_->setOpacity(static_cast<int>((4 - getScale()) / 6 * 255)); }

void MessageEffect::stop(float) {
    unscheduleUpdate();
    unschedule("stop");
    // This comes last because complete() may release the final reference to this message.
    widget_->complete();
}

}  // namespace muvex
