/*
 * Turns the entities of a level's files into the objects of a race. Islands come first, since
 * stars are placed along their chains and the progress bars span the track's extent. Racers
 * follow, then their physics settings, which may bring in more rivals; only after that are the
 * bars made, so that the newcomers get one too. The camera, the player's guide and the check for
 * stars come last, when there is a player to follow.
 */
#include "dreskel/model/level/DRKGameLevelPrototype.h"

#include "dreskel/model/Display.h"
#include "dreskel/model/Running.h"
#include "dreskel/model/camera/CameraMonitorAction.h"
#include "dreskel/model/career/Career.h"
#include "dreskel/model/gravity/DRKCollisionWorld.h"
#include "dreskel/model/guides/FingerGuideAction.h"
#include "dreskel/model/islands/IslandGreen.h"
#include "dreskel/model/players/AnimalDef.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/ContentLoader.h"

namespace dreskel {

using namespace muvex;
using parser::ParserUtil;

namespace {

constexpr int STARS_IN_A_ROW = 7;
constexpr float STARLESS_ENDS = 100;  // units

ScreenObject* showPicture(const std::string& file) {
    auto* object = ScreenObject::create();
    ContentLoader::init(object, file);
    object->hook().view();
    return object;
}

// A chance of 0 gives -20 units, 0.5 gives 0 and 1 gives 20.
float startingOffset() { return 20 * (2 * engine::looseChance() - 1); }

}  // namespace

DRKGameLevelPrototype::DRKGameLevelPrototype(DRKGameLevel& level, const LevelFiles& files)
    : level_(level), files_(files), laps_(career::getLaps()) {}

void DRKGameLevelPrototype::build() {
    level_.getDisplay()->showSky(Display::DUSK);
    for (Entity* entity : files_.islands("island")) addIsland(entity);
    for (Entity* entity : files_.islands("island_green")) layTiles(entity, autoreleased(new IslandGreen));
    addGravityRods();
    for (Entity* tree : files_.all("tree")) {
        ParserUtil::initScreenObject(tree, showPicture("Gameplay/Backgrounds/tree1.png"));
    }

    EntityManager* field = level_.getEntityManager();
    for (Entity* entity : files_.all("player")) {
        auto* player = Player::create();
        player->setPicture(AnimalDef::definitions[career::getAnimal()].getRacerPath());
        ParserUtil::initScreenObject(entity, player);
        addRacer(player, {});
        field->setPlayer(player, true);
    }
    for (Entity* entity : files_.all("rival")) addRival(entity, {}, {});
    level_.setTotalLapCount(laps_);
    // The racers of the level file have to be on the field by now: the settings are dealt out to
    // them first, and only what is left over makes new rivals.
    tuneRacers();
    addProgressBars();
    attendToPlayer();
}

void DRKGameLevelPrototype::attendToPlayer() {
    EntityManager* field = level_.getEntityManager();
    field->getPlayer()->setLocalZOrder(1);  // never hidden behind a rival
    CameraMonitorAction::follow(field->getPlayer());
    FingerGuideAction* guide = field->createFingerAction(field->getPlayer());
    guide->showTo(level_.getDisplay());
    guide->runAction();

    Stars* stars = level_.getStars();
    // The player is looked up anew in each update, so the stars go to whoever is the player at
    // that moment.
    GameplaySession::getInstance()->getLoop()->addUpdatable(
        stars, [stars, field](float) { stars->takeNear(field->getPlayer()->getPosition()); });
}

void DRKGameLevelPrototype::layTiles(Entity* entity, parser::TiledWorldObject* island) {
    // Not null here: LevelFiles::read() refuses a level when a kind of island that it uses has no
    // definition.
    Entity* definition = files_.definition(entity->name);
    auto* locator = ParserUtil::createLevelImageLocator(definition, files_.number());
    ParserUtil::initTiledWorldObject(locator, definition, entity, island);
}

void DRKGameLevelPrototype::addIsland(Entity* entity) {
    auto* island = Island::create();
    layTiles(entity, island);
    ParserUtil::initChain(entity, island);
    // Added only when its tiles are laid, because the manager copies the island's box at this
    // moment.
    level_.getIslandManager()->addIsland(island);
    if (!entity->hasProperty("hillTroughs")) return;
    for (int trough : entity->getInts("hillTroughs")) strewStars(*island, trough);
}

// Down the slope that leads into the trough.
void DRKGameLevelPrototype::strewStars(const Island& island, int trough) {
    // The last star sits 12 points before the trough, so trough 12 just fits, with that star on
    // point 0, and 11 is refused. Island wraps its indices, so without this check a bad trough
    // would put stars on some other part of the chain.
    if (trough < 2 * (STARS_IN_A_ROW - 1) || trough >= island.getPointCount()) {
        return engine::logErrorOnce(files_.fileName(), "%s: no room for stars before trough %d",
                                    files_.fileName().c_str(), trough);
    }
    const engine::Rect& box = island.getTiledBoundingBox();
    const float x = island.getPointAtIndex(trough).x;
    // Troughs near either end of the island get no stars, and nothing is logged. In a box from 0
    // to 5000, a trough at x 99 is left out and one at 100 is not.
    if (x - box.getMinX() < STARLESS_ENDS || box.getMaxX() - x < STARLESS_ENDS) return;

    for (int i = 0; i < STARS_IN_A_ROW; ++i) {
        // Goes back over every second point and stays 10 units off the chain: trough 40 puts stars
        // at points 40, 38 and so on down to 28.
        level_.getStars()->add(island.getOffsetPointAtIndex(trough - 2 * i, 10));
    }
}

void DRKGameLevelPrototype::addGravityRods() {
    for (auto* rod :
         std::initializer_list<GravityRod*>{autoreleased(new LeftGravityRod), autoreleased(new RightGravityRod)}) {
        // Both rods take their chain from the same entity, the first gravity_rod. There is one, as
        // LevelFiles refuses a level without it.
        ParserUtil::initChain(files_.all("gravity_rod").front(), rod);
        running::physics()->addGravityRod(rod);
    }
}

void DRKGameLevelPrototype::addRacer(Player* racer, const PlayerPhysics& physics) {
    racer->hook().view().updatable();
    level_.getEntityManager()->addPlayer(racer);
    racer->setPhysics(physics);
    running::physics()->addPlayer(racer);
}

void DRKGameLevelPrototype::addRival(Entity* place, const engine::Vec2& offset, const PlayerPhysics& physics) {
    auto* rival = RivalPlayer::create();
    ParserUtil::initScreenObject(place, rival);
    rival->setPosition(rival->getPosition() + offset);
    addRacer(rival, physics);

    FingerGuideAction* guide = level_.getEntityManager()->createFingerAction(rival);
    // A rival has nobody to advise, so its guide drives it. The player's guide is left as it is
    // until toggleApplyPlayerForce() switches it.
    guide->setApplyForce(true);
    guide->runAction();
}

// One entry for each racer in turn; for each further entry another rival starts beside the player.
void DRKGameLevelPrototype::tuneRacers() {
    const auto& racers = level_.getEntityManager()->getPlayers();
    // With 3 racers and 5 entries, the first 3 entries go to those racers and the other 2 make new
    // rivals. With fewer entries than racers, the rest keep the physics they were added with. A
    // new rival isn't tuned again by the next entry, since next moves on by one as well.
    std::size_t next = 0;
    for (const PlayerPhysics& physics : PlayerPhysics::read("playerConfig.txt")) {
        if (next < racers.size()) {
            racers[next]->setPhysics(physics);
        } else {
            // Starts from the place of the last player entity, moved by a separate chance on each
            // axis.
            addRival(files_.all("player").back(), {startingOffset(), startingOffset()}, physics);
        }
        ++next;
    }
}

void DRKGameLevelPrototype::addProgressBars() {
    const engine::Rect& track = level_.getIslandManager()->getIslandsRect();
    for (Player* racer : level_.getEntityManager()->getPlayers()) {
        // The last argument is the share of one lap in the whole race: 0.25 for 4 laps.
        level_.getDisplay()->createProgressBar(racer, {track.getMinX(), track.getMaxX()},
                                               1.0f / static_cast<float>(laps_));
    }
}

}  // namespace dreskel
