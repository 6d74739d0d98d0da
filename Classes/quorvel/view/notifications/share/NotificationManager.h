#pragma once

#include "common/view/notifications/Invitation.h"
#include "engine/base/Containers.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <string>

namespace quorvel::share {

class NotificationRequest;

// A banner that invites the player, say to rate the game.
class Notification : public common::Invitation {
public:
    using Draw = std::function<void(NotificationRequest* request, engine::Node* node)>;

    Notification();
    virtual void init(int id, std::function<void()> action, Draw draw, int frequency, std::function<bool()> isAllowed);
    bool isReady() const override { return (!isAllowed_ || isAllowed_()) && Invitation::isReady(); }
    virtual void incrementNotficationCountdown() { countChance(); }
    virtual void notify(NotificationRequest* request);
    virtual void drawOn(NotificationRequest* request, engine::Node* node) { draw_(request, node); }
    virtual void disable(bool forever) { makeRarer(forever); }  // or for twice as long as before
    virtual void performAction() { action_(); }

private:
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
    engine::RefVector<Notification> notifications_;
    engine::RefPtr<NotificationRequest> current_;  // the one shown last
};

}  // namespace quorvel::share
