#pragma once

#include "pilots/cockpit/Pilot.h"

#include <string>

namespace wistomere {

// Takes every puzzle from the list through its story, facts, hint, answer and ratings, and ferries the six across.
class RiddlePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override;
    bool playOn() override;
    bool findsProgress() override;

    bool beginPlay() override;
    std::string pauseName() const override { return "paused"; }
    void playOnAfterPause() override { player.tap("pause"); }

    bool open(int puzzle, bool ratingsOnly = false);  // from the list
    bool windTo(const std::string& screen);           // drags the story on until that is shown
    bool ferry(const std::string& taps);              // the names of people, or ">" for the basket
    bool crossTheGorge();                             // from anywhere in its story

private:
    bool playThrough(int puzzle);
    bool askForHelp();  // in the gorge
    bool rate();
    bool press(const std::string& button);  // when no wipe is in the way
};

}  // namespace wistomere
