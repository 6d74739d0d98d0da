#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

// The card of a lost run: circles, best run, and the score, which counts up and pays a coin for every fifty points.
class GameOverStatsSummary : public engine::Layer {
public:
    // Rolls in over the scene. The coin widget is sent away when all is paid.
    static GameOverStatsSummary* show(int circles, int best, Node* coinWidget);
    void leave();  // pays what it still owes

private:
    void build(int circles, int best);
    void addCrown();
    void countUp(float progress);

    engine::Label* scoreLabel_ = nullptr;  // a child
    int score_ = 0;
    int coins_ = 0;
    int paidCoins_ = 0;
};

}  // namespace vashtel
