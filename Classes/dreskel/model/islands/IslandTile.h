#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/world/WorldGrid.h"

namespace dreskel {

// One picture of an island, as the level's grid knows it. It is shown wherever the racers are.
class IslandTile : public engine::Ref, public muvex::WorldGridObject {
public:
    explicit IslandTile(muvex::ScreenObject* picture) : picture_(picture) {}

    void addToWorld() override {}
    void removeFromWorld() override {}
    engine::Rect getWorldCoordinates() override { return picture_->getWorldRect(); }

private:
    muvex::AtomicRef<muvex::ScreenObject*> picture_;
};

}  // namespace dreskel
