#pragma once

#include "engine/scene/Sprite3D.h"
#include "sklenta/view/Streak.h"

class b2Body;

namespace sklenta::view {

// A tin car. It leans into bends, hops at every tap with its nose down, and leaves its shadow and skid marks on the
// road.
class CarSprite : public engine::Sprite3D {
public:
    // `road` takes what lies flat.
    static CarSprite* create(const std::string& meshFile, engine::Node* road);

    void sync3d(const b2Body* body);
    void tremble();  // in each frame, after that: its motor runs
    void hop();
    // Leans so many degrees against the direction, -1 to 1. Unless forced, a leaning that has begun is finished first.
    void setTilted(int direction, float angle, float seconds, bool force);
    void fadeOut();

    // Requests add up: the mark ends when each start has had its stop.
    void startStreak(const engine::ColorRgb& color);
    void stopStreak();
    void setStreakColor(const engine::ColorRgb& color);  // of what is still to come

    void onExit() override;

private:
    void takeUpOldStreaks();

    engine::RefPtr<engine::Node> shadow_;
    engine::RefVector<Streak> streaks_;  // oldest first
    int streakDemand_ = 0;
    int trembles_ = 0;
};

}  // namespace sklenta::view
