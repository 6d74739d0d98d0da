#pragma once

#include "common/view/notifications/Invitation.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

class ShareNotificationRequest;

// An invitation that comes up every so many games.
class ShareNotification : public common::Invitation {
public:
    // The numbers are those of the stored keys.
    enum Id { RATE, FB_LIKE, TWITTER, VIDEO_AD, LEADERBOARD, CROSS_PROMOTION, GET_THEME, GET_CHARACTER };

    ShareNotification(Id id, int frequency);  // 0: its owner sets one
    void init() { restore(); }                // after that

    virtual bool isAvailable() const { return true; }  // false where it would lead nowhere
    void incrementGameCount() { countChance(); }
    void disable() { makeRarer(false); }  // halves how often it comes, for good

    virtual void notify(ShareNotificationRequest* request);  // fills the strip and rolls it in
    virtual void performAction() = 0;
    virtual void cancel() {}

protected:
    virtual void drawOn(Node* panel) = 0;
    static Node* addIconAndText(Node* panel, const char* text, const char* icon);  // gives the icon
};

}  // namespace vashtel
