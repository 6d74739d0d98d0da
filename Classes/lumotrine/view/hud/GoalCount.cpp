/*
 * Builds a small row of picture, glow and count, and animates it as the level's progress changes.
 * Each call of show compares the new progress with the remembered one to decide whether the number
 * swells. The beat runs on the whole node, the swell on the number and the flicker on the picture,
 * so their scales multiply and don't collide. Tags tell whether the beat and the flicker are
 * already running.
 */
#include "lumotrine/view/hud/GoalCount.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace lumotrine {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr float ICON_WIDTH = 30;

const char* pictureOf(Level::Goal goal) {
    return goal == Level::Goal::Dunks ? "goalHoop.png" : goal == Level::Goal::Score ? "goalStar.png" : "goalFlame.png";
}

}  // namespace

GoalCount* GoalCount::create(const LevelStateTracker& progress) {
    auto* goal = engine::autoreleased(new GoalCount);
    goal->init();
    goal->setName("goalCount");
    goal->setCascadeOpacityEnabled(true);
    goal->glow_ = spritehelper::newsprite("goalGlow.png")->add(goal)->stw(46)->pos({-23, 0})->visible(false)->get();
    goal->icon_ = spritehelper::newsprite(pictureOf(progress.level.goal))->add(goal)->stw(ICON_WIDTH)->x(-23)->get();
    goal->count_ = muvex::labelhelper::newlabel(19, "")->get();
    goal->count_->enableOutline({59, 27, 69, 255}, 1.5f);
    nodehelper::set(goal->count_)->name("count")->anchor({0, 0.5f})->x(-5)->add(goal);
    // Set before show, so that a counter created at 2 of 5 doesn't swell at once.
    goal->reached_ = progress.getReached();
    goal->amount_ = progress.level.amount;
    goal->show(progress);
    return goal;
}

void GoalCount::show(const LevelStateTracker& progress) {
    // Steps beyond the goal don't count: 7 of 5 is shown as 5 / 5.
    const int reached = std::min(progress.getReached(), amount_);
    count_->setString(std::to_string(reached) + " / " + std::to_string(amount_));
    if (std::exchange(reached_, reached) < reached) {
        actionhelper* swell = actionhelper::newaction()->sequence()->scaleto(0.06f, 1.35f);
        swell->scaleto(0.2f, 1)->easesineout()->end()->run(count_);
    }

    // True at 4 of 5. A goal of a single step is left out, as it would beat from the start.
    const bool nearly = reached == amount_ - 1 && amount_ > 1;
    glow_->setVisible(nearly);
    if (!nearly || getActionByTag(BEAT_TAG)) return;
    actionhelper* beat = actionhelper::newaction()->forever()->sequence()->scaleto(0.15f, 1.12f)->easesineout();
    beat->scaleto(0.35f, 1)->easesineinout()->delay(0.5f)->end()->end()->tag(BEAT_TAG)->run(this);
}

void GoalCount::flicker(bool on) {
    if (on == (icon_->getActionByTag(FLICKER_TAG) != nullptr)) return;
    icon_->stopActionByTag(FLICKER_TAG);
    // A stopped flicker leaves the scale wherever it was, so the proper width is restored before
    // the scale is measured below.
    nodehelper::set(icon_)->stw(ICON_WIDTH);
    if (!on) return;
    const float size = icon_->getScale();
    actionhelper* dance = actionhelper::newaction()->forever()->sequence()->scaleto(0.08f, 1.1f * size, 1.3f * size);
    dance->scaleto(0.1f, size, 0.95f * size)->scaleto(0.07f, 1.15f * size, 1.2f * size)->scaleto(0.09f, size);
    dance->end()->end()->tag(FLICKER_TAG)->run(icon_);
}

void GoalCount::shineAndLeave() {
    // The beat scales the same node and would fight with the swelling below.
    stopActionByTag(BEAT_TAG);
    glow_->setVisible(true);
    actionhelper* leave = actionhelper::newaction()->sequence()->scaleto(0.1f, 1.25f)->delay(0.3f);
    leave->fadeout(0.2f)->removeself()->end()->run(this);
}

}  // namespace lumotrine
