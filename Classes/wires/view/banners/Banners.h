#pragma once

#include "common/view/notifications/NotificationManager.h"

namespace wires {

// The messages that roll in from the top. It knows the kinds "challenge", "tutorial" and "sign-challenge"; a game
// registers further ones with the manager.
class Banners {
public:
    using Request = common::modal::NotificationRequest;

    explicit Banners(engine::Node* scene);  // they hang on its parent, above every screen

    common::modal::NotificationManager& getManager() { return *manager_; }
    Request* show(const std::string& kind, float seconds, const std::string& message);
    void showChallenge(const std::string& message, int color);  // 0xRRGGBB
    // In place of all others. However it closes, `onClosed` hears what was written, which may be nothing.
    Request* askForName(std::function<void(const std::string& name)> onClosed);

    void onPaused();  // a lesson leaves; all others wait unseen
    void onUnpaused();
    void clear() { manager_->cancelAll(); }

private:
    void thank(Request* request);

    engine::Node* scene_;
    engine::RefPtr<common::modal::NotificationManager> manager_;
    std::vector<engine::RefPtr<Request>> requests_;  // shown, waiting or leaving, the oldest first
    int tutorialKind_ = 0;
    engine::ColorRgb challengeColor_;  // of the next one that is drawn
};

}  // namespace wires
