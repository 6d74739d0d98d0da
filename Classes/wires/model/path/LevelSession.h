#pragma once

#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/Generator.h"
#include "muvex/model/core/vars/Range.h"
#include "wires/model/LevelType.h"

namespace wires {

class Wire;
struct BirdWirePosition;

// The world of one run and what happens in it by itself: lightning over the city, owls that change seats at night.
class LevelSession : public engine::Ref {
public:
    static constexpr const char* THUNDER_NAME = "thunder";  // of the flash on the overlay layer

    static LevelSession* create(LevelType type, muvex::random::Generator* generator);
    ~LevelSession() override;

    LevelType getLevelType() const { return type_; }
    muvex::random::Generator* getGenerator() const { return generator_; }  // for the seats on the wires, too

    void start();  // with the first tap
    void destroy();

    // From 0 to 1, for a game whose player tires.
    float getEnergyLevel() const { return energy_; }
    void setEnergyLevel(float level) { energy_ = level; }
    float decrementEnergyLevel(float amount) { return energy_ = std::max(0.0f, energy_ - amount); }

    Wire* getTopMostWire() const;  // the next one that hangs; null when there is none
    static void moveBird(const BirdWirePosition& position);

private:
    void createThunderLayer();
    void createThunderAction();
    void strikeLightning();
    void createBirdsMoveAction();
    void wakeAnOwl();
    void crossTheGap(Wire* wire, const muvex::Range<int>& gap, bool fromTheLeft);

    LevelType type_ = LevelType::SunnySky;
    engine::RefPtr<muvex::random::Generator> generator_;
    float energy_ = 1;
    // The flash of the lightning, or nothing to see. All timing runs on it, so a pause stops it with the rest.
    engine::RefPtr<engine::Node> weather_;
    engine::RefPtr<engine::Node> bolt_;  // the latest
};

}  // namespace wires
