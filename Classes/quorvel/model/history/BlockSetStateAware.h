#pragma once

#include "quorvel/model/history/StateChangeAware.h"

namespace quorvel {

// Watches the set that the player steers, with its blocks.
class BlockSetStateAware : public StateChangeAware {
public:
    void init() override;
};

}  // namespace quorvel
