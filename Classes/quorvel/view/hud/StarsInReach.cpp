/*
 * Hangs a row of three stars on a disc and updates it as the shape moves. showOn() builds the row
 * from the level's best solutions; follow() then ties it to events: a move leads to refresh(),
 * which grades the moves so far, and the end of the level makes the row shrink and leave. Stars
 * lost in refresh() fall off as copies, while the row itself only shows or hides its own.
 */
#include "quorvel/view/hud/StarsInReach.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/Play.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/model/progress/LevelGrade.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr const char* NAME = "starsInReach";
constexpr float WIDTH = 11;  // of a star, in units

}  // namespace

void StarsInReach::showOn(engine::Node* disc) {
    // An earlier row goes first, also when the new level turns out to have nothing to measure.
    nodehelper::set(disc)->removechild(NAME);
    auto* stars = engine::autoreleased(new StarsInReach);
    GameplayCompleteLayer::getSolutionMoveCountsFromLevel(play::model()->getGameLevelId(), stars->best_,
                                                          stars->solutionCount_);
    if (stars->solutionCount_ < 1) return;

    stars->init();
    stars->setCount(3);
    const engine::Size size = stars->getChildByTag(0)->getContentSize();
    const float scale = WIDTH / size.width;
    const Vec2 middle(disc->getContentSize().width / 2, 0);
    nodehelper::set(stars)->name(NAME)->zorder(1)->scale(scale)->add(disc);
    // Star 1 sits 2 widths left of the row's origin and 1 height below it; this shift puts it on
    // the middle of the disc's lower edge.
    nodehelper::helper()->pos(middle + Vec2(2 * size.width, size.height) * scale);
    stars->follow();
}

void StarsInReach::follow() {
    // Whoever counts the moves may hear of this one later.
    const auto soon = [this](muvex::Event*) {
        actionhelper::newaction()->sequence()->delay(0)->func([this] { refresh(); })->end()->run(this);
    };
    for (const int event : {QrvEvent::ON_BLOCK_MOVED, QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE}) {
        nodehelper::set(this)->registerEventListener(event, soon, true);
    }
    const auto leave = [this](muvex::Event*) {
        actionhelper::newaction()->sequence()->scaleto(0.25f, 0)->easebackin()->removeself()->end()->run(this);
    };
    for (const int event : {QrvEvent::ON_LEVEL_COMPLETE, QrvEvent::ON_LEVEL_UNLOADED}) {
        nodehelper::set(this)->registerEventListener(event, leave, true);
    }
}

void StarsInReach::refresh() {
    auto* mode = dynamic_cast<MissionGameMode*>(play::mode());
    const BlockSet* set = play::blockSet();
    if (!mode || mode->hasNextState() || !set || set->isStopped()) return;  // only the last shape counts
    // It takes one more move at least.
    const int before = getCount(), now = LevelGrade::of(mode->countMoves() + 1, best_, solutionCount_).stars;
    setCount(now);
    // Going from 3 to 1 drops stars 1 and 2; when the count rises, the loop does nothing and
    // setCount() alone brings the star back.
    for (int star = now; star < before; ++star) drop(star);
}

void StarsInReach::drop(int star) {
    auto* falling = muvex::spritehelper::newsprite("widgets/starCount.png")->getsprite();
    // The copy takes the place of the star that setCount() has just hidden.
    nodehelper::set(falling)->pos(getChildByTag(star)->getPosition())->add(this);
    auto* fall = actionhelper::newaction()->sequence()->spawn()->moveby(0.7f, {0, -160})->easesinein();
    fall->rotateby(0.7f, 120)->fadeout(0.7f)->end()->removeself()->end()->run(falling);
}

}  // namespace quorvel
