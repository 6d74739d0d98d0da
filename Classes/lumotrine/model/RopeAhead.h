#pragma once

#include "lumotrine/model/ball/Flight.h"

#include <vector>

namespace lumotrine {

class Wire;
class WireBird;

// The next rope as it hangs in this frame, and what the ball will meet there first: its hoop or a bomb.
class RopeAhead {
public:
    struct Meeting {
        bool withTheHoop = false;
        WireBird* bomb = nullptr;
        float seconds = 0;  // from now
    };

    explicit RopeAhead(const Wire& wire);

    int getSequence() const { return sequence_; }
    const engine::Vec2& getHoop() const { return hoop_; }
    bool bears(Flight ball) const;  // rolling
    // Without a further tap. With some room in units, a bomb counts that is only just missed.
    Meeting meet(Flight ball, float withinSeconds, float room = 0) const;

private:
    bool support(Flight& ball) const;

    int sequence_ = 0;
    engine::Vec2 hoop_;
    std::vector<engine::Vec2> links_;  // that bear the ball
    std::vector<WireBird*> bombs_;
};

}  // namespace lumotrine
