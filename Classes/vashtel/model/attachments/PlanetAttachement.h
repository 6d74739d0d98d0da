#pragma once

#include "engine/scene/DrawNode.h"

namespace vashtel {

class Planet;

// A further disc on a planet. It shows nothing until its kind's operation draws it.
class PlanetAttachement : public engine::Ref {
public:
    void attach(Planet* planet) { planet_ = planet; }
    void detach(Planet* planet);

protected:
    PlanetAttachement() = default;
    void addDisc(engine::Node* parent, float radius, const engine::ColorRgbaF& color, int z);
    void coverGravityArea(const engine::ColorRgbaF& color);
    float getCoreShare() const;  // the scale at which such a cover is as large as the core

    Planet* planet_ = nullptr;
    engine::RefPtr<engine::DrawNode> node_;
};

}  // namespace vashtel
