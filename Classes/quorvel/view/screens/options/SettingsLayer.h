#pragma once

#include "muvex/view/Layer.h"

namespace engine {
class Slider;
}

namespace quorvel {

// A panel below the board for the feel of the touches. It pushes the whole scene up.
class SettingsLayer : public muvex::GameplayLayer {
public:
    bool init() override;

private:
    void connect(engine::Slider* sensitivity);

    int pendingSensitivity_ = -1;  // 0 to 100 once a drag has changed it
};

}  // namespace quorvel
