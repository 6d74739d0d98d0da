#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

namespace engine {

// One finger, from its first contact to its last. Game code may keep touches and make its own.
class Touch : public Ref {
public:
    static Touch* create(int id = 0, const Vec2& location = {});  // location in design units, y up

    int getId() const { return id_; }
    Vec2 getLocation() const { return location_; }
    Vec2 getPreviousLocation() const { return previous_; }
    Vec2 getStartLocation() const { return start_; }
    Vec2 getDelta() const { return location_ - previous_; }
    Vec2 getLocationInView() const;  // y down from the view's top

    void moveTo(const Vec2& location);  // the present location becomes the previous one
    // In view coordinates. The first call also sets start and previous.
    void setTouchInfo(int id, float xInView, float yInView);

private:
    int id_ = 0;
    Vec2 location_;
    Vec2 previous_;
    Vec2 start_;
    bool started_ = false;
};

}  // namespace engine
