#pragma once

#include "engine/scene/Node.h"

#include <functional>

namespace brunquet::view {

class TappingHand;

// Stands before the board until a touch or the back key ends it, as a hand shows.
class Interlude : public engine::Node {
public:
    // The board pales. `onResume` comes at once.
    static void pause(engine::Node* scene, std::function<void()> onResume);
    // Confetti, for each block that was taken. `onAgain` comes when the canvas has covered the board.
    static void party(engine::Node* scene, int blocks, std::function<void()> onAgain);

private:
    static Interlude* create(engine::Node* scene, const char* name, float handAfter);
    void listen(std::function<void()> onTouch);
    void leave(float after);

    TappingHand* hand_ = nullptr;  // a child
};

}  // namespace brunquet::view
