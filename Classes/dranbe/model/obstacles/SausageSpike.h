#pragma once

#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/physics/Thing.h"

namespace dranbe::model {

// The tip that the player aims at. A sausage that meets it in the direction of its line slides onto it.
class SausageSpike : public Thing {
public:
    // From the tip inwards. Without a carrier it stays where it is.
    static SausageSpike* create(b2::Type type, const Vec2& from, const Vec2& to, b2Body* carrier);

    Vec2 getSpikeLine() const;  // points, turned with the carrier
    b2::Type getType() const { return type_; }

    bool taken = false;

private:
    void unwind();

    b2::Type type_ = b2::FIRST_SPIKE;
    Vec2 line_;
};

}  // namespace dranbe::model
