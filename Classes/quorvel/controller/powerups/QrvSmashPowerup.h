#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Sprite.h"
#include "quorvel/controller/powerups/Powerup.h"

#include <cstdint>

namespace quorvel {

// A boxing glove above the board. The player moves it sideways, and it strikes down through four columns.
class QrvSmashPowerup : public PausingPowerup {
public:
    int getColumn() const { return column_; }
    void smashBlocks();  // not in the first second

private:
    void begin() override;
    void end() override;
    void moveGlove(int columns);
    void placeGlove();

    engine::RefPtr<engine::Sprite> glove_;
    int column_ = 0;  // of the board
    std::int64_t activatedAt_ = 0;
};

}  // namespace quorvel
