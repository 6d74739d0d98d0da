#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <string>

namespace muvex {
class Event;
}

namespace quorvel {

class MessageRectangleLayer;
class QrvGameLevel;

// Watches how a level is played, and helps when the player seems stuck or is about to miss a rule.
class GameLevelStateMonitor : public engine::Ref {
public:
    ~GameLevelStateMonitor() override;

    virtual void init(QrvGameLevel* level) = 0;
    void end() { level_ = nullptr; }  // the level is over

protected:
    void watch(QrvGameLevel* level) { level_ = level; }
    void on(int event, std::function<void(muvex::Event*)> react);
    // On the session's loop until the level is over. Seconds between two calls; 0: every frame.
    void every(float seconds, std::function<void(float)> callback);
    // Null when the level is over or stands still, or when such a box may not appear now.
    MessageRectangleLayer* createBoxDuringPlay(const std::string& id);

    QrvGameLevel* level_ = nullptr;  // it keeps this; null once it is over
};

}  // namespace quorvel
