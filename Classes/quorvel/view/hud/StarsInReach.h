#pragma once

#include "quorvel/view/hud/StarCountWidget.h"

#include <vector>

namespace quorvel {

// On the rim of the disc while one plays: the stars that can still be earned. A detour costs one, and who goes back the
// way he came gets it back.
class StarsInReach : public StarCountWidget {
public:
    static void showOn(engine::Node* disc);  // for the level that begins; none where nothing is measured

private:
    void follow();
    void refresh();
    void drop(int star);

    std::vector<int> best_;  // moves of the best solutions
    int solutionCount_ = 0;
};

}  // namespace quorvel
