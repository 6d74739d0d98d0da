#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Node.h"

namespace muvex {
class Cancellable;
}

namespace quorvel {

class BoardControl;
class MainGameBoard;

// The glove that the player knows from the lessons. It leads the piece along the way that a hint has found, so that one
// learns how it is done. A touch on the board takes over.
class HintGlove : public engine::Node {
public:
    static void leadOnceFound(muvex::Cancellable* hint);
    void update(float dt) override;

private:
    explicit HintGlove(muvex::Cancellable* hint);
    void listen();
    void begin();
    void rest(float seconds);
    void goOn() const;
    void invite();
    void lightLanding();
    void putOutLights();
    void flick();
    void wave();

    engine::RefPtr<muvex::Cancellable> hint_;
    engine::RefPtr<MainGameBoard> board_;
    engine::RefPtr<BoardControl> autopilot_;
    engine::RefPtr<engine::Node> hand_;
    engine::RefVector<engine::Node> lights_;  // where the piece will land
    bool found_ = false;
    bool landingLit_ = false;
    bool leaving_ = false;
};

}  // namespace quorvel
