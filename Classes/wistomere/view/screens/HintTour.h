#pragma once

#include "engine/scene/Node.h"

namespace wistomere {

// Opens the hint: a spotlight wanders over the clues while the story is wound to them. Then the story plays from its
// start, and the tour removes itself.
class HintTour : public engine::Node {
public:
    static HintTour* create();

private:
    void travel(Node* spot);
    void finish();

    Node* spot_ = nullptr;
    Node* veil_ = nullptr;
    Node* words_ = nullptr;
    bool finished_ = false;
};

}  // namespace wistomere
