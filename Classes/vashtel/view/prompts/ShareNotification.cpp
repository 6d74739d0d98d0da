#include "vashtel/view/prompts/ShareNotification.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/view/prompts/ShareNotificationRequest.h"

#include <algorithm>

namespace vashtel {

using muvex::persistencehelper;

void ShareNotification::setFrequency(int frequency) {
    muvex::Assertion::make(frequency_ == 0, "it has a frequency already");
    frequency_ = frequency;
    reset();
}

void ShareNotification::init() {
    if (const int stored = persistencehelper::key(Key::NotificationFrequency)->index(id_)->getint(); stored > 0)
        frequency_ = stored;
    reset();
}

void ShareNotification::reset() {
    muvex::Assertion::make(frequency_ > 0, "it has no frequency");
    countdown_ = frequency_;
}

void ShareNotification::incrementGameCount() {
    countdown_ = std::max(countdown_ - 1, 0);
    persistencehelper::key(Key::NotificationCountdown)->index(id_)->setint(countdown_);
}

void ShareNotification::disable() {
    frequency_ = std::min(frequency_, 1'000'000) * 2;
    persistencehelper::key(Key::NotificationFrequency)->index(id_)->setint(frequency_)->flush();
    reset();
}

void ShareNotification::notify(ShareNotificationRequest* request) {
    drawOn(request->getLayer());
    request->rollout();
}

Node* ShareNotification::addIconAndText(Node* panel, const char* text, const char* icon) {
    const Size size = panel->getContentSize();
    labelhelper::newlabel(10, text)
        ->name("label")
        ->scaleToMaxWidth(size.width * 0.8f - 56)
        ->add(panel)
        ->center(nullptr);
    return spritehelper::newsprite(icon)
        ->name("icon")
        ->sth(size.height * 0.7f)
        ->add(panel)
        ->posrparent({0.1f, 0.46f})
        ->get();
}

}  // namespace vashtel
