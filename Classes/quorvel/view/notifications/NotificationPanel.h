#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/ScreenObject.h"

#include <functional>
#include <string>

namespace quorvel {

// Dresses the banner of a message while it is shown.
class NotificationCustomHandler : public engine::Ref {
public:
    virtual void onShow(engine::Node* banner) = 0;
    virtual void onHide(engine::Node* banner) = 0;
};

class Notification : public engine::Ref {
public:
    std::string text;
    int id = 0;
    float duration = 0;            // seconds on the lower banner
    std::function<void()> action;  // on a tap; may be empty
    engine::RefPtr<NotificationCustomHandler> customHandler;
};

// Two banners at the top of the screen. The static one shows a message until another takes its place; below it the
// dynamic one shows those that wait, each for its time.
class NotificationPanel : public muvex::ScreenObject {
public:
    static int registerNotificationId();  // a fresh one

    bool init() override;
    void update(float) override {}

    virtual void notify(Notification* notification, bool isStatic);
    virtual bool cancel(int id);  // whether a dynamic one was taken away
    virtual Notification* get(int id);
    virtual bool contains(int id) { return get(id) != nullptr; }
    virtual void cancelAll();

private:
    struct Banner {
        engine::RefPtr<engine::Sprite> sprite;
        engine::RefPtr<engine::Label> label;
    };

    static Banner makeBanner();
    void nextStatic();
    void nextDynamic();
    void updateRolloutPosition();
    bool onTouchBegan(const engine::Vec2& worldPoint);

    static int ids;

    // Brings the banner of the message on screen to an end, then the next one comes.
    void showNextDynamicAfter(float seconds);

    Banner static_;
    Banner dynamic_;
    engine::RefVector<Notification> queue_;
    engine::RefPtr<Notification> currentStatic_;
    engine::RefPtr<Notification> shownStatic_;
    engine::RefPtr<Notification> currentDynamic_;
};

}  // namespace quorvel
