#pragma once

#include "engine/base/Containers.h"
#include "vashtel/model/walls/CollisionPath.h"

class b2Fixture;

namespace vashtel {

// Builds the two unbroken walls between which the ship flies: arcs round the planets, lines along the passages.
class CollisionPathManager : public engine::Ref {
public:
    static CollisionPathManager* create();

    void startChain() { chainStartPending_ = true; }  // the next circle has nothing behind it
    CircleCollisionPath* addCircle(const engine::Vec2& centre, float radius);
    // Between the latest two circles. The end that lies inside one of them is moved to its rim.
    LineCollisionPath* addLine(engine::Vec2& start, engine::Vec2& end, bool clockwise, ConnectionType type);
    // Walls up the way in. The lines are those that leave the circle; gives the new wall.
    b2Body* closeBackSide(CircleCollisionPath* circle, LineCollisionPath* lineA, LineCollisionPath* lineB);
    void destroyPath(CollisionPath* path);

    static bool isLineClockwise(const CircleCollisionPath* circle, const LineCollisionPath* line);
    static bool isPassageWall(b2Fixture* fixture);  // one with a rounded corner

private:
    // An arc, shorter by `trim` at its end; the line, if any, learns where that is.
    static b2Body* createCollision(const CircleCollisionPath* circle, const engine::Vec2& from, const engine::Vec2& to,
                                   bool clockwise, float trim, LineCollisionPath* line);
    static b2Body* createCollision(const CircleCollisionPath* circle, const LineCollisionPath* from,
                                   LineCollisionPath* to, bool clockwise, float trim) {
        return createCollision(circle, from->end, to->start, clockwise, trim, to);
    }
    static b2Body* createCollision(const LineCollisionPath* line, float fillet);

    engine::RefVector<CircleCollisionPath> circles_;
    engine::RefVector<LineCollisionPath> sideALines_;  // its arcs run clockwise
    engine::RefVector<LineCollisionPath> sideBLines_;
    bool chainStartPending_ = false;
};

}  // namespace vashtel
