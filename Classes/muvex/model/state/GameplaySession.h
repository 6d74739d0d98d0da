#pragma once

#include "engine/base/Ref.h"

namespace muvex {

class CollisionWorld;
class GameActionManager;
class GameLevel;
class GameplayCamera;
class GameplayController;
class GameplayModel;
class GameplayScene;
class GameplayStateManager;
class GameplayView;
class MainGameLoop;

// The set of objects that make up one game's play. The session made last is the current one, and
// every screen and game object reaches the loop, the scene, the view and the rest through it.
class GameplaySession : public engine::Ref {
public:
    // Becomes the current session and keeps every part alive; any part may be null.
    GameplaySession(GameLevel* level, MainGameLoop* loop, GameplayScene* scene, GameplayController* controller,
                    GameplayModel* model, GameplayView* view, GameplayCamera* camera, CollisionWorld* collisionWorld,
                    GameplayStateManager* stateManager, GameActionManager* actionManager);
    ~GameplaySession() override;

    static GameplaySession* getInstance();  // null when there is none
    void setInstanceForCurrent();

    GameLevel* getLevel() const { return level_; }
    MainGameLoop* getLoop() const { return loop_; }
    GameplayScene* getScene() const { return scene_; }
    GameplayController* getController() const { return controller_; }
    GameplayModel* getModel() const { return model_; }
    GameplayView* getView() const { return view_; }
    GameplayCamera* getCamera() const { return camera_; }
    CollisionWorld* getCollisionWorld() const { return collisionWorld_; }
    GameActionManager* getActionManager() const { return actionManager_; }

    // Keeps an object alive on the session's account until it is handed back with remove(), which
    // reports an object that somebody else still holds by then.
    void add(engine::Ref* object);
    void remove(engine::Ref* object);

private:
    static GameplaySession* instance;

    template <typename Part>
    void handBack(Part*& part);

    GameActionManager* actionManager_;
    GameLevel* level_;
    MainGameLoop* loop_;
    GameplayScene* scene_;
    GameplayController* controller_;
    GameplayModel* model_;
    GameplayView* view_;
    GameplayCamera* camera_;
    CollisionWorld* collisionWorld_;
    GameplayStateManager* stateManager_;
};

}  // namespace muvex
