#pragma once

#include "engine/base/Ref.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

class ShareNotificationRequest;

// An invitation that comes up every so many games. The count starts afresh at each launch.
class ShareNotification : public engine::Ref {
public:
    // The numbers are those of the stored keys.
    enum Id { RATE, FB_LIKE, TWITTER, VIDEO_AD, LEADERBOARD, CROSS_PROMOTION, GET_THEME, GET_CHARACTER };

    ShareNotification(Id id, int frequency) : id_(id), frequency_(frequency) {}  // 0: its owner sets one
    void setFrequency(int frequency);                                            // of one that has none
    void init();  // after that; a stored frequency takes its place

    Id getId() const { return id_; }
    int getFrequency() const { return frequency_; }  // games between two showings

    virtual bool isAvailable() const { return true; }  // false where it would lead nowhere
    bool isReady() const { return countdown_ <= 0; }
    void incrementGameCount();
    void reset();
    void disable();  // halves how often it comes, for good

    virtual void notify(ShareNotificationRequest* request);  // fills the strip and rolls it in
    virtual void performAction() = 0;
    virtual void cancel() {}

protected:
    virtual void drawOn(Node* panel) = 0;
    static Node* addIconAndText(Node* panel, const char* text, const char* icon);  // gives the icon

private:
    Id id_;
    int frequency_;
    int countdown_ = 0;
};

}  // namespace vashtel
