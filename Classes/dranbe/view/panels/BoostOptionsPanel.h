#pragma once

#include "dranbe/model/Boost.h"

namespace dranbe::view {

// Offers a boost for watching a video.
class BoostOptionsPanel {
public:
    static void open(model::BoostType type);
};

}  // namespace dranbe::view
