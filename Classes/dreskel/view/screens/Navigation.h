#pragma once

#include "muvex/controller/GameplayController.h"
#include "muvex/model/state/GameplaySession.h"

namespace dreskel {

// Where the buttons of the screens lead. The session's controller knows the way.
class Navigation {
public:
    // Ask at the click: the controller changes with every race.
    static Navigation* current() {
        return dynamic_cast<Navigation*>(muvex::GameplaySession::getInstance()->getController());
    }

    virtual void showStageSelectLayer() = 0;
    virtual void showCharacterSelection() = 0;
    virtual void showPause() = 0;
    virtual void showSettings() = 0;
    virtual void showTransitionToMenu() = 0;
    virtual void showTransitionToGameplay() = 0;
    virtual void restartAtMenu() = 0;  // everything anew, by way of black

    virtual void hideGameOver() = 0;
    virtual void hidePause() = 0;
    virtual void hideMenu() = 0;

protected:
    ~Navigation() = default;
};

}  // namespace dreskel
