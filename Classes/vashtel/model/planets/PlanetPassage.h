#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "vashtel/model/planets/GravityArea.h"

namespace engine {
class DrawNode;
}

namespace vashtel {

class Planet;

struct PlanetPassageLine {
    engine::Vec2 start;
    engine::Vec2 end;
};

// The way from one planet to the next. It crosses over, so the ship circles each planet the other way round.
class PlanetPassage : public muvex::ScreenObject, public GravityArea {
public:
    static bool clockwiseStatic;  // of the next passage; goes on from run to run

    static PlanetPassage* createPassage(Planet* from, Planet* to);
    ~PlanetPassage() override;

    Planet* getStartPlanet() const { return from_; }
    Planet* getEndPlanet() const { return to_; }
    bool isClockwise() const { return clockwise_; }
    PlanetPassageLine& getFirstLine() { return firstLine_; }         // from the start's rim to the end's core
    PlanetPassageLine& getSecondLine() { return secondLine_; }       // from the start's core to the end's rim
    const engine::Vec2& getDirection() const { return direction_; }  // that of the arrows
    float getGapDistanceBetweenPlanets() const;
    bool isWithinBounds(const engine::Vec2& point) const;

    void createArrows();
    engine::Node* getArrowsNode() const { return arrows_; }  // null before that
    void redrawPassage(const engine::ColorRgb& fill);
    void setBoostEnabled(bool enabled);
    bool isBoostEnabled() const { return boostEnabled_; }
    void setPowerOn(bool on);  // lights the arrows
    void setActive(bool active);

    GravityArea* getGravityArea(const GravityAreaContext* context) override;
    void applyGravity(const engine::Node* node, engine::Vec2& force, float& angle) override;
    void setGravityAreaActive(bool active) override;

private:
    PlanetPassage(Planet* from, Planet* to) : from_(from), to_(to) {}
    bool init() override;

    Planet* from_;  // planets live as long as the model
    Planet* to_;
    PlanetPassageLine firstLine_;
    PlanetPassageLine secondLine_;
    std::vector<engine::Vec2> polygon_;
    engine::Vec2 gravityDirection_;  // across the passage, towards the first line
    engine::Vec2 direction_;
    engine::DrawNode* ground_ = nullptr;  // a child
    engine::RefPtr<muvex::ScreenObject> arrows_;
    bool clockwise_ = false;
    bool active_ = true;
    bool boostEnabled_ = false;
};

}  // namespace vashtel
