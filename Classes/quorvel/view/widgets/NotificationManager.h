#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <map>
#include <string>

namespace quorvel::modal {

class NotificationManager;
class NotificationRequest;

// A kind of short message: how it looks, and what a tap on it does.
class Notification : public engine::Ref {
public:
    using Draw = std::function<void(NotificationRequest* request, engine::Node* node)>;

    virtual void init(int id, std::function<void()> action, Draw draw);
    virtual void reset() {}
    virtual void notify(NotificationRequest* request);  // draws it and lets it drop in
    virtual void drawOn(NotificationRequest* request, engine::Node* node) { draw_(request, node); }
    virtual int getId() { return id_; }
    virtual void disable(bool) {}
    virtual void performAction() { action_(); }

private:
    int id_ = 0;
    std::function<void()> action_;
    Draw draw_;
};

// One message: waiting, on screen, or gone for good.
class NotificationRequest : public engine::Ref {
public:
    static NotificationRequest* create(NotificationManager* manager, Notification* notification, float seconds,
                                       const std::string& message, engine::Node* parent);

    void make() { notification_->notify(this); }  // at once, past the queue
    void rollout();                               // drops in from the top of its parent, and goes after its time
    void performAction();                         // as a tap on it
    void cancel();                                // takes it away; the next one follows
    void disable() { notification_->disable(false); }

    engine::Layer* getLayer() const { return layer_; }
    engine::Node* getParent() const { return parent_; }
    const std::string& getMessage() const { return message_; }
    Notification* getNotification() const { return notification_; }
    bool isCancelled() const { return cancelled_; }

private:
    bool cancelled_ = false;
    float seconds_ = 0;
    engine::RefPtr<engine::Node> parent_;
    engine::RefPtr<engine::Layer> layer_;
    engine::RefPtr<NotificationManager> manager_;
    engine::RefPtr<Notification> notification_;
    std::string message_;
};

// Shows short messages at the top of the screen, one after the other.
class NotificationManager : public engine::Ref {
public:
    static NotificationManager* getInstance();

    virtual void init() {}
    virtual bool show(NotificationRequest* request);  // false: it waits for its turn, or there is none
    virtual void cancel();                            // the one on screen
    virtual void hide(NotificationRequest* request);  // it has gone: the next one may come
    void leaveSession();                              // forgets them all, and with them the scene that they belong to
    // Null for a kind that nobody has registered.
    virtual NotificationRequest* createRequest(const std::string& kind, float seconds, const std::string& message,
                                               engine::Node* parent);
    virtual int registerNotification(const std::string& kind, std::function<void()> action, Notification::Draw draw);

    // What a message usually looks like: a banner with an icon at its left end.
    static engine::Node* createButton(NotificationRequest* request, engine::Node* node, const std::string& icon,
                                      const engine::ColorRgb& iconPanel, const std::string& text);

private:
    engine::RefVector<Notification> notifications_;
    std::map<std::string, Notification*> byName_;
    engine::RefVector<NotificationRequest> queue_;
    engine::RefPtr<NotificationRequest> current_;
};

}  // namespace quorvel::modal
