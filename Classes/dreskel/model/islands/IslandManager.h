#pragma once

#include "dreskel/model/islands/Island.h"
#include "muvex/model/core/world/WorldGridMonitor.h"

namespace dreskel {

// Keeps the islands of a level. The first one is the track that progress is measured on.
class IslandManager : public engine::Ref, public muvex::WorldGridCenterMonitor {
public:
    void init();  // begins to watch the level's grid

    void addIsland(Island* island);
    const engine::RefVector<Island>& getIslands() const { return islands_; }
    const engine::Rect& getIslandsRect() const { return islandsRect_; }

    void activateWorldGridObject(muvex::WorldGridObject*) override {}
    void deactivateWorldGridObject(muvex::WorldGridObject*) override {}

private:
    engine::RefVector<Island> islands_;
    engine::Rect islandsRect_;
};

}  // namespace dreskel
