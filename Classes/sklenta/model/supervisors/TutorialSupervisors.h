#pragma once

#include "sklenta/model/supervisors/LevelSupervisor.h"

// The lessons, in their order. The last leads to the countdown of a race.
namespace sklenta::model {

class WelcomeLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;

private:
    void furnishLevel() override;
};

// Asks the player to brake, straight after straight, until they do.
class ControlsHelpLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override;
    void setBreakingListenerEnabled(bool enabled);
    void showMessage(const std::string& text);  // once; it ends the listening
    Hint getHint() const override;              // once the words that ask are in sight

private:
    void furnishLevel() override;

    bool messageShown_ = false;
    bool braked_ = false;
};

class TurnMessageHelpSupervisor : public LevelSupervisor {
public:
    void createNext() override;
    Hint getHint() const override { return Hint::LetGo; }

private:
    void furnishLevel() override;
};

// One bend with a coin at its start.
class TurnHelpSupervisor : public LevelSupervisor {
public:
    Hint getHint() const override;

protected:
    TurnHelpSupervisor(float radians, float coinPosition) : radians_(radians), coinPosition_(coinPosition) {}

private:
    std::unique_ptr<LevelPathGenerator> createPathGenerator() const override;
    void furnishLevel() override;

    float radians_;
    float coinPosition_;  // from the right edge of the road, 0, to the left, 1
};

// The 45 of these two are radians indeed: a bend of 58 degrees.
class InnerTurnHelpSupervisor : public TurnHelpSupervisor {
public:
    InnerTurnHelpSupervisor() : TurnHelpSupervisor(45, 0.25f) {}
    void createNext() override;
};

class OuterTurnHelpSupervisor : public TurnHelpSupervisor {
public:
    OuterTurnHelpSupervisor() : TurnHelpSupervisor(-45, 0.75f) {}
    void createNext() override;
};

}  // namespace sklenta::model
