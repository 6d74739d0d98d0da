#pragma once

#include "vashtel/view/prompts/ShareNotificationRequest.h"

#include <vector>

namespace vashtel {

// Counts games for its invitations, and shows one at a time: of those that are due, the rarest.
class ShareNotificationManager : public engine::Ref {
public:
    static ShareNotificationManager* create();
    ~ShareNotificationManager() override { cancel(); }

    void addNotification(ShareNotification* notification) { notifications_.emplace_back(notification); }
    void increaseGameCount();
    void tryShow();
    void show(int id);  // whether it is due or not
    void cancel();

private:
    void retireCurrent();

    std::vector<muvex::AtomicRef<ShareNotification*>> notifications_;
    muvex::AtomicRef<ShareNotificationRequest*> current_;
};

}  // namespace vashtel
