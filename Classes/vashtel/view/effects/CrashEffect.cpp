/*
 * Plays a crash in stages on one sequence of actions. strike() puts a disc over the ship, lowers
 * the music and stops the main loop. After the standstill the loop starts again, the disc gives
 * way to burst() and the view is knocked aside. At the end of the quiet the music comes back and
 * the effect removes itself.
 */
#include "vashtel/view/effects/CrashEffect.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/view/DrawNode.h"
#include "muvex/view/ViewLayer.h"
#include "vashtel/model/ship/Ship.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

#include <cmath>
#include <numbers>

namespace vashtel {

using muvex::audiohelper;

namespace {

constexpr float STANDSTILL = 0.07f;  // seconds
constexpr float QUIET = 1.3f;        // from the blow on
constexpr float KNOCK = 14;          // units on the screen
constexpr int SPARKS = 12;
constexpr int RAINBOW[] = {0xED3895, 0xFECE05, 0x44C8F5};

}  // namespace

void flash(Node* screen, int z, float opacity, float seconds) {
    Node* veil = primitivehelper::newprimitive()
                     ->fillcolor({1, 1, 1, 1})
                     ->drawfillsquare({{}, screen->getContentSize()})
                     ->opacity(opacity)
                     ->zorder(z)
                     ->add(screen)
                     ->get();
    actionhelper::newaction()->sequence()->fadeout(seconds)->removeself()->end()->run(veil);
}

void CrashEffect::show(Ship* ship) {
    auto* effect = engine::autoreleased(new CrashEffect);
    running::scene()->addChild(effect, 1);
    effect->strike(ship);
}

void CrashEffect::strike(Ship* ship) {
    Node* layer = running::view()->getWorldLayer();
    setPosition(ship->getParent()->convertToWorldSpace(ship->getPosition()));
    // The effect hangs on the scene, not in the world, so the world's scale is multiplied in: a
    // ship 20 wide at scale 2 gets a disc of 56.
    Node* blow = spritehelper::newsprite("ui/disc.png")
                     ->stw(nodehelper::width(ship) * layer->getScale() * 1.4f)
                     ->add(this)
                     ->get();

    audiohelper::setmusic()->volume(soundhelper::MUSIC_VOLUME / 3);
    running::loop()->stop();
    // The knock is fetched now, so the ship is not needed after the standstill. The effect must
    // stay on the scene until then, as this is what starts the loop again.
    const auto goOn = [this, blow, layer, knock = ship->getKnock()] {
        running::loop()->start();
        blow->removeFromParent();
        burst();
        auto* view = static_cast<muvex::WorldViewLayer*>(layer);
        // Divided by the scale, so that the shift on the screen is the same at any zoom: 14 units
        // are 7 in the world at scale 2.
        view->setCenterPosition(view->getCenterPosition() + knock * (KNOCK / view->getScale()));
    };
    const auto endQuiet = [] { audiohelper::setmusic()->volume(soundhelper::MUSIC_VOLUME); };
    auto* course = actionhelper::newaction()->sequence()->delay(STANDSTILL)->func(goOn);
    // QUIET counts from the blow, so the standstill is taken off and 1.23 seconds remain.
    course->delay(QUIET - STANDSTILL)->func(endQuiet)->removeself()->end()->run(this);
}

void CrashEffect::burst() {
    flash(running::scene(), 2, 0.32f, 0.15f);
    addRing();
    addSparks();
}

void CrashEffect::addSparks() {
    for (int i = 0; i < SPARKS; ++i) {
        // The sparks stand 30 degrees apart, far and near in turn: spark 1 flies at 30 degrees, in
        // the second colour, to 52.
        const Vec2 way = Vec2::forAngle(static_cast<float>(i) * 2 * std::numbers::pi_v<float> / SPARKS);
        const float far = i % 2 == 0 ? 70 : 52;
        auto* streak = spritehelper::newsprite("ui/disc.png")->color(RAINBOW[i % 3])->stw(14)->yScaleBy(0.25f);
        Node* spark = streak->rotrad(-way.angle())->pos(way * 14)->add(this)->get();
        auto* flight = actionhelper::newaction()->sequence()->spawn()->moveto(0.28f, way * far)->easesineout();
        flight->sequence()->delay(0.14f)->fadeout(0.14f)->end()->end()->removeself()->end()->run(spark);
    }
}

void CrashEffect::addRing() {
    auto* ring = muvex::DrawNode::create();
    addChild(ring);
    const auto grow = [ring](float progress) {
        ring->clear();
        ring->setLineWidth(12 * (1 - progress) + 1);
        ring->drawCircle({}, std::lerp(14.0f, 65.0f, progress), 0, 64, false, {1, 1, 1, 1 - progress * progress});
    };
    // Draws the first ring now rather than leave the node empty until the action's first step.
    grow(0);
    actionhelper::newaction()->sequence()->updatefunc(0.28f, grow)->easesineout()->removeself()->end()->run(ring);
}

}  // namespace vashtel
