#pragma once

#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/path/PathPointObject.h"

#include <optional>

namespace wires {

class Wire;

// A short piece of a wire. The wire parts at the link that is hit; afterwards its links leave by themselves, each
// when it is off the screen.
class WireLink : public muvex::CollisionEntity, public muvex::PathPointAware {
public:
    static inline uint16_t CollisionFilter = 0;

    static WireLink* create();

    void attachTo(Wire* wire, b2Body* body);
    Wire* getWire() const { return wire_; }
    void setAttached(bool attached) { attached_ = attached; }
    bool hasJoint();

    void setToDestroy(float delay = 0);  // parts the wire here with a later frame, so also from inside a physics step

    void setElectrified(bool on);  // goes off by itself after 4.2 s
    bool isElectrified() const;
    engine::Node* createElectricityGlow();
    bool isBurnt() const { return getColor() == engine::ColorRgb::BLACK; }

    void update(float dt) override;
    void removeFromPath() override;

private:
    Wire* wire_ = nullptr;
    bool attached_ = false;
    std::optional<float> destroyDelay_;  // seconds
};

}  // namespace wires
