#pragma once

#include "engine/base/Ref.h"
#include "quorvel/controller/powerups/PowerupName.h"
#include "quorvel/model/board/BoardTypes.h"

#include <string>

namespace muvex {
class Event;
}

namespace quorvel {

class Mission;

// "one " to "five ", with the blank; empty for other numbers.
std::string getNumString(int number);

// What has to happen for a mission. It watches from activate() until that has happened.
class MissionObjective : public engine::Ref {
public:
    explicit MissionObjective(Mission* mission) : mission_(mission) {}
    ~MissionObjective() override;

    virtual void activate() {}
    virtual std::string getNumString(int) { return ""; }
    virtual void deactivate() {}

protected:
    void complete();  // and ends

private:
    Mission* mission_;  // it keeps this
};

// So many rings completed.
class RingClear : public MissionObjective {
public:
    RingClear(Mission* mission, int count, int ring) : MissionObjective(mission), left_(count), ring_(ring) {}

    void activate() override;
    void deactivate() override;
    virtual void ringCleared(muvex::Event* event);

private:
    int left_;
    const int ring_;  // −1: any
};

// These two only know what they are about: rings don't tell of their colours and shapes.
class RingClearWithColor : public RingClear {
public:
    RingClearWithColor(Mission* mission, BlockColor color, int count, int ring)
        : RingClear(mission, count, ring), color(color) {}
    void ringCleared(muvex::Event*) override {}

    const BlockColor color;
};

class RingClearWithShape : public RingClear {
public:
    RingClearWithShape(Mission* mission, int shape, int count, int ring)
        : RingClear(mission, count, ring), shape(shape) {}
    void ringCleared(muvex::Event*) override {}

    const int shape;
};

class ScoreReached : public MissionObjective {
public:
    ScoreReached(Mission* mission, int score) : MissionObjective(mission), score_(score) {}

    void activate() override;
    void deactivate() override;
    void scoreReached(muvex::Event* event);

private:
    const int score_;
};

// So many seconds of play.
class TimedPlay : public MissionObjective {
public:
    TimedPlay(Mission* mission, int seconds) : MissionObjective(mission), left_(seconds) {}
    ~TimedPlay() override;

    void activate() override;
    void deactivate() override;
    void timeElapsed();

private:
    int left_;
};

// Nobody tells yet of power-ups that are used.
class PowerupUsed : public MissionObjective {
public:
    PowerupUsed(Mission* mission, PowerupName name) : MissionObjective(mission), name(name) {}
    void powerupUsed(engine::Ref*) {}

    const PowerupName name;
};

}  // namespace quorvel
