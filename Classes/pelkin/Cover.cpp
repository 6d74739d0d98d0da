/*
 * Makes a transparent gradient layer that sweeps up to an alpha, later back to 0, and then removes
 * itself. sweepIn stores the alpha from which sweepOut starts, so it has to come first.
 */
#include "pelkin/Cover.h"

#include "engine/app/Director.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace pelkin {

using namespace engine;
using namespace muvex;

Cover* Cover::create(const ColorRgb& color, const Vec2& along, float duration) {
    auto* cover = autoreleased(new Cover);
    cover->initWithColor(ColorRgba(color, 0), ColorRgba(color, 0), along);
    // Coming and going take two steps each, hence the quarter: a duration of 2 gives steps of 0.5
    // s, and 0 gives 4 * 0.2 = 0.8 s.
    cover->sweepSeconds_ = duration == 0 ? 0.2f : duration / 4;
    const Rect screen = screenWithMargin();
    nodehelper::set(cover)->anchor({0, 0})->pos(screen.origin)->size(screen.size)->swallowalltouches();
    backkey::waits(cover);
    return cover;
}

Rect Cover::screenWithMargin() {
    Rect rect = view::getVisibleRect(true);
    recthelper::addPadding(1, rect);
    return rect;
}

Cover::~Cover() {
    if (onHide_) onHide_->finish();
}

void Cover::addToScene(int zOrder) {
    setName(NAME);
    // Without a running scene the cover gets its name but no parent.
    if (Scene* scene = Director::get().getRunningScene()) scene->addChild(this, zOrder);
}

void Cover::sweepIn(int alpha, std::function<void()> onCovered) {
    alpha_ = alpha;
    addSweep(actionhelper::newaction()->sequence(), 0, alpha)->func(std::move(onCovered))->end()->run(this);
}

// What was done on the cover may have stopped the clock that it ran on.
void Cover::sweepOut(float delay) {
    setActionManager(Director::get().getActionManager());
    setScheduler(Director::get().getScheduler());
    addSweep(actionhelper::newaction()->sequence()->delay(delay), alpha_, 0)->removeself()->end()->run(this);
}

Cancellable* Cover::makeHandle() {
    onHide_ = Cancellable::create([this] { sweepOut(0.2f); }, true);
    // A cover has one user object: here the handle, in LoadingScene::leave the screen that goes.
    setUserObject(onHide_);
    return onHide_;
}

// The first step changes one end of the gradient, the second the other, and begins where the first
// stopped. Sweeping in to 255, the alphas of the two ends go from 0 and 0 to 0 and 255, then to
// 255 and 255.
actionhelper* Cover::addSweep(actionhelper* chain, int fromAlpha, int toAlpha) {
    const ColorRgba from(getColor(), fromAlpha), to(getColor(), toAlpha);
    return chain->gradientby(sweepSeconds_, this, from, from, from, to)
        ->easesinein()
        ->gradientby(sweepSeconds_, this, from, to, to, to)
        ->easesineout();
}

}  // namespace pelkin
