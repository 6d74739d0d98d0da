#pragma once

#include "vashtel/model/planets/GravityArea.h"

namespace vashtel {

class Orbiter;

// A ship's motor. It finds out where the ship is and, while enabled, pushes it round its planet or along its passage.
class Propeller : public engine::Ref {
public:
    void bind(Orbiter* ship);
    GravityAreaContext& getContext() { return context_; }
    void setForceFactor(float factor) { forceFactor_ = factor; }  // newtons round a planet
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool isEnabled() const { return enabled_; }

    virtual void update(float dt);
    void updateGravityArea();
    bool setGravityArea(GravityArea* area);  // tells the areas and the ship; false when that is no change
    GravityArea* getCurrentGravityArea() const { return area_; }
    void setCurrentGravityArea(GravityArea* area) { area_ = area; }  // tells nobody

protected:
    void applyForce(float dt);
    virtual void applyForceFromAttachedPlanet(float dt);
    void applyForceFromPassage(float dt);

    Orbiter* ship_ = nullptr;  // it owns the propeller

private:
    GravityAreaContext context_;
    HeldGravityArea area_;
    float forceFactor_ = 1;
    bool enabled_ = false;
};

}  // namespace vashtel
