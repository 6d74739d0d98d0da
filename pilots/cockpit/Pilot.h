#pragma once

#include "pilots/cockpit/Player.h"

#include <functional>
#include <memory>
#include <string>

namespace pilots {

// Plays one game by touches alone; it may read the game's model to choose them. The game's test and ./bench games
// both fly with it. Each operation gives false when the game didn't go as it should.
class Pilot {
public:
    explicit Pilot(Player& player) : player(player) {}
    virtual ~Pilot() = default;

    // From the first start on an empty store to the game's goal.
    virtual bool reachGoal() = 0;
    // After the goal, or after itself: one more level, run or race. It always ends at the same kind of moment, so
    // that what the game holds then can be compared.
    virtual bool playOn() = 0;
    // After the goal and a new start: whether the progress is there. A game that keeps nothing has nothing to find.
    virtual bool findsProgress() { return true; }

    // For the habits that all games share; see Classes/HABITS.md.
    // Starts the game anew and goes into a run, to the moment from which a finger steers it. False for a game without.
    virtual bool beginPlay() { return false; }
    // The name of what stands on the screen while a run is paused; empty for a game without a pause.
    virtual std::string pauseName() const { return {}; }
    virtual void playOnAfterPause() { player.back(); }         // where the key doesn't lead back into play, by a button
    virtual bool pauseAnswersAtOnce() const { return false; }  // while it still comes in
    // Starts the game anew and plays to the very frame in which the first thing worth keeping is won. False where
    // nothing is kept.
    virtual bool winFirst() { return false; }
    virtual bool findsFirstWin() { return false; }  // after a new start

    using Make = std::function<std::unique_ptr<Pilot>(Player&)>;
    static void enter(const std::string& game, Make make);
    static std::unique_ptr<Pilot> of(const std::string& game, Player& player);  // null when the game has none

protected:
    Player& player;
};

// Says which game a pilot flies:  const pilots::Licence<DropPilot> LICENCE("fennoway");
template <typename ItsPilot>
struct Licence {
    explicit Licence(const std::string& game) {
        Pilot::enter(game, [](Player& player) { return std::make_unique<ItsPilot>(player); });
    }
};

}  // namespace pilots
