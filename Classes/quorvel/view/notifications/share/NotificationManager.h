#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

namespace quorvel::share {

class NotificationRequest;

// An invitation, say to rate the game. After it was shown, others get their turn first; each time that the player
// closes it, it stays away twice as long.
class Notification : public engine::Ref {
public:
    using Draw = std::function<void(NotificationRequest* request, engine::Node* node)>;

    virtual void init(int id, std::function<void()> action, Draw draw, int frequency, std::function<bool()> isAllowed);
    virtual bool isReady() { return (!isAllowed_ || isAllowed_()) && countdown_ <= 0; }
    virtual int getFrequency() { return frequency_; }
    virtual void incrementNotficationCountdown();  // one chance to show something has gone by
    virtual void reset();
    virtual void notify(NotificationRequest* request);
    virtual void drawOn(NotificationRequest* request, engine::Node* node) { draw_(request, node); }
    virtual void setFrequency(int frequency);
    virtual int getId() { return id_; }
    virtual void disable(bool forever);  // or for twice as long as before
    virtual void performAction() { action_(); }

private:
    int id_ = 0;
    int countdown_ = 0;  // chances that it still lets go by
    int frequency_ = 0;  // where the countdown begins, above 0
    std::function<void()> action_;
    Draw draw_;
    std::function<bool()> isAllowed_;  // may be empty
};

// An invitation on screen. It stays until it is tapped, cancelled or replaced.
class NotificationRequest : public engine::Ref {
public:
    static NotificationRequest* create(Notification* notification, engine::Node* parent);

    void make() { notification_->notify(this); }
    void rollout();
    void performAction();
    void cancel();
    void disable() { notification_->disable(false); }

    engine::Layer* getLayer() const { return layer_; }
    engine::Node* getParent() const { return parent_; }
    Notification* getNotification() const { return notification_; }
    bool isCancelled() const { return cancelled_; }

private:
    bool cancelled_ = false;
    engine::RefPtr<engine::Node> parent_;
    engine::RefPtr<engine::Layer> layer_;
    engine::RefPtr<Notification> notification_;
};

// Chooses the invitation that a player sees after a level, if one is due.
class NotificationManager : public engine::Ref {
public:
    static NotificationManager* getInstance();

    virtual void init();
    // `index` −1 chooses by itself. False only for an invitation that doesn't exist.
    virtual bool tryShow(engine::Node* parent, int index);
    virtual void increaseGameCount();
    virtual void cancel();
    virtual void incrementNotficationCountdown();
    virtual int registerNotification(const std::string& name, std::function<void()> action, Notification::Draw draw,
                                     int frequency, std::function<bool()> isAllowed);

    NotificationRequest* getCurrent() const { return current_; }

private:
    Notification* choose() const;  // null when none is due

    engine::RefVector<Notification> notifications_;
    engine::RefPtr<NotificationRequest> current_;  // the one shown last
};

}  // namespace quorvel::share
