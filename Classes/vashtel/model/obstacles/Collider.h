#pragma once

#include "vashtel/model/obstacles/Obstacle.h"

#include <vector>

namespace vashtel {

// A piece of a ring that turns round a planet, just outside its rim, and so across its passages.
class Collider : public Obstacle {
public:
    struct Settings {
        float offset = 0;  // from the rim to the band
        bool spiked = false;
        float width = 20;
        float speed = 160;  // degrees a second
        float arc = 60;     // degrees
    };

    static int CollisionType;

    static Collider* create(const Settings& settings);

    ObstacleType getType() const override { return ObstacleType::Collider; }
    void attachToPlanet(Planet* planet) override;  // the planet doesn't hold it: its MultiCollider does
    void detachFromPlanet() override;
    virtual void initCollision() {}  // its body comes with the planet
    void update(float dt) override;
    void handleCollision(muvex::CollisionEntityHolder* other, b2Body* otherBody) override;
    // Whether it lies there, or within `margin` of it, so many seconds from now.
    bool covers(const engine::Vec2& point, float margin, float seconds = 0);

    // The outer edge from angle 0 on, then the inner one back: one list for both gives the outline. Angles are degrees.
    static void createColliderPoints(std::vector<engine::Vec2>& outer, std::vector<engine::Vec2>& inner, float arc,
                                     float radius, float width, float spacing);
    // Centred on the arc. The angles that it gives are radians.
    static void createSpikePoints(std::vector<engine::Vec2>& points, std::vector<float>& angles, float arc, float step,
                                  float radius, float margin);

private:
    void createBody(float radius);
    void createPictures(float radius);
    bool isPinchingShip();

    Settings settings_;
    b2Fixture* outerEdge_ = nullptr;
    bool hasStruck_ = false;  // once is all, also when a power-up has saved the ship
    uint64_t lastPinch_ = 0;  // the number of that physics step
    int pinchedSteps_ = 0;    // in a row
    bool lettingGo_ = false;  // it passes through the ship until the two are apart
};

}  // namespace vashtel
