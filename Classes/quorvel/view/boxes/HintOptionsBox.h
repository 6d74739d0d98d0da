#pragma once

namespace quorvel {

// Offers a video for new hints.
class HintOptionsBox {
public:
    static void show();
};

}  // namespace quorvel
