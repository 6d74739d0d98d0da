#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/ReloadableStateObject.h"

namespace muvex {

// Turns touches, mouse and keys into what a game needs. The controller that holds it calls init()
// when it is added and destroy() before it is let go.
class GameplayInputHandler : public engine::Ref, public ReloadableStateObject {
public:
    virtual void init() = 0;
    virtual void destroy() {}
};

}  // namespace muvex
