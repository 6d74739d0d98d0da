#pragma once

#include "dreskel/model/gravity/GravityRodPlayerData.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "dreskel/view/Flow.h"
#include "engine/scene/Scene.h"
#include "muvex/controller/GameplayController.h"

namespace dreskel {

// Leads from the menu through a race to its result: pauses and resumes, opens the overlays, counts the laps.
class DRKGameplayController : public muvex::GameplayController, public Flow {
public:
    static DRKGameplayController* current();
    // Ends the running session and puts a new one on that stage. Gives the new controller: the old one is gone.
    static DRKGameplayController* openSessionIn(engine::Scene* stage);

    ~DRKGameplayController() override;
    void bootstrap() override;

    void setGamePaused(bool paused);  // overlays move on meanwhile
    bool isGamePaused() const { return paused_; }

    void showMenu();
    void showGameOver();        // not while it or the level list is open
    void showLevelSelection();  // the same
    void showStageSelectLayer() override;
    void showCharacterSelection() override;
    void showPause() override;
    void showSettings() override;
    void showTransitionToMenu() override;
    void showTransitionToGameplay() override;
    void restartAtMenu() override;
    void restartRace() override;

    bool pressFinger(int finger) override;
    void liftFinger(int finger) override;

    // These resume the race when that overlay is the one that holds it up. The overlay removes itself.
    void hideGameOver() override { hide(Overlay::GameOver); }
    void hidePause() override { hide(Overlay::Pause); }
    void hideMenu() override { hide(Overlay::Menu); }
    void hideLevelSelection() { hide(Overlay::LevelSelection); }

    void setCurrentOverlayLayer(engine::Node* layer) { currentOverlayLayer_ = layer; }  // goes when a race begins
    void resetCurrentOverlayLayer();

    void setPlayerPhysicsParameters(const std::string& file);  // its first entry, for the player
    void setPlayerPhysicsParameters(muvex::parser::ParsableEntity* entity, Player* player);
    void setPlayerByColor(const std::string& name);  // that racer becomes the player

private:
    enum class Overlay { None, GameOver, Pause, Menu, LevelSelection };
    enum class Phase {
        None,  // the menu
        Racing,
        Over,  // the player is over the line, or has given up
    };

    static DRKGameplayController* freshSession();
    static void startRace();
    static void restart(std::function<void()> open);
    void beginLap();
    void endRace();
    bool holdUp(Overlay overlay);
    void hide(Overlay overlay);
    void wipe(std::function<void()> behindThePanels);
    void countLap(const GravityRodPlayerData& turns);

    bool paused_ = false;
    Phase phase_ = Phase::None;
    float raceTime_ = 0;  // seconds of play
    int lapsCounted_ = 0;
    DRKGameLevel::Standing result_;  // at the line: rivals race on
    Overlay overlayKind_ = Overlay::None;
    muvex::AtomicRef<engine::Node*> currentOverlayLayer_;
};

}  // namespace dreskel
