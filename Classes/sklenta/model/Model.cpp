/*
 * Lays out the road, puts the player's car on it and takes both down again. init has to run before
 * createWorld, because it fills the shared World that the car holds by reference and the
 * supervisors are given. createWorld begins with destroyWorld, so it also serves to start over.
 */
#include "sklenta/model/Model.h"

#include "muvex/utils/render/nodehelper.h"
#include "sklenta/model/supervisors/RaceSupervisors.h"
#include "sklenta/model/supervisors/TutorialSupervisors.h"

namespace sklenta::model {

using namespace engine;

Model::~Model() {
    Display nobody;  // the picture has gone first
    // destroyWorld still reports the car's removal to the display, so the pointer needs a living
    // object until it returns.
    world_.display = &nobody;
    destroyWorld();
    if (world_.collisions) setGamePaused(true);
}

void Model::init(Display* display) {
    world_.display = display;
    world_.viewSize = muvex::nodehelper::vs;
    world_.loop = muvex::MainGameLoop::createRunning();
    world_.collisions = muvex::CollisionWorld::create(world_.loop);
    world_.contacts = common::ContactListener::create(world_.collisions, {.hearsOfOwnerless = false});
    setGamePaused(false);
}

void Model::createWorld(Start start) {
    destroyWorld();
    player_ = Character::create(world_);

    // An empty straight lies behind the start, so that the road doesn't begin in the middle of the screen.
    LevelSupervisor* behind = LevelSupervisor::create<EmptyLevelSupervisor>(world_, player_, nullptr);
    LevelSupervisor* first = start == Start::Race
                                 ? LevelSupervisor::create<PrepareAILevelSupervisor>(world_, player_, behind)
                                 : LevelSupervisor::create<WelcomeLevelSupervisor>(world_, player_, behind);
    behind->setNext(first);
    player_->setLevelSupervisor(first);
    setLevelSupervisor(first);
    first->createNext();

    player_->createAutomaticControls();
    player_->createArtificialIntelligenceControls();
    player_->createTouchControls();
    const Vec2 point = player_->getActiveCamera()->getCursor()->getPoint();
    world_.display->setCameraCenter(point);
    player_->createCollectibleCollisionListener();
    player_->startLoop(point);
}

// The supervisors hold each other, so the chain has to be taken apart link by link.
void Model::destroyWorld() {
    // There is no player before the first createWorld or after an earlier destroyWorld. Where
    // there is one, world_.current has to be set too, as the walk back to the first link starts
    // there.
    if (!player_) return;
    world_.calls.cancelAll();
    RefPtr<LevelSupervisor> link = std::exchange(world_.current, nullptr);
    while (link->getPrevious()) link = link->getPrevious();
    player_->destroy();
    player_.reset();
    while (link) {
        // Held before destroy, so that the walk never asks a destroyed link for its neighbour.
        const RefPtr<LevelSupervisor> next = link->getNext();
        link->destroyRivals();
        link->destroy();
        link = next;
    }
}

void Model::setGamePaused(bool paused) { world_.collisions->setRunning(!paused, nullptr, world_.loop); }

}  // namespace sklenta::model
