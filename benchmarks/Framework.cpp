/*
 * Measures the framework apart from any game: events, the main loop, the entity parser, physics
 * and a session at rest. Each benchmark is a constant that registers its function under a name.
 * Objects are created autoreleased, so the code holds what it needs in an AtomicRef and drains the
 * pool itself, which also puts the cost of freeing into the measured time. The last two share
 * Play, which sets up a running session off screen.
 */
#include "benchmarks/Benchmark.h"
#include "engine/app/Run.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "muvex/controller/GameplayController.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/ContactListener.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayModel.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include <cstdio>

using namespace muvex;

namespace {

using Things = std::vector<AtomicRef<engine::Ref*>>;

Things things(int count) {
    Things made;
    for (int i = 0; i < count; ++i) made.emplace_back(autoreleased(new engine::Ref));
    // After the drain the vector's references alone keep the objects alive, so they are freed when
    // it goes.
    engine::AutoreleasePool::drain();
    return made;
}

const Benchmark events("events", [] {
    constexpr int LISTENERS = 1000;
    const int id = EventDispatcher::registerEventName();
    const Things owners = things(LISTENERS);
    long heard = 0;
    for (const auto& owner : owners) EventDispatcher::registerListener(id, owner, [&heard](Event*) { ++heard; });
    // Draining in every call keeps autoreleased objects from piling up over the 10000 rounds.
    const double millis = Benchmark::millis(10000, [id] {
        EventDispatcher::dispatchEvent(id);
        engine::AutoreleasePool::drain();
    });
    // The time is for one dispatch to all listeners together: 0.02 ms is printed as 20 µs.
    std::printf("an event to %d listeners: %.1f µs\n", LISTENERS, millis * 1000);
});

const Benchmark loop("loop", [] {
    constexpr int LOOPABLES = 5000;
    // The reference is needed: things drains the pool, which would otherwise free the loop before
    // it is used.
    const AtomicRef<MainGameLoop*> loop = autoreleased(new MainGameLoop);
    const Things owners = things(LOOPABLES);
    float sum = 0;
    bool exists = true;
    for (const auto& owner : owners) {
        loop->addUpdatable(
            owner, [&sum](float dt) { sum += dt; }, [&exists] { return exists; });
    }
    // A first update with no time passing, and a drain, get the one-off work of the additions done
    // before allocations are counted.
    loop->update(0);
    engine::AutoreleasePool::drain();
    const long before = Benchmark::allocations();
    const double millis = Benchmark::millis(1000, [&] { loop->update(1.0f / 60); });
    std::printf("a frame of %d loopables: %.1f µs, %ld allocations in 1000 frames\n", LOOPABLES, millis * 1000,
                Benchmark::allocations() - before);
});

// Lines as level files have them, with numbers, points and texts.
std::string levelFile(std::size_t size) {
    std::string text;
    // The number makes each entity's name and values differ: entity 3 is island3 at 3.25 -3. The
    // text ends with a whole entity, so it can be somewhat longer than asked.
    for (int i = 0; text.size() < size; ++i) {
        const std::string n = std::to_string(i);
        text += "island" + n + "\n-pos " + n + ".25 -" + n + "\n-size 120 80.5\n-rot " + n + "\n-collision box\n";
        text += "-chain 6\n0 0 12.5 3 40 7.25 81 5 120 0 60 -30\n-tiles 5 1 32 64 0 0\n";
    }
    return text;
}

const Benchmark parser("parser", [] {
    const std::string text = levelFile(1 << 20);
    const double millis = Benchmark::millis(50, [&text] {
        const AtomicRef<parser::ParsableEntityParser*> parser = parser::ParsableEntityParser::create();
        parser->parseText(text);
        engine::AutoreleasePool::drain();
    });
    // Bytes / 1000 / milliseconds is the same as MB/s: 1048576 bytes in 10 ms give about 105.
    std::printf("an entity file of 1 MB: %.2f ms, %.0f MB/s\n", millis, double(text.size()) / 1e3 / millis);
});

struct Model : GameplayModel {
    void bootstrap() override {}
};

// A session of play off screen, without pictures.
struct Play {
    Play() : run({.offscreen = true}) {
        auto* scene = run.startEmpty();
        auto* stage = autoreleased(new GameplayScene);
        session = autoreleased(new GameplaySession(autoreleased(new GameLevel), autoreleased(new MainGameLoop), stage,
                                                   autoreleased(new GameplayController), autoreleased(new Model),
                                                   autoreleased(new GameplayView), autoreleased(new GameplayCamera),
                                                   autoreleased(new CollisionWorld), nullptr, nullptr));
        GameplayBootstrap::start(session);
        scene->addChild(stage);
        // Ten frames let the session settle, so that its start isn't part of what is measured.
        run.frames(10);
    }
    // The stage leaves the scene while the session and the engine are both still there.
    ~Play() { session->getScene()->removeFromParent(); }

    // Members are destroyed in reverse order, so run must stay above session for the engine to
    // outlive it.
    engine::Run run;
    AtomicRef<GameplaySession*> session;
};

const Benchmark physics("physics", [] {
    constexpr int BODIES = 500;
    // The physics world keeps a bare pointer to the listener, so it is declared before play and
    // destroyed after it.
    ContactListener listener;
    Play play;
    auto* world = play.session->getCollisionWorld();
    world->getWorld()->SetContactListener(&listener);
    world->setGravity({0, -10});
    // Two walls and a floor, 320 wide and open at the top, hold the heap together.
    world->createChainBody({{0, 480}, {0, 0}, {320, 0}, {320, 480}}, false);
    for (int i = 0; i < BODIES; ++i) {
        auto* ball = CollisionEntity::create();
        // Twenty to a row: ball 41 starts at x = 8 + 16 = 24 and y = 8 + 2 * 17 = 42. The steps of
        // 16 and 17 exceed the diameter of 12, so no balls overlap at first, and the top row at
        // 416 is still between the walls.
        ball->hook().pos({8 + float(i % 20) * 16, 8 + float(i / 20) * 17}).view().updatable();
        world->createRoundBody().radius(6).setHolder(0).build(ball);
    }
    const double millis = Benchmark::millis(300, [&] { play.run.frame(); });
    std::printf("%d bodies in a heap: %.2f ms/frame without a picture\n", BODIES, millis);
});

const Benchmark idle("idle", [] {
    constexpr int FRAMES = 600;
    Play play;
    // Play has run its first frames by now, so the count covers just the 600 that follow.
    const long before = Benchmark::allocations();
    play.run.frames(FRAMES);
    std::printf("%d frames of a session at rest: %ld allocations\n", FRAMES, Benchmark::allocations() - before);
});

}  // namespace
