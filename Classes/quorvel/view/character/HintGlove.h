#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Node.h"

namespace quorvel {

class BoardControl;
class MainGameBoard;

// The glove that the player knows from the lessons. It leads the piece along the way that a hint has found, so that one
// learns how it is done.
class HintGlove : public engine::Node {
public:
    static void leadOnceFound();
    void update(float dt) override;

private:
    HintGlove();
    void listen();
    void begin();
    void lightLanding();
    void putOutLights();
    void flick(float way);  // up or down
    void wave();

    engine::RefPtr<MainGameBoard> board_;
    engine::RefPtr<BoardControl> autopilot_;
    engine::RefPtr<engine::Node> hand_;
    engine::RefVector<engine::Node> lights_;  // where the piece will land
    bool found_ = false;
    bool landingLit_ = false;
    bool leaving_ = false;
};

}  // namespace quorvel
