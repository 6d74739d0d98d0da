#pragma once

namespace muvex {
class MainGameLoop;
}

namespace vashtel {

class GravityShip;
class VSHCollisionWorld;
class VSHGameplayModel;

// Of the running game: how the things of the world find each other.
namespace running {

VSHGameplayModel* model();
GravityShip* ship();
VSHCollisionWorld* physics();
muvex::MainGameLoop* loop();  // null while the session ends

}  // namespace running

}  // namespace vashtel
