#pragma once

namespace dranbe::view {

// The player picks the colour of the hand, and later the kind of sausage, and sees it at once in a level of its own.
class HandColorScreen {
public:
    static void show();
};

}  // namespace dranbe::view
