// Which script and which helpers a level gets.

#include "muvex/utils/persistencehelper.h"
#include "quorvel/controller/coaching/ConfusedGameLevelMonitor.h"
#include "quorvel/controller/coaching/FirstTimeAutosolveHintGameLevelMonitor.h"
#include "quorvel/controller/coaching/FirstTimeReplayHintGameLevelMonitor.h"
#include "quorvel/controller/coaching/MoreThanOneStageGameLevelMonitor.h"
#include "quorvel/controller/coaching/OutlineCurrentBlockSetMonitor.h"
#include "quorvel/controller/coaching/ShapeGameLevelStateMonitor.h"
#include "quorvel/controller/coaching/SideDropGameLevelStateMonitor.h"
#include "quorvel/controller/coaching/WallBounceHelperGameLevelMonitor.h"
#include "quorvel/controller/lessons/BonusGameLevel.h"
#include "quorvel/controller/lessons/HolesOnBoardTutorialLevel.h"
#include "quorvel/controller/lessons/LastInitialTutorialLevel.h"
#include "quorvel/controller/lessons/MirroredShapesLevel.h"
#include "quorvel/controller/lessons/MoveAndDropTutorialLevel.h"
#include "quorvel/controller/lessons/MultiColorTutorialLevel.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/controller/lessons/SimpleDropsTutorialLevel.h"
#include "quorvel/controller/lessons/SpikesTutorialLevel.h"
#include "quorvel/controller/lessons/WallBounceTutorialLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/progress/AppSession.h"

#include <algorithm>
#include <iterator>

namespace quorvel {

namespace {

// Gives each level class a plain function of one common signature, since the address of a
// constructor can't be put in a table.
template <typename Level>
QrvGameLevel* make() {
    return new Level;
}

struct Script {
    std::string_view tag;
    QrvGameLevel* (*make)();
};

// Tags have to match to the letter. One that isn't listed gives a plain QrvGameLevel.
constexpr Script SCRIPTS[] = {
    {"moveAndDropTutorial", make<MoveAndDropTutorialLevel>},
    {"simpleDropsTutorial", make<SimpleDropsTutorialLevel>},
    {"mirrorShapesTutorial", make<MirroredShapesLevel>},
    {"wallBounceTutorial", make<WallBounceTutorialLevel>},
    {"holesInBoardTutorial", make<HolesOnBoardTutorialLevel>},
    {"spikesTutorial", make<SpikesTutorialLevel>},
    {"multiColorTutorial", make<MultiColorTutorialLevel>},
    {"lastIntroTutorialLevel", make<LastInitialTutorialLevel>},
    {"bonus", make<BonusGameLevel>},
};

// Packs count from 0. The first two teach the game.
constexpr int FIRST_STEPS = 0, ROUND_THE_CORNER = 1, BIG_BIRDS = 3;

}  // namespace

QrvGameLevel* QrvGameLevel::createLevel(int number, const std::string& tag) {
    const auto* script =
        std::find_if(std::begin(SCRIPTS), std::end(SCRIPTS), [&](auto& one) { return one.tag == tag; });
    // The level is autoreleased, so a caller who wants to keep it needs a reference of its own.
    auto* level = engine::autoreleased(script == std::end(SCRIPTS) ? new QrvGameLevel : script->make());
    // Follows the table and not the text: a tag that isn't listed leaves tagged_ false, although
    // the tag.empty() checks below still take it for a tag.
    level->tagged_ = script != std::end(SCRIPTS);
    if (tag == "mirrorShapesTutorial") level->addSkarvoStageMonitor();
    level->addOutlineCurrentBlockSetMonitor();

    const int pack = running::model()->getGameLevelId()->getPack();
    if (pack == FIRST_STEPS) {
        // This also skips the shape monitor at the end, which the other paths get.
        if (number < 1) return level;  // its script leads the player all the way
        if (number != 1) level->addConfusionMonitor();
        // Level 1 gets help after 3 side drops and no confusion monitor. Level 2 has both, still
        // with 3, and from level 3 on the threshold is 4.
        level->addSideDropMonitor(number >= 3 ? 4 : 3);
    } else if (number < 1) {
        // Below level 1 the stored setting isn't asked: only pack 3 shows the hint.
        level->autosolveHint_ = pack == BIG_BIRDS;
    } else {
        if (pack == ROUND_THE_CORNER && number <= 2) {
            level->addConfusionMonitor();
            level->addWallBounceHelpMonitor(false);
        }
        const bool knowsHints = muvex::persistencehelper::key(AppSession::AutoSolveHintEnabled)->getbool();
        // A tagged level shows the hint only when the stored flag is set, an untagged one in
        // either case. With an empty tag and the flag unset, the level shows the hint and also
        // gets the first-time monitor. With a tag and the flag unset, it gets neither.
        level->autosolveHint_ = tag.empty() || knowsHints;
        if (tag.empty() && !knowsHints) level->addFirstTimeAutosolveMonitor();
    }
    level->addShapeMonitor();
    return level;
}

void QrvGameLevel::addMonitor(GameLevelStateMonitor* monitor) {
    // The list takes its reference before init() runs, so the monitor has an owner while it ties
    // itself to the level. stop() and the destructor reach it through the same list.
    monitors_.pushBack(engine::autoreleased(monitor));
    monitor->init(this);
}

void QrvGameLevel::addOutlineCurrentBlockSetMonitor() { addMonitor(new OutlineCurrentBlockSetMonitor); }
void QrvGameLevel::addShapeMonitor() { addMonitor(new ShapeGameLevelStateMonitor); }
void QrvGameLevel::addConfusionMonitor() { addMonitor(new ConfusedGameLevelMonitor); }
void QrvGameLevel::addFirstTimeAutosolveMonitor() { addMonitor(new FirstTimeAutosolveHintGameLevelMonitor); }
void QrvGameLevel::addFirstTimeReplayMonitor() { addMonitor(new FirstTimeReplayHintGameLevelMonitor); }
void QrvGameLevel::addSkarvoStageMonitor() { addMonitor(new MoreThanOneStageGameLevelMonitor); }
void QrvGameLevel::addSideDropMonitor(int threshold) { addMonitor(new SideDropGameLevelStateMonitor(threshold)); }
void QrvGameLevel::addWallBounceHelpMonitor(bool celebrate) {
    addMonitor(new WallBounceHelperGameLevelMonitor(celebrate));
}

}  // namespace quorvel
