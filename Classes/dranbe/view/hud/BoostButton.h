#pragma once

#include "dranbe/model/Boost.h"

namespace dranbe::view {

// The round button that offers a boost, with the number that the player has of it.
class BoostButton {
public:
    static const char* getImage(model::BoostType type);
    static Node* createBoostButtonNode(float width, model::BoostType type, bool decorated);  // only its look
    static void press(model::BoostType type);  // uses one, or offers a way to get one
};

}  // namespace dranbe::view
