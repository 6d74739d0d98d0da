#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// The menu's last page: who made the game, and with what.
class CreditsPage {
public:
    static Node* create();
};

}  // namespace vashtel
