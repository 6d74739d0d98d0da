#pragma once

#include "dranbe/model/Boost.h"

namespace dranbe::view {

// Says what a boost does, when it is used for the first time.
class BoostAwardPanel {
public:
    static void open(model::BoostType type);
};

}  // namespace dranbe::view
