#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/state/GameplayBootstrapObject.h"
#include "muvex/model/state/ReloadableStateObject.h"

namespace muvex {

class Model : public engine::Ref {};

// The base of a game's model: its world, rules and score. Games start it in bootstrap().
class GameplayModel : public Model, public ReloadableStateObject, public GameplayBootstrapObject {
public:
    void init() {}
    void reloadState() override {}
};

}  // namespace muvex
