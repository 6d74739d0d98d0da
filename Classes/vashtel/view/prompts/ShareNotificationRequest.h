#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/view/prompts/ShareNotification.h"

namespace vashtel {

// One showing of an invitation: a strip at the foot of the screen, with a red cross for "less often".
class ShareNotificationRequest : public engine::Ref {
public:
    static ShareNotificationRequest* create(ShareNotification* notification);  // its owner cancels it before its end

    ShareNotification* getNotification() const { return notification_; }
    engine::Layer* getLayer() const { return layer_; }
    bool isCancelled() const { return cancelled_; }

    void make() { notification_->notify(this); }
    // Once it is cancelled these do nothing.
    void rollout();
    void performAction();
    void cancel();

private:
    void buildStrip();

    muvex::AtomicRef<ShareNotification*> notification_;
    muvex::AtomicRef<engine::Layer*> layer_;
    bool cancelled_ = false;
};

}  // namespace vashtel
