/*
 * Builds the bar that leads to the endless mode and starts its animations. showOn() adds a
 * backdrop, a bar above the parent's top edge and a fill inside it. Below the threshold lockBar()
 * then puts a loading figure and a lock on the bar; from there on openBar() gives it a title and
 * the way in. The drop and the filling are separate actions that start together, and springOff()
 * is timed to follow the filling.
 */
#include "shapes/progress/ModeButton.h"

#include "common/view/effects/Shake.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/LoadingScene.h"
#include "pelkin/SheetLoader.h"
#include "shapes/view/Colors.h"

namespace shapes {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::buttonhelper;
using muvex::nodehelper;

namespace {

Node* addLock(Node* bar, const engine::ColorRgb& fillColor) {
    // A fill of (50, 50, 50) has brightness 50 and gets the grey lock; one of (200, 200, 200) gets
    // the black one.
    const int color = brightnessOf(fillColor) < 100 ? 0xA0A0A0 : 0x000000;  // it stands on the fill, or on white
    const float width = 0.1f * bar->getContentSize().width;
    nodehelper* lock = muvex::spritehelper::newsprite("lock.png")->name("lock")->stw(width)->color(color);
    return lock->add(bar)->center(nullptr)->get();
}

void lockBar(Node* bar, float filled, const engine::ColorRgb& fillColor) {
    const engine::Size size = bar->getContentSize();
    const auto* pictures = pelkin::describeLoadingFigure(8);
    // Follows the end of the fill, within limits. The lower one is the fill's least width, its
    // height, as a share of the bar: 80 / 700 gives about 0.11. The upper one keeps the figure off
    // the right end.
    const float x = std::max(size.height / size.width, std::min(filled, 0.9f));
    nodehelper::set(muvex::LoadingAnimation::create(pictures))->scale(0.8f)->add(bar)->posrparent({x, 0.5f});
    addLock(bar, fillColor);

    buttonhelper::set(bar)->callback([bar] { common::shakeSideways(bar); })->registertouch();
}

// As soon as the fill is there.
void springOff(Node* lock, Node* words) {
    // 1.25 is the 0.5 delay plus the 0.75 of resizing that showOn() gives the fill. Change them
    // together.
    constexpr float WHEN_FULL = 1.25f, SECONDS = 0.4f;
    auto* spring = actionhelper::newaction()->sequence()->delay(WHEN_FULL)->spawn();
    spring->moveby(SECONDS, Vec2(0, 20))->easesineout()->rotateby(SECONDS, 40)->fadeout(SECONDS)->end();
    spring->removeself()->end()->run(lock);
    nodehelper::set(words)->opacity(0);
    // The words come in during the second half of the lock's flight, from 1.45 to 1.65 seconds,
    // and are complete as it goes.
    actionhelper::newaction()->sequence()->delay(WHEN_FULL + SECONDS / 2)->fadein(SECONDS / 2)->end()->run(words);
}

Node* openBar(Node* bar, const std::string& title, const std::function<void()>& onEnter) {
    const engine::Rect room = nodehelper::getBox(bar->getContentSize(), {0.1f, 0.1f, 0.8f, 0.8f});
    engine::Label* words = muvex::labelhelper::newlabel(16, title)->add(bar)->box(room, {0.5f, 0.5f})->getlabel();
    words->enableOutline({0x32, 0x32, 0x32, 255}, 1);  // the fill may be nearly white
    const auto enter = [parent = bar->getParent(), onEnter] {
        // Further taps during the wipe do nothing, so onEnter isn't handed over twice.
        if (!pelkin::LoadingScene::isTransitioning()) pelkin::LoadingScene::leave(parent, onEnter);
    };
    buttonhelper::set(bar)->callback(enter)->setsimplepopout();
    return words;
}

}  // namespace

void ModeButton::showOn(Node* parent) const {
    const engine::Size screen = nodehelper::vs, size(0.7f * screen.width, 0.08f * screen.height);
    // The cast keeps the division from dropping the fraction: level 7 of 20 gives 0.35. Higher
    // levels stay at 1, or the fill would outgrow the bar.
    const float filled = std::min(static_cast<float>(highestLevelIndex) / LEVELS_TO_OPEN, 1.0f);

    const engine::ColorRgba shade(lighter(backgroundColor, -30));
    Node* backdrop = engine::ColorLayer::create(shade, screen.width, 0.35f * screen.height);
    nodehelper::set(backdrop)->add(parent)->posrparent({0, 0.85f});
    buttonhelper::set(backdrop)->touchareascale(1)->registertouch();

    Node* bar = nodehelper::newscale9sprite("big")->size(size)->name("modeButton")->add(parent)->get();
    nodehelper::set(bar)->posrparent({0.5f, 1})->addy(size.height / 2 + muvex::view::getSafeAreaTopHeight());
    Node* fill = nodehelper::newscale9sprite("big")->size(size.height)->color(fillColor)->anchor({0, 0.5f})->get();
    nodehelper::set(fill)->add(bar)->posrparent({0, 0.5f});
    if (highestLevelIndex < LEVELS_TO_OPEN) {
        lockBar(bar, filled, fillColor);
    } else {
        Node* words = openBar(bar, title, onEnter);
        if (opensNow) springOff(addLock(bar, fillColor), words);
    }

    const Vec2 rest = Vec2(parent->getContentSize()) * Vec2(0.5f, 0.925f);
    actionhelper::newaction()->sequence()->delay(0.5f)->moveto(1.5f, rest)->easeelasticout()->end()->run(bar);
    actionhelper* grow = actionhelper::newaction()->sequence()->delay(0.5f);
    // Never narrower than it is high, so level 0 still shows a fill.
    grow->resizeto(0.75f, std::max(size.height, size.width * filled), size.height);
    (fillStartsSlowly ? grow->easesineinout() : grow->easesineout())->scaleto(0.1f, 1.03f)->scaleto(0.1f, 1);
    grow->end()->run(fill);
}

}  // namespace shapes
