/*
 * Collects a level's islands and takes the extent of the track from the first that has one.
 */
#include "dreskel/model/islands/IslandManager.h"

#include "dreskel/model/Running.h"
#include "dreskel/model/level/DRKGameLevel.h"

namespace dreskel {

void IslandManager::init() { running::level()->getWorldGrid()->registerMonitor(this); }

void IslandManager::addIsland(Island* island) {
    islands_.pushBack(island);
    // Later islands are kept in the list but don't widen the box.
    if (islandsRect_ == engine::Rect()) islandsRect_ = island->getTiledBoundingBox();
}

}  // namespace dreskel
