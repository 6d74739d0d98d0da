#pragma once

namespace dreskel {

class DRKCollisionWorld;
class DRKGameLevel;
class DRKGameplayCamera;

// How the things of the running race find each other.
namespace running {
DRKCollisionWorld* physics();
DRKGameLevel* level();
DRKGameplayCamera* camera();
}  // namespace running

}  // namespace dreskel
