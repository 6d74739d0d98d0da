#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "engine/base/Containers.h"
#include "engine/math/Rect.h"

#include <map>
#include <memory>
#include <string>

namespace engine {
class Scheduler;
}

namespace common::modal {

// Shows short messages at the top of the screen, one after the other. Each game owns one:
//
//     notifications->registerNotification("achievement", nullptr, [](NotificationRequest* request, Node* node) {
//         NotificationManager::createButton(request, node, "achievementIcon.png", teal, request->getMessage());
//     });
//     notifications->show(notifications->createRequest("achievement", 3, "Well done", layer));
class NotificationManager : public engine::Ref {
public:
    using Style = NotificationStyle;

    static NotificationManager* create(const Style& style);
    static NotificationManager* getInstance() { return instance; }  // the running game's; null while it has none
    ~NotificationManager() override;

    // Returns the kind's id, counted from 0. The action may be empty.
    int registerNotification(const std::string& kind, Notification::Action action, Notification::Draw draw);
    // With seconds of 0 or less it stays until it is tapped or cancelled. Null for a kind that nobody has registered.
    NotificationRequest* createRequest(const std::string& kind, float seconds, const std::string& message,
                                       engine::Node* parent);
    bool show(NotificationRequest* request);  // false: it waits for its turn, or there is none
    void cancel();                            // the one on screen
    void cancelAll();                         // also those that wait
    void hide(NotificationRequest* request);  // told by a request that has been cancelled: the next one may come
    NotificationRequest* getCurrent() const { return current_; }

    // What a message usually looks like: a banner with an icon at its left end. An empty text gets no label.
    static engine::Node* createButton(NotificationRequest* request, engine::Node* node, const std::string& icon,
                                      const engine::ColorRgb& iconPanel, const std::string& text, float iconScale = 1);
    static engine::Rect getTextSpaceBox();  // the room beside the icon

private:
    NotificationManager();
    void watchCurrent();

    static inline NotificationManager* instance = nullptr;

    Style style_;
    int kindCount_ = 0;
    std::map<std::string, engine::RefPtr<Notification>> byName_;
    engine::RefVector<NotificationRequest> queue_;
    engine::RefPtr<NotificationRequest> current_;
    engine::RefPtr<engine::Scheduler> watcher_;
    std::shared_ptr<NotificationManager*> link_;  // requests see from it whether the manager is still there
};

}  // namespace common::modal
