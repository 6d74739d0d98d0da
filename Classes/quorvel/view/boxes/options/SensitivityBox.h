#pragma once

namespace quorvel {

// A slider for how far a finger goes for one step.
class SensitivityBox {
public:
    static void show();
};

}  // namespace quorvel
