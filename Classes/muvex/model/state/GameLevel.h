#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/ReloadableStateObject.h"

namespace muvex {

// The base of the level that a session plays.
class GameLevel : public ReloadableStateObject, public engine::Ref {
public:
    void reloadState() override {}
    void createBox2dWorld() {}
};

}  // namespace muvex
