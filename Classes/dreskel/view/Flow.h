#pragma once

namespace dreskel {

// All that the screens ask of the controller: where their buttons lead, and what fingers on the race do.
class Flow {
public:
    virtual void showStageSelectLayer() = 0;
    virtual void showCharacterSelection() = 0;
    virtual void showPause() = 0;
    virtual void showSettings() = 0;
    virtual void showTransitionToMenu() = 0;
    virtual void showTransitionToGameplay() = 0;
    virtual void restartAtMenu() = 0;  // everything anew, by way of black
    virtual void restartRace() = 0;    // the same, and straight into the next race

    virtual bool pressFinger(int finger) = 0;  // false: it doesn't count
    virtual void liftFinger(int finger) = 0;

    virtual void hideGameOver() = 0;
    virtual void hidePause() = 0;
    virtual void hideMenu() = 0;

protected:
    ~Flow() = default;
};

Flow* flow();  // ask at the click: the controller changes with every race

}  // namespace dreskel
