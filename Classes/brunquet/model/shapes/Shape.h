#pragma once

#include "brunquet/model/World.h"
#include "common/physics/OwnedBody.h"
#include "muvex/model/core/world/WorldGrid.h"

namespace brunquet::model {

class Wire;

// A figure of cells. One is the bird, which flies from wall to wall; the others hang still until it takes them.
class Shape : public engine::Ref, public muvex::WorldGridObject {
public:
    static Shape* create(World& world, const std::vector<muvex::IntPoint>& cells, bool bird);

    void addToWorld() override;
    void removeFromWorld() override;
    engine::Rect getWorldCoordinates() override;

    // Without a word to the view.
    void createBody();
    void destroyBody() { body_.destroy(); }

    bool isBird() const { return bird_; }
    const Points& getPoints() const { return points_; }            // cells, from its lower left corner
    const engine::Vec2& getPosition() const { return position_; }  // of its middle
    b2Body* getBody() const { return body_; }                      // null outside the window; a new one after a merge

    // The bird.
    void fly();  // once a frame
    void jump();
    void setDirection(float direction) { direction_ = direction; }  // 1: to the right, -1: to the left
    float getDirection() const { return direction_; }
    void touch(const b2Vec2& normal) { heldBack_ = normal.x != 0; }
    bool isInLineWith(const Shape& other) const;  // closely enough to take it
    bool isBelow(const Shape& other) const;       // from there it hardly ever takes it
    void take(const Shape& other);
    void touchBallOf(const Wire* wire) { touchedWire_ = wire; }
    bool isCaughtBy(const Wire* wire) const;  // by its balls

private:
    void setCells(Points cells, const engine::Vec2& origin);
    engine::Vec2 corner() const;  // lower left, as the body stands now
    Points cellCentres() const;
    engine::Vec2 nearestWayTo(const Shape& other) const;  // from cell to cell

    World* world_ = nullptr;
    common::OwnedBody body_;
    bool bird_ = false;
    Points points_;
    engine::Vec2 position_;
    engine::Size size_;
    float direction_ = 1;
    bool heldBack_ = false;              // by something at its side, since the last frame
    const Wire* touchedWire_ = nullptr;  // since the last frame
    const Wire* lastWire_ = nullptr;     // whose balls it touched
    int framesOnIt_ = 0;                 // in all
};

}  // namespace brunquet::model
