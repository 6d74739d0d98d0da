#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Sprite.h"
#include "quorvel/controller/powerups/Powerup.h"

namespace quorvel {

// Slows the fall down for ten seconds.
class SlowMoPowerup : public Powerup {
public:
    ~SlowMoPowerup() override;

private:
    void begin() override;
    void end() override;

    int fallInterval_ = 0;  // as it was
    engine::RefPtr<engine::Sprite> block_;
    engine::RefPtr<engine::Sprite> clock_;
};

}  // namespace quorvel
