#pragma once

#include "engine/base/Ref.h"

namespace vashtel {

// The place for rules of the feed mode. So far they all lie with the obstacle manager and the ship's propeller.
class FeedManager : public engine::Ref {
public:
    void init() {}
    void reset() {}
};

}  // namespace vashtel
