#pragma once

#include "common/app/PendingCalls.h"
#include "simulation/model/Fingers.h"
#include "torvid/model/actors/ActionTimelineBuilder.h"

namespace simulation {
class Display;
}

namespace torvid::model {

// The pub. Guests come in along a row of waypoints, queue, order at the last but one and leave towards the last. Each
// one who sets off brings on the next, so it never empties.
class Level : public engine::Ref {
public:
    using Image = simulation::Image;

    static Level* create(simulation::Display& display);  // and shows it; with unusable files nobody comes
    virtual void destroy() {}                            // the pub never closes
    void update(float dt);

    const engine::RefVector<ActionObject>& getGuests() const { return guests_; }  // the earliest first
    Image* getImage(const std::string& name) const;                               // the first, or null
    int getClosestTargetWaypointIndex(const engine::Node* node) const;            // 0 beyond the last

private:
    explicit Level(simulation::Display& display) : display_(display) {}
    void init();
    bool readLevel();  // false when nobody can be served there
    Image* addImage(const common::LevelFile::Image& drawn);
    void removeImage(const Image* image);
    // Both count from the next frame on.
    void addTimeline(ActionTimeline* timeline) { timelineChanges_.push_back({timeline, true}); }
    void removeTimeline(ActionTimeline* timeline) { timelineChanges_.push_back({timeline, false}); }

    void admitGuest(ActionObject* previous);
    ActionObject* createGuest();
    ActionTimeline* createGuestActions(ActionObject* previous, ActionObject* guest);
    void queueUp(ActionTimelineBuilder& script, ActionObject* guest);
    engine::Action* walkTo(std::size_t waypoint) const;
    bool hasRoomAhead(ActionObject* guest) const;
    std::optional<int> waypointAheadOf(const engine::Node* node) const;
    void takeBeer(ActionObject* guest);
    void removeObject(ActionObject* guest);

    ActionObject* createBartender();
    ActionTimeline* createBartenderActions(ActionObject* bartender);  // for one beer; it ends by making the next
    void onPourEvent(Skeleton* bartender, const std::string& name);
    ActionObject* firstGuest(const char* inState) const;
    void changeFirstGuest(const char* fromState, const char* toState);

    void touch(const engine::Vec2& at);

    simulation::Display& display_;
    // A level file is fitted to the screen's width, so on a narrow one the people shrink with the room.
    float scale_ = 1;
    std::vector<engine::Vec2> waypoints_;  // in the world, from left to right
    engine::RefVector<Image> images_;
    engine::RefPtr<common::LevelFile::Image> beerGlassTemplate_;
    engine::RefPtr<Image> currentBeer_;  // being poured, or on the counter
    engine::RefVector<ActionObject> guests_;
    std::vector<std::pair<engine::RefPtr<ActionTimeline>, bool>> timelineChanges_;  // true: it is added
    engine::RefVector<ActionTimeline> activeTimelines_;
    std::optional<simulation::Fingers> fingers_;
    common::PendingCalls pending_;  // last, so that it has ended when the guests go
};

}  // namespace torvid::model
