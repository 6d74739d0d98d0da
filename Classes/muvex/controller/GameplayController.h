#pragma once

#include "engine/base/Ref.h"
#include "muvex/controller/input/GameplayInputHandler.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/GameplayBootstrapObject.h"

#include <vector>

namespace muvex {

class Controller : public engine::Ref {};

// The base of a game's controller. It owns the input handlers and ends them with itself.
class GameplayController : public Controller, public GameplayBootstrapObject {
public:
    ~GameplayController() override;

    void bootstrap() override;  // begins with a TouchInputHandler

    void addInputHandler(GameplayInputHandler* handler);
    void destroyAllInputHandlers();

    virtual void reloadApp() {}
    virtual void onForeground() {}
    virtual void onBackground() {}

private:
    std::vector<AtomicRef<GameplayInputHandler*>> inputHandlers_;
};

}  // namespace muvex
