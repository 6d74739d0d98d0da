#pragma once

#include "engine/scene/Node.h"

namespace vashtel {

// Who asks where it is.
struct GravityAreaContext {
    const engine::Node* node = nullptr;
    bool forceAdvance = false;  // where planet and passage overlap, the passage counts
};

// Where a ship can be: at a planet or in a passage.
class GravityArea {
public:
    virtual ~GravityArea() = default;

    virtual GravityArea* getGravityArea(const GravityAreaContext* context) = 0;  // the one that holds it, or null
    virtual void applyGravity(const engine::Node* node, engine::Vec2& force, float& angle) = 0;
    virtual void setGravityAreaActive(bool active) = 0;

protected:
    static constexpr float PULL = 36;
};

// Keeps an area alive after its planet has let go of it.
class HeldGravityArea {
public:
    HeldGravityArea(GravityArea* area = nullptr) : area_(area), held_(dynamic_cast<engine::Ref*>(area)) {}

    operator GravityArea*() const { return area_; }
    GravityArea* operator->() const { return area_; }
    template <class Kind>
    Kind* as() const {
        return dynamic_cast<Kind*>(area_);
    }

private:
    GravityArea* area_;
    engine::RefPtr<engine::Ref> held_;
};

}  // namespace vashtel
