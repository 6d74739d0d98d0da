#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace quorvel::modal {

// One message that is to be shown, or is on screen.
class NotificationRequest : public engine::Ref {
public:
    const std::string& getMessage() const { return message_; }

protected:
    std::string message_;
};

// Shows short messages at the edge of the screen, one after the other.
class NotificationManager : public engine::Ref {
public:
    using Builder = std::function<void(NotificationRequest* request, engine::Node* node)>;

    static NotificationManager* getInstance();

    virtual int registerNotification(const std::string& kind, std::function<void()> onClick, Builder draw);
    virtual NotificationRequest* createRequest(const std::string& kind, float seconds, const std::string& text,
                                               engine::Node* parent);
    virtual bool show(NotificationRequest* request);  // false: it waits for its turn

    static engine::Node* createButton(NotificationRequest* request, const std::string& image,
                                      const engine::ColorRgb& color, const std::string& text);
};

}  // namespace quorvel::modal
