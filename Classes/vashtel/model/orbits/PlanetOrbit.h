#pragma once

#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/orbits/OrbitPoint.h"

#include <map>

namespace vashtel {

// A dotted circle, of which only the stretch on the screen exists. It grows and shrinks by a dot a frame at each end.
class PlanetOrbit : public muvex::ScreenObject {
public:
    static PlanetOrbit* create();

    using ScreenObject::init;
    void init(float radius, int count);  // where it stands now
    void update(float dt) override;

    // Each gives whether its end has moved outwards.
    bool checkNext() { return checkEnd(last_, 1); }
    bool checkPrev() { return checkEnd(first_, -1); }
    bool isPointVisible(int index);  // makes the dot when it is

private:
    bool checkEnd(int& end, int outwards);
    int wrapped(int index) const { return (index % count_ + count_) % count_; }

    int last_ = -1;
    int first_ = 0;
    int count_ = 1;
    float radius_ = 0;
    engine::Rect visibleRect_;
    engine::RefPtr<muvex::ExpandingObjectCache<OrbitPoint*>> pool_;
    std::map<int, OrbitPoint*> points_;
};

}  // namespace vashtel
