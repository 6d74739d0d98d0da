#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

using namespace engine;

// A key hangs askew on its pin, and swings at the first touch.
class KeyLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle* key = solid("key");
        levelHelper.makeDynamic(key, 0.5f, 0.1f);
        levelHelper.createRotatingJoint(key, 0, 0, b2::toMeters(obstacle("fakePin")->position), -1);
        b2::contacts()->registerBeginContactListener(key, [key](Ref*) { key->body->SetGravityScale(1); });
    }
};

const LevelEntry<KeyLevel> KEY("levelKey");

}  // namespace dranbe::model
