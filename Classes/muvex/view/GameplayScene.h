#pragma once

#include "engine/math/Color.h"
#include "muvex/model/state/GameplayBootstrapObject.h"
#include "muvex/model/state/ReloadableStateObject.h"
#include "muvex/view/Layer.h"

namespace engine {
class InputListener;
}

namespace muvex {

// The layer that shows a session's view and hands the game its touches and keys. Somebody has to
// put it into the running engine scene.
class GameplayScene : public Layer, public ReloadableStateObject, public GameplayBootstrapObject {
public:
    bool init() override;
    virtual bool init(engine::ColorRgba background);  // with a coloured ground behind everything
    void reloadState() override {}
    void bootstrap() override;

    // With a node the listener has the node's place in the drawing order, without one it comes after
    // everything on the screen.
    virtual void registerListener(engine::InputListener* listener, engine::Node* node);
    virtual void unregisterListener(engine::InputListener* listener);
    virtual void unregisterListeners(engine::Node* node);  // not those of its children

protected:
    virtual void init_();  // what both ways to initialise share
};

}  // namespace muvex
