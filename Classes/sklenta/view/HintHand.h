#pragma once

#include "engine/scene/Node.h"

namespace sklenta::view {

// A hand that holds its finger on the screen, and now and then lifts it to do so again. Its child "finger" is all that
// one sees of it.
class HintHand : public engine::Node {
public:
    static HintHand* create();
    bool init() override;

    void setActive(bool active);  // else it is pale and stands still

private:
    engine::Node* hand_ = nullptr;  // both are below "finger"
    engine::Node* ring_ = nullptr;
};

}  // namespace sklenta::view
