/*
 * Stages the end of a won level and the way on to the next one. LevelComplete::show works out from
 * the camera rectangle where the world node has to go, zooms in on it and lays a band with a word
 * of praise over it. The first touch starts the ad and calls onContinue, and two seconds later the
 * level is unloaded and the next one loaded. The cleanup given to removeWithLevel takes the world
 * back to the place it had before the zoom.
 */
#include "dranbe/view/screens/LevelComplete.h"

#include "common/view/screens/AnyTouch.h"
#include "common/view/speech/Affirmations.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/Overlays.h"
#include "engine/base/Random.h"
#include "engine/math/Ease.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"

#include <algorithm>
#include <cmath>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

// On its way the view never passes the edge of the backdrop, unless the picture that it comes to does.
void zoomIn(const Vec2& position, float scale) {
    Node* world = Mvc::layer()->getWorldNode();
    world->stopAllActions();
    const auto step = [=, home = world->getPosition()](float progress) {
        const float zoom = std::lerp(1.0f, scale, ease(EaseType::ElasticOut, progress));
        const auto inside = [&](float place, float start, float end, float screen) {
            // The backdrop is taken to be just large enough for the final picture. With a screen
            // of 400, a shift of 300 and scale 2 it is max(400, 1000 / 2) = 500, so the slack
            // grows from 50 at zoom 1 to 300 at zoom 2, which lets the whole shift through at the
            // end.
            const float backdrop = std::max(screen, (screen + 2 * std::abs(end - start)) / scale);
            // Never below zero, or clamp() would get a lower bound above its upper one.
            const float slack = std::max(0.0f, (zoom * backdrop - screen) / 2);
            return std::clamp(place, start - slack, start + slack);
        };
        // The move is over at half the time, while the zoom still swings.
        const Vec2 place = home + (position - home) * ease(EaseType::BackOut, std::min(2 * progress, 1.0f));
        world->setScale(zoom);
        world->setPosition(inside(place.x, home.x, position.x, nodehelper::vs.width),
                           inside(place.y, home.y, position.y, nodehelper::vs.height));
    };
    actionhelper::newaction()->updatefunc(1, step)->run(world);
}

// Without a bounce, which would show the edges of the backdrop.
void zoomOut(const Vec2& position) {
    Node* world = Mvc::layer()->getWorldNode();
    world->stopAllActions();
    actionhelper::newaction()->spawn()->moveto(0.5f, position)->scaleto(0.5f, 1)->end()->easecubicout()->run(world);
}

}  // namespace

// Does nothing without a loaded level, so onContinue isn't called then.
void LevelComplete::show(const std::optional<model::LevelState>& state, const Rect& cameraRect,
                         std::function<void()> onContinue) {
    model::Level* level = Mvc::model()->getLevel();
    if (!Assertion::make(level)) return;
    playSound("audio/rewards/reward" + std::to_string(uniformInt(1, 3)) + ".mp3");

    const Vec2 home = Mvc::layer()->getWorldNode()->getPosition();
    // The smaller ratio keeps the whole rectangle in sight: 200 x 200 on a screen of 400 x 800
    // gives min(2, 4) = 2.
    const float zoom =
        std::min(nodehelper::vs.width / cameraRect.size.width, nodehelper::vs.height / cameraRect.size.height);
    // The world moves against the centre's offset from home, enlarged by the zoom. An offset of
    // (100, 50) at zoom 2 moves it by (-200, -100).
    zoomIn(home - (cameraRect.getCenter() - home) * zoom, zoom);
    // A lower anchor lifts the picture by a fiftieth of its height and leaves the node's position
    // alone, which follows the pin's body.
    if (Node* hand = flow()->getSausagePinNode()) hand->setAnchorPoint(hand->getAnchorPoint() - Vec2(0, 0.02f));

    const bool boss = level->getMetaData().kind == model::LevelMetaData::Kind::Boss;
    Node* overlay = addOverlay(9, "levelComplete");
    Node* band =
        addGradient(overlay, rgba(0xFFFFFF, 0), rgba(boss ? 0xEE2D6B : 0x02B6B4), rgba(boss ? 0xEDCF1A : 0x2892C9, 0));
    band->setPositionY(-0.25f * nodehelper::vs.height);
    addBandTitle(overlay, getRandomAffirmation());
    level->runLater(0.2f, [] { flow()->showKonfettiEffect(); });

    common::onFirstTouch(overlay, [level, state, onContinue = std::move(onContinue)] {
        flow()->showAd(state);
        onContinue();
        level->runLater(2, [state] {
            Mvc::model()->unloadLevel();
            Mvc::model()->loadNextLevel(state);
        });
    });
    // The RefPtr keeps the overlay valid until this runs, whenever the level goes.
    removeWithLevel([overlay = RefPtr(overlay), home] {
        zoomOut(home);
        fadeAway(overlay);
    });
}

std::string LevelComplete::getRandomAffirmation() {
    const std::string word = common::getRandomAffirmation();
    stringhelper::set("level");
    return word;
}

}  // namespace dranbe::view
