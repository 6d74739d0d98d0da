#pragma once

#include "dranbe/model/LevelRecorder.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "pilots/cockpit/Player.h"

namespace dranbe {

// Presses and lets go at given steps of the physics, for the pilot, the tests and the search for winning tries.
class Flings {
public:
    static constexpr int SCREENS = 2;  // 2:3 and 9:19.5; a level has a recorded try for each

    explicit Flings(pilots::Player& player) : player_(player) {}

    void chooseScreen(int screen);  // for the next start
    bool waitForLevel();
    void touch();
    void dismissIntro();

    // So that the same try always ends the same way. False when there is no such level.
    bool loadAfresh(const std::string& name, int seed);
    // Steps count from `origin`. It ends when the sausage sticks, which gives true, or the next one comes.
    bool play(const std::vector<int>& steps, int origin = 0);
    bool replay(const std::string& name, const model::LevelRecordedState& attempt);  // to the completion screen

private:
    pilots::Player& player_;
};

}  // namespace dranbe
