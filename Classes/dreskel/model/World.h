#pragma once

namespace dreskel {

class DRKCollisionWorld;
class DRKGameLevel;
class DRKGameplayCamera;

// How the things of the running race find each other.
namespace world {
DRKCollisionWorld* physics();
DRKGameLevel* level();
DRKGameplayCamera* camera();
}  // namespace world

}  // namespace dreskel
