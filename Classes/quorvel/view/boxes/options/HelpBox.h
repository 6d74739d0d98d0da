#pragma once

namespace quorvel {

// The rules in a few lines.
class HelpBox {
public:
    static void show();
};

}  // namespace quorvel
