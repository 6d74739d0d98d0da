#pragma once

#include "engine/base/RefPtr.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "muvex/utils/Assertion.h"

namespace common {

// The session of a game whose parts are of its own classes, and are handed out as such. There is one at a time.
// Declaring the parts' classes is enough for all but `create`.
template <class Own, class Scene, class Controller, class Model, class View, class Camera, class World,
          class Level = muvex::GameLevel>
class SessionOf : public muvex::GameplaySession {
public:
    // With new parts, none of which is bootstrapped yet.
    static engine::RefPtr<Own> create(muvex::GameActionManager* actionManager = nullptr) {
        using engine::autoreleased;
        return engine::RefPtr<Own>::adopt(
            new Own({autoreleased(new Scene), autoreleased(new muvex::MainGameLoop), autoreleased(new Controller),
                     autoreleased(new Level), autoreleased(new Model), autoreleased(new View), autoreleased(new Camera),
                     autoreleased(new World)},
                    actionManager));
    }

    // Null before the first, and already in the destructors of its parts.
    static Own* getInstance() { return static_cast<Own*>(instance); }

    Scene* getScene() const { return parts_.scene; }
    Controller* getController() const { return parts_.controller; }
    Level* getLevel() const { return parts_.level; }
    Model* getModel() const { return parts_.model; }
    View* getView() const { return parts_.view; }
    Camera* getCamera() const { return parts_.camera; }
    World* getCollisionWorld() const { return parts_.world; }

protected:
    struct Parts {
        Scene* scene;
        muvex::MainGameLoop* loop;
        Controller* controller;
        Level* level;
        Model* model;
        View* view;
        Camera* camera;
        World* world;
    };

    SessionOf(const Parts& parts, muvex::GameActionManager* actionManager)
        : GameplaySession(parts.level, parts.loop, parts.scene, parts.controller, parts.model, parts.view, parts.camera,
                          parts.world, engine::autoreleased(new muvex::GameplayStateManager), actionManager),
          parts_(parts) {
        muvex::Assertion::make(!instance, "the session before this one is still there");
        instance = this;
    }
    ~SessionOf() override {
        if (instance == this) instance = nullptr;
    }

private:
    inline static SessionOf* instance = nullptr;

    Parts parts_;  // the base keeps them alive
};

}  // namespace common
