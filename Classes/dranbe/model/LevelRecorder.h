#pragma once

#include "common/view/OnStage.h"

#include <string>
#include <vector>

namespace dranbe::model {

// One attempt at a level.
struct LevelRecordedState {
    std::vector<int> steps{};  // of the physics: press, release, press, …
    int seed = 0;

    bool operator==(const LevelRecordedState&) const = default;
};

// Notes when the player presses and lets go.
class LevelRecorder {
public:
    LevelRecorder(std::string name, int seed) : name_(std::move(name)), state_{.seed = seed} {}

    void startLevel();
    void startInput();
    void stopInput();
    void stopLevel();
    int getCurrentSteps() const;
    const LevelRecordedState& getState() const { return state_; }

    bool saveStateToFile() const;  // as NAME.steps, among the written files
    // recorded/NAME/state0, state1, …, up to the first that is missing or broken.
    static std::vector<LevelRecordedState> loadFromFiles(const std::string& name);

private:
    std::string name_;
    LevelRecordedState state_;
    int startStep_ = 0;
    bool recording_ = false;
    bool inputActive_ = false;
};

}  // namespace dranbe::model
