#pragma once

#include "muvex/model/state/GameplaySession.h"
#include "wires/controller/GameplayController.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Settings.h"
#include "wires/view/GameplayScene.h"
#include "wires/view/KVTGameplayCamera.h"
#include "wires/view/KVTGameplayView.h"

namespace wires {

// All the parts of a game on wires. There is one from the end of the loading scene to the end of the game.
class Session : public muvex::GameplaySession {
public:
    static Session* getInstance() { return current; }  // null when there is none

    const Settings& getSettings() const { return settings_; }
    GameplayScene* getScene() const { return static_cast<GameplayScene*>(GameplaySession::getScene()); }
    GameplayController* getController() const {
        return static_cast<GameplayController*>(GameplaySession::getController());
    }
    GameplayModel* getModel() const { return static_cast<GameplayModel*>(GameplaySession::getModel()); }
    KVTGameplayView* getView() const { return static_cast<KVTGameplayView*>(GameplaySession::getView()); }
    KVTGameplayCamera* getCamera() const { return static_cast<KVTGameplayCamera*>(GameplaySession::getCamera()); }

protected:
    Session(Settings settings, GameplayScene* scene, GameplayController* controller, GameplayModel* model,
            KVTGameplayView* view = engine::autoreleased(new KVTGameplayView));
    void start();  // bootstraps the parts; it then lives until the game ends

private:
    void end();

    static Session* current;
    Settings settings_;
};

// The session of the game with these three parts of its own.
template <class ItsScene, class ItsController, class ItsModel>
class SessionOf : public Session {
public:
    static SessionOf* getInstance() { return static_cast<SessionOf*>(Session::getInstance()); }

    ItsScene* getScene() const { return static_cast<ItsScene*>(Session::getScene()); }
    ItsController* getController() const { return static_cast<ItsController*>(Session::getController()); }
    ItsModel* getModel() const { return static_cast<ItsModel*>(Session::getModel()); }

private:
    template <class>
    friend class BootstrapOf;

    explicit SessionOf(Settings settings)
        : Session(std::move(settings), engine::autoreleased(new ItsScene), engine::autoreleased(new ItsController),
                  engine::autoreleased(new ItsModel)) {}
};

}  // namespace wires
