#pragma once

#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "vashtel/model/bricks/BrickLine.h"

namespace vashtel {

// A wall of four brick lines on a dark band at the foot of the screen. Shredded colour wears it down.
class BrickManager : public engine::Ref {
public:
    static BrickManager* create();

    virtual void update(float) {}
    void addBrickLine();  // on top; needs a free one
    void shred(PlanetColor color, float amount);

private:
    void init();
    void replaceDoneLines();

    engine::RefPtr<muvex::ScreenObject> band_;
    engine::RefPtr<muvex::ExpandingObjectCache<Brick*>> bricks_;
    engine::RefVector<BrickLine> freeLines_;
    engine::RefVector<BrickLine> activeLines_;
};

}  // namespace vashtel
