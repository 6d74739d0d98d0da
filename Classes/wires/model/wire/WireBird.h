#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathPointObject.h"

#include <string>

namespace wires {

class LevelSession;
class Wire;

// Sits on a wire and must not be touched. It flies off when its wire parts.
class WireBird : public muvex::CollisionEntity, public muvex::PathPointAware {
public:
    enum class WireBirdState { Sitting, Moving, Angry };
    using WireBirdType = int;  // 0 to 5 by day, from FIRST_OWL to 9 at night

    static constexpr WireBirdType FIRST_OWL = 6;
    static constexpr float RADIUS_PER_WIDTH = 0.375f;

    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    // `size` is the number of links that it covers: 2, or 4 for a big one.
    virtual void attachTo(LevelSession* session, Wire* wire, b2Body* link, int size);
    Wire* getWire() const { return wire_; }  // null once it has flown
    bool isBig() const { return big_; }

    WireBirdState getState() const { return state_; }
    void setState(WireBirdState state);
    void makeAngry() { setState(WireBirdState::Angry); }
    void animateToCurrentBodyPosition();  // after its body has changed seats; harmless on the way
    virtual void flyAway();

    void update(float dt) override;
    void removeFromPath() override;

    static WireBirdType generateType(LevelSession* session, bool big);
    std::string getPath(WireBirdType type, WireBirdState state) const;

protected:
    virtual std::string getDayPath(WireBirdType type, WireBirdState state) const = 0;
    virtual float getWidth(WireBirdType type, bool big) const = 0;  // units

private:
    Wire* wire_ = nullptr;
    WireBirdType type_ = 0;
    WireBirdState state_ = WireBirdState::Sitting;
    bool big_ = false;
    bool followBody_ = true;
};

}  // namespace wires
