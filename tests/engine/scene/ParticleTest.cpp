/*
 * Counts the particles of an emitter that reads its settings from a plist. add() writes the keys
 * into a file, creates the emitter from it and hands it to the scene. The frames then drive births
 * and deaths.
 */
#include "engine/scene/ParticleEmitter.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

class ParticleTest : public Stage {
protected:
    ParticleEmitter* add(const std::string& keys) {
        Files::get().writeText("small.plist", "<plist version=\"1.0\"><dict>" + keys + "</dict></plist>");
        auto* emitter = ParticleEmitter::create("small.plist");
        scene->addChild(emitter);
        return emitter;
    }
    static constexpr const char* SPARKS = R"(<key>rate</key><integer>60</integer><key>limit</key><integer>20</integer>
        <key>duration</key><real>0.5</real><key>life</key><array><real>1</real><real>0</real></array>)";
};

TEST_F(ParticleTest, FlyForTheirTimeAndGo) {
    auto* emitter = add(SPARKS);
    // One particle is born per frame until the limit of 20. After 30 frames the duration is over,
    // so those that go after their second of life are not replaced, and 95 frames in none is left.
    run.frames(10);
    EXPECT_NEAR(emitter->getParticleCount(), 10, 1);
    run.frames(20);
    EXPECT_EQ(emitter->getParticleCount(), 20);
    EXPECT_TRUE(emitter->isActive());
    run.frames(5);
    EXPECT_FALSE(emitter->isActive());
    EXPECT_EQ(emitter->getParticleCount(), 20);
    run.frames(60);
    EXPECT_EQ(emitter->getParticleCount(), 0);
}

TEST_F(ParticleTest, ObeyWhatIsSetWhileTheyFly) {
    auto* emitter = add(SPARKS);
    emitter->updateWithNoTime();
    EXPECT_EQ(emitter->getParticleCount(), 0);
    // Without an end the emitter can still answer to the new rate set after 80 frames; the 0.5 s
    // of the file would be long over by then.
    emitter->settings().duration = -1;
    run.frames(10);
    emitter->settings().rate = 0;
    run.frames(40);
    EXPECT_NEAR(emitter->getParticleCount(), 10, 1);
    run.frames(30);
    EXPECT_EQ(emitter->getParticleCount(), 0);
    emitter->settings().rate = 600;
    emitter->settings().limit = 5;
    run.frames(10);
    EXPECT_EQ(emitter->getParticleCount(), 5);
    emitter->reset();
    EXPECT_EQ(emitter->getParticleCount(), 0);
}

TEST_F(ParticleTest, WithoutASoundFileNothingFlies) {
    run.allowError("none.plist");
    auto* missing = ParticleEmitter::create("none.plist");
    ASSERT_TRUE(missing);
    scene->addChild(missing);
    // Values of the wrong kind or beyond reason: even this rate must bring no particles, and
    // drawing must cope with the empty emitter.
    auto* odd = add(R"(<key>rate</key><real>1e38</real><key>limit</key><real>nan</real><key>duration</key><true/>
        <key>life</key><string>long</string><key>startColor</key><array/>)");
    run.picture();
    run.frames(5);
    for (auto* emitter : {missing, odd}) EXPECT_EQ(emitter->getParticleCount(), 0);
    EXPECT_FALSE(missing->isActive());
}

}  // namespace
