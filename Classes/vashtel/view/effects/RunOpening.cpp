/*
 * Plays the 0.8 s opening of a run: the end of a restart starts it, and the beginning of the next
 * one cuts it short. begin() gathers the pictures that grow and hides the other visible things of
 * the world except the ship, then an action on the view feeds the time to show(). Sizes follow
 * from that time and the stored parts, not from the step before, so finish() can jump to the end
 * by showing the last second.
 */
#include "vashtel/view/effects/RunOpening.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/view/ViewLayer.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/planets/PlanetPassage.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"
#include "vashtel/view/hud/JuiceBar.h"

#include <algorithm>

namespace vashtel {

using muvex::EventDispatcher;

namespace {

constexpr int OPENING_TAG = 31;
constexpr float GROWTH = 0.35f;  // seconds, as are all below
constexpr float WAY_ON = 0.2f, AHEAD = 0.35f, ARROWS = 0.3f;
constexpr float WHOLE = AHEAD + 0.1f + GROWTH;
constexpr float BAR_DROP = 80;

// From 0 to 1, 6 % too far and back.
float grown(float share) {
    constexpr float SWING = 1.28f;
    const float left = std::clamp(share, 0.0f, 1.0f) - 1;
    // With left = -1 this is 1 - 2.28 + 1.28 = 0, with left = 0 it is 1, and the peak of 1.06 lies
    // near a share of 0.63. The clamp lets callers pass times before a part's start or after its
    // end.
    return 1 + left * left * ((SWING + 1) * left + SWING);
}

}  // namespace

RunOpening* RunOpening::create() {
    auto* opening = engine::autoreleased(new RunOpening);
    // The listeners hold a bare pointer to the opening, so the destructor has to take them away.
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_BEGIN, opening,
                                      [opening](muvex::Event*) { opening->finish(); });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_GAME_RESTART_END, opening,
                                      [opening](muvex::Event*) { opening->begin(); });
    EventDispatcher::registerListener(VSHGameplayModel::EVENT_PLANET_REMOVED, opening, [opening](muvex::Event* event) {
        if (auto* planet = muvex::senderOf<Planet>(event)) opening->forget(planet);
    });
    return opening;
}

RunOpening::~RunOpening() { EventDispatcher::deleteListeners(this); }

void RunOpening::begin() {
    const Planet* first = running::model()->getPlanetBySequence(0);
    if (!first) return;
    for (Planet* planet : running::model()->getPlanets()) {
        const bool isFirst = planet == first;
        for (Node* picture : planet->getPictures()) parts_.push_back({picture, isFirst ? 0 : AHEAD, GROWTH, {}});
        PlanetPassage* way = planet->getForwardPlanetPassage();
        if (!way) continue;
        for (Node* picture : {static_cast<Node*>(way), way->getArrowsNode()})
            if (picture)
                parts_.push_back({picture, isFirst ? WAY_ON : AHEAD + 0.1f, GROWTH / 2, planet->getPosition()});
    }
    for (Node* thing : running::view()->getWorldLayer()->getScContainerNode()->getChildren()) {
        const bool grows = std::ranges::any_of(parts_, [thing](const Part& part) { return part.node == thing; });
        // What is hidden already stays out of covered_, or uncover() would bring it to light.
        if (!grows && thing != running::model()->getShip() && thing->isVisible()) covered_.pushBack(thing);
    }
    for (Node* thing : covered_) thing->setVisible(false);

    // Must follow the gathering: a Part takes its final scale from the node when it is made, and a
    // node already shrunk would give 0.
    show(0);
    auto* growth = actionhelper::newaction()->sequence();
    growth->updatefunc(WHOLE, [this](float progress) { show(progress * WHOLE); })->func([this] { finish(); });
    growth->end()->tag(OPENING_TAG)->run(running::view());
}

void RunOpening::finish() {
    if (parts_.empty()) return;
    running::view()->stopActionByTag(OPENING_TAG);
    // The last part ends at 0.45 + 0.175 = 0.625 s, so at 0.8 s the scales are exactly the stored
    // ones.
    show(WHOLE);
    parts_.clear();
}

// Otherwise show() would go on scaling pictures that the planet may need at full size elsewhere.
void RunOpening::forget(Planet* planet) {
    for (const Node* picture : planet->getPictures())
        std::erase_if(parts_, [picture](const Part& part) { return part.node == picture; });
}

void RunOpening::show(float seconds) {
    for (const Part& part : parts_) {
        const float size = grown((seconds - part.from) / part.length);
        part.node->setScale(part.scale * size);
        // Keeps the planet's middle in place while the way scales: a point at origin lands on
        // origin * size + origin * (1 - size).
        if (part.origin != Vec2()) part.node->setPosition(part.origin * (1 - size));
    }
    lightArrows(seconds);
    if (seconds >= AHEAD) uncover();
    // The bar waits 80 above its place until 0.2 s, arrives by 0.45 s and dips about 5 below it on
    // the way.
    const float fallen = grown((seconds - WAY_ON) / 0.25f);
    running::scene()->getJuiceBar()->setPositionY(nodehelper::visibler({0, 0.9f}).y + BAR_DROP * (1 - fallen));
}

// One after another, once round: here one flies.
void RunOpening::lightArrows(float seconds) {
    const Planet* planet = running::model()->getPlanetBySequence(0);
    if (!planet || !planet->getGravityFrontNode() || running::model()->getShip()->isPowerOn()) return;
    float from = ARROWS;
    for (Node* arrow : planet->getGravityFrontNode()->getChildren()) {
        if (!dynamic_cast<engine::Sprite*>(arrow)) continue;
        // The third arrow, for one, is lit from 0.36 to 0.61 s, together with its neighbours.
        arrow->setColor(dress::palette().getArrowColor(seconds >= from && seconds < from + 0.25f));
        from += 0.03f;
    }
}

void RunOpening::uncover() {
    // show() comes here at each step from 0.35 s on; emptying covered_ keeps the sound to one.
    if (covered_.empty()) return;
    for (Node* thing : covered_) thing->setVisible(true);
    covered_.clear();
    const Planet* next = running::model()->getPlanetBySequence(1);
    if (next && next->isVisible()) muvex::audiohelper::play("audio/advancecircle.mp3", false, true)->volume(0.12f);
}

}  // namespace vashtel
