#pragma once

namespace muvex {
class CollisionWorld;
class MainGameLoop;
}  // namespace muvex

namespace wires {

class GameplayModel;
struct Settings;

// Of the running session.
namespace running {

const Settings& settings();
GameplayModel& model();
muvex::CollisionWorld& physicsWorld();
muvex::MainGameLoop& mainLoop();

}  // namespace running

}  // namespace wires
