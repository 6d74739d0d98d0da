/*
 * Gives scripts named calls that open screens, load levels and try out boosts and effects. Nothing
 * can be called until offerDeveloperCalls has run; it enters the table of plain calls first and
 * then those that take an argument. The functions fetch the model and the controller when they are
 * called, not when they are entered, so only the call itself needs both to exist.
 */
#include "dranbe/controller/DeveloperCalls.h"

#include "dranbe/Mvc.h"
#include "dranbe/controller/Controller.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/obstacles/Fork.h"
#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/sausage/SausageSpawnPoint.h"
#include "dranbe/view/panels/SmallPanels.h"
#include "engine/app/DeveloperFunctions.h"
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>
#include <string>

namespace dranbe::controller {

using namespace engine;
using namespace muvex;

using model::BoostType;

namespace {

// Puts a fork and a spawn point into the running level for a trial. Without a level, or when the
// fork cannot be created, it does nothing.
void showForkAndHole() {
    model::Level* level = Mvc::model()->getLevel();
    if (!level) return;
    const RefPtr fork = model::Fork::create("levels/levelGrillUtencils/fork1.png", {-60, -140}, 25);
    if (!fork) return;
    // This position is converted from points to metres, while the fork above takes its own
    // unconverted. Half the width of the level's present sausage is handed over as well.
    const RefPtr hole = model::SausageSpawnPoint::create(b2::toMeters(Vec2(20, 170)), 0.6f,
                                                         level->getPin()->getSausageSize().width / 2);
    fork->addSpike({}, b2::FIRST_SPIKE, model::ForkPosition::Highest);
    // Both must be in the view before the lines below can ask for their nodes and raise them to
    // 60.
    Mvc::controller()->addForkToView(fork);
    Mvc::controller()->addSausageSpawnPointToView(hole);
    Mvc::controller()->getControllerFork(fork)->node->setLocalZOrder(60);
    Mvc::controller()->getControllerSausageSpawnPoint(hole)->node->setLocalZOrder(60);

    // The captured RefPtr keeps the hole alive until the half second is over; the level is
    // captured as a bare pointer.
    level->runLater(0.5f, [level, hole] {
        // The new sausage goes to the end of the list, so back() on the next line is this one. At
        // 70 it is drawn above the fork and the hole.
        level->levelHelper.sausages.pushBack(hole->spawn());
        Mvc::controller()->setSausageNodeZOrder(level->levelHelper.sausages.back(), 70);
    });
    // The level is given the cleanup, which also holds the references. The views go first, while
    // the fork is still whole, and then the fork is destroyed.
    level->addLevelCancallable(Cancellable::create([fork, hole] {
        Mvc::controller()->removeForkFromView(fork);
        Mvc::controller()->removeSausageSpawnPointFromView(hole);
        fork->destroy();
    }));
}

void burnSausage() {
    if (model::Level* level = Mvc::model()->getLevel())
        Mvc::controller()->setSausageOnFire(level->getPin()->getSausage());
}

void showCards() { Mvc::controller()->showCardLayer(Mvc::model()->getLevelState(), Mvc::model()->getBossLevelState()); }

// The entries are plain function pointers, so a lambda in this table must not capture anything.
constexpr std::pair<const char*, void (*)()> plainCalls[] = {
    {"settings", [] { Mvc::controller()->createSettingsScene(); }},
    {"languages", [] { Mvc::controller()->createLanguageScene(); }},
    {"hand", [] { Mvc::controller()->showHandColorSelection(); }},
    {"do-you-like", view::SmallPanels::openDoYouLike},
    {"rate", view::SmallPanels::openReview},
    {"promo", [] { Mvc::controller()->createCrossPromoScene(); }},
    {"cards", showCards},
    {"boss-badge", [] { Mvc::controller()->createFlyngBossBadge(0); }},
    {"fork-and-hole", showForkAndHole},
    {"fire", burnSausage},
};

// The bounds 0 and 2 are the first and last BoostType, so 1 becomes Freeze. A type added at the
// end needs a higher upper bound.
void addBoostCall(const std::string& name, std::function<void(BoostType)> function) {
    DeveloperFunctions::addWithNumber(name, 0, 2, [function](int type) { function(static_cast<BoostType>(type)); });
}

}  // namespace

void offerDeveloperCalls() {
    for (const auto& [name, function] : plainCalls) DeveloperFunctions::add(name, function);
    DeveloperFunctions::addWithArgument("level", [](const std::string& name) {
        const model::LevelMetaData* row = Mvc::model()->getLevelMetaData(name);
        // A class that is entered but has no row in the lists can still be played this way.
        const model::LevelMetaData meta = row ? *row : model::LevelTable::unlisted(name);
        // An unknown name leaves the factory empty; then nothing is loaded, the running level
        // stays, and the script gets false.
        if (meta.factory) Mvc::model()->loadLevel(meta);
        return bool(meta.factory);
    });
    addBoostCall("boost", [](BoostType type) {
        if (Mvc::model()->isLevelLoaded()) Mvc::model()->getLevel()->activateBoost(type);
    });
    addBoostCall("boost-button", [](BoostType type) { Mvc::controller()->createBoostButton(type, {}); });
    addBoostCall("boost-options", [](BoostType type) { Mvc::controller()->createBoostOptionsScene(type); });
}

}  // namespace dranbe::controller
