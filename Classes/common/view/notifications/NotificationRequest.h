#pragma once

#include "common/view/notifications/NotificationBanner.h"
#include "engine/scene/Layer.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace common::modal {

class NotificationManager;
class NotificationRequest;

// How the messages of one game look and move. They come to rest below the top of their parent, and below the notch.
struct NotificationStyle {
    enum class Entrance {
        Roll,  // to `gap` below the top; leaves in 0.15 s
        Drop,  // to a quarter of its height below the top; leaves in 0.25 s
    };

    Entrance entrance = Entrance::Roll;
    float gap = 10;
    float scale = 1;
    int zOrder = 150;
    NotificationBanner::Look look{};
};

// A kind of short message: how it looks, and what a tap on it does.
class Notification : public engine::Ref {
public:
    using Action = std::function<void(NotificationRequest* request)>;
    using Draw = std::function<void(NotificationRequest* request, engine::Node* node)>;  // also sizes the node

    virtual void init(int id, Action action, Draw draw);

    virtual int getId() const { return id_; }
    virtual void notify(NotificationRequest* request);  // draws it and lets it come in
    virtual void drawOn(NotificationRequest* request, engine::Node* node);
    virtual void performAction(NotificationRequest* request);

    // For kinds that remember how often they were shown; this one doesn't.
    virtual void reset() {}
    virtual void disable(bool /*forever*/) {}

private:
    int id_ = 0;
    Action action_;
    Draw draw_;
};

// One message: waiting, on screen, or gone for good.
class NotificationRequest : public engine::Ref {
public:
    NotificationRequest(std::weak_ptr<NotificationManager*> manager, const NotificationStyle& style,
                        Notification* notification, float seconds, std::string message, engine::Node* parent);

    void addCancelListener(Notification::Action listener) { cancelListeners_.push_back(std::move(listener)); }

    void make();           // at once, past the queue
    void rollout();        // comes in from the top of its parent, and goes after its time
    void performAction();  // as a tap on it
    void cancel();         // takes it off the screen or out of the queue

    void disable() { notification_->disable(false); }

    engine::Layer* getLayer() const { return layer_; }
    engine::Node* getParent() const { return parent_; }
    const std::string& getMessage() const { return message_; }
    Notification* getNotification() const { return notification_; }
    const NotificationStyle& getStyle() const { return style_; }
    bool isCancelled() const { return cancelled_; }

private:
    void leave();

    std::weak_ptr<NotificationManager*> manager_;
    NotificationStyle style_;
    engine::RefPtr<Notification> notification_;
    float seconds_;
    std::string message_;
    engine::RefPtr<engine::Node> parent_;
    engine::RefPtr<engine::Layer> layer_;
    engine::Vec2 home_;  // out of sight
    std::vector<Notification::Action> cancelListeners_;
    bool cancelled_ = false;
};

}  // namespace common::modal
