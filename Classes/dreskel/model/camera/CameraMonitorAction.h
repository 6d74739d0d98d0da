#pragma once

#include "dreskel/model/players/Player.h"
#include "muvex/model/actions/Action.h"

namespace dreskel {

// Keeps a racer in the picture: from further away the faster it is, and with the ground below it in view.
class CameraMonitorAction : public muvex::Action, private b2RayCastCallback {
public:
    static constexpr int globalTag = 5;

    static void follow(Player* player);  // from now on, in place of whoever was followed

    CameraMonitorAction* player(Player* player);
    void start() override;
    void end() override { setUpdateRunning(false); }

    void setUpdateRunning(bool running);
    bool getUpdateRunning() const { return updateRunning_; }
    void update(float dt);

private:
    float wantedHeight();
    float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float fraction) override;

    muvex::AtomicRef<Player*> player_;
    bool updateRunning_ = false;
    engine::Vec2 lastPosition_;
    engine::Vec2 target_;
    float zoom_ = 0;
    float groundHeight_ = 0;  // units above the ground, smoothed; negative under the island
};

}  // namespace dreskel
