/*
 * Shows the result of a race and leads on to the next one or back to the menu. init() lays
 * everything out inside the safe area, then update() counts the points up while the countdown ring
 * fills. Both buttons, the back key and the full ring end in leave(), which fades the screen and
 * only then asks the flow to restart.
 */
#include "dreskel/view/screens/GameOverGameplayLayer.h"

#include "dreskel/view/Flow.h"
#include "dreskel/view/hud/Lettering.h"
#include "dreskel/view/screens/Overlays.h"
#include "engine/scene/ProgressTimer.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <cstdlib>

namespace dreskel {

using namespace muvex;
using engine::Vec2;
using overlays::placeIn;

namespace {

constexpr const char* HINTS[] = {"Do not hit the other birds", "Snap wires between the birds",
                                 "Tap to keep the bird in the air"};

constexpr float POINTS_A_SECOND = 100;

// First place gives 400, third 200, and from the fifth on it is 0 instead of a negative number.
float pointsFor(int place) { return std::max(500.0f - 100.0f * static_cast<float>(place), 0.0f); }

std::string verdictOn(const DRKGameLevel::Standing& standing) {
    if (standing.place == 1) return "You won the race!";
    return "Place " + std::to_string(standing.place) + " of " + std::to_string(standing.racers) +
           ". Hold on the ground, let go in the air!";
}

}  // namespace

GameOverGameplayLayer* GameOverGameplayLayer::create(const DRKGameLevel::Standing& standing) {
    auto* screen = new GameOverGameplayLayer(standing);
    return engine::created(screen, screen->init());
}

bool GameOverGameplayLayer::init() {
    GameplayLayer::init();
    setName("gameOver");
    // First, as placeIn() reckons with the size that this gives the layer.
    overlays::fillScreen(this);
    overlays::dim(this);
    addButtons();
    addMedal();

    nodehelper::set(lettering::withShadow("Game Over"))->pos(placeIn(this, 0.5f, 1) - Vec2(0, 100))->add(this);
    auto* shade = engine::ColorLayer::create({30, 16, 44, 150});
    // Reaches 200 units past both sides, to cover the screen beyond the safe area as well. Its
    // middle, 16 + 28 / 2 = 30, is the height of the hint.
    nodehelper::set(shade)->size({getContentSize().width + 400, 28})->pos({-200, 16})->add(this)->zorder(-1);
    hintLabel_ = lettering::small(verdictOn(standing_));
    nodehelper::set(hintLabel_)->pos(placeIn(this, 0.5f, 0) + Vec2(0, 30))->name("hint")->add(this);
    scoreLabel_ = lettering::plain("0");
    nodehelper::set(scoreLabel_)->pos(placeIn(this, 0.25f, 0.4f))->name("score")->add(this);
    nodehelper::set(lettering::small("points"))->pos(placeIn(this, 0.25f, 0.4f) - Vec2(0, 22))->add(this);
    scheduleUpdate();
    backkey::closes(this, [this] { leave(false); });
    return true;
}

void GameOverGameplayLayer::addButtons() {
    auto* play = overlays::createButton("button_play", placeIn(this, 0.5f, 0.5f), [this] { leave(true); });
    addChild(play);
    addCountdown(play);
    const Vec2 corner = placeIn(this, 1, 0) + Vec2(-40, 70);
    addButton(overlays::createButton("button_selection", corner, [this] { leave(false); }))->setRadiusScale(1.5f);
}

void GameOverGameplayLayer::addCountdown(Button* play) {
    auto* ring = engine::ProgressTimer::create(engine::Sprite::create("Buttons/button_play.png"));
    nodehelper::set(ring)->scale(1.2f)->pos(play->getPosition())->add(this)->zorder(-1);
    auto* countdown = actionhelper::newaction()->sequence()->delay(1)->progressto(4, 100)->easesinein();
    // The ring fills for 4 seconds after a wait of 1, then clicks the button, so without a tap the
    // next race is asked for after 5 seconds.
    countdown->func([play] { play->click(); })->end()->run(ring);
}

void GameOverGameplayLayer::addMedal() {
    auto* medal = spritehelper::newsprite("medal.png")->anchor({0.5f, 1})->add(this)->posrparent({0.75f, -1})->get();
    nodehelper::set(lettering::plain(std::to_string(standing_.place)))
        ->name("place")
        ->add(medal)
        ->posrparent({0.5f, 0.36f});
    // The medal starts a whole layer height below the foot, out of sight, and rises to its place.
    actionhelper::newaction()->moveto(1.5f, placeIn(this, 0.75f, 0.4f))->easebounceout()->run(medal);
    if (standing_.place == 1) addRays(medal);
}

void GameOverGameplayLayer::addRays(engine::Node* medal) {
    auto* rays = spritehelper::newsprite("rays.png")->add(medal)->posrparent({0.5f, 0.38f})->zorder(-1)->get();
    actionhelper::newaction()->forever()->rotateby(8, 360)->end()->run(rays);
}

void GameOverGameplayLayer::update(float dt) {
    // The cap keeps the last step from overshooting: 400 points are reached after 4 seconds, and
    // then stay.
    shownScore_ = std::min(shownScore_ + dt * POINTS_A_SECOND, pointsFor(standing_.place));
    scoreLabel_->setString(std::to_string(static_cast<int>(shownScore_)));
}

void GameOverGameplayLayer::generateNextHint() {
    hintLabel_->setVisible(true);
    // Takes the place of the verdict. The same hint may come twice running.
    hintLabel_->setString(HINTS[std::rand() % std::ssize(HINTS)]);
}

void GameOverGameplayLayer::leave(bool again) {
    // overlays::fadeAway() below switches the touches off, so this also tells whether the screen
    // is already leaving: the first call wins, and the flow isn't asked to restart twice.
    if (!isTouchEnabled()) return;  // the ring has come full just after a tap
    overlays::flash(getParent());
    overlays::fadeAway(this, [again] {
        flow()->hideGameOver();
        again ? flow()->restartRace() : flow()->restartAtMenu();
    });
}

}  // namespace dreskel
