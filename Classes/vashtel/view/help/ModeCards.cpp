/*
 * Acts out the ways to play in small endless loops beside a title and a hint. The draw() methods
 * place pieces through the helpers of HelpCard, then run actions on those pieces, with targeted()
 * steering a second node from the same sequence. A loop has to end in the state it began with, or
 * the next round would start wrong.
 */
#include "vashtel/view/help/ModeCards.h"

#include "engine/base/Random.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/planets/Candy.h"

namespace vashtel {

void GeneralHelpCard::draw() {
    addTitle("Hold your finger to apply force", "Release at the right time to advance to next circle");
    Node* arrows = drawArrows();
    Node* finger = addFinger();
    // Both lambdas copy what they need, because the steps run long after draw() has returned.
    const auto tint = [arrows](engine::ColorRgb color) { return [=] { arrows->setColor(color); }; };
    auto* lesson = actionhelper::newaction()->forever()->sequence();
    lesson->func(setFinger(finger, false))->func(tint(dress::inkOn(dress::palette().obstacleColor)))->delay(1);
    lesson->func(setFinger(finger, true))->func(tint(Candy::getColorRgb(Candy::Color::Pink)))->delay(1);
    lesson->end()->end()->run(finger);
}

void GravityCard::draw() {
    addTitle("Avoid the cannons", "Learn the cannon behaviors");
    addOrbitingShip("entities/player1.png", 40, 2);
    Node* cannon = spritehelper::newsprite("entities/cannon.png")
                       ->color(dress::palette().highlightColor)
                       ->stw(60)
                       ->zorder(50)
                       ->add(drawing_)
                       ->get();
    const Size size = cannon->getContentSize();
    // Puts the pivot half a height in from the left end: a picture of 60 by 20 turns about a point
    // 10 from that end.
    cannon->setAnchorPoint({size.height / size.width / 2, 0.5f});
    spin(cannon, 20);
}

void ChaserHelpCard::draw() {
    addTitle("Drag finger up to move character away from center", "Eat the ghosts");
    Node* ship = nodehelper::set(addShip("entities/player1.png", 12))->y(30)->get();
    Node* finger = addFinger();
    auto* lesson = actionhelper::newaction()->forever()->sequence()->func(setFinger(finger, true));
    // The moves are relative and must cancel out within a round, or finger and ship would drift:
    // 30 and 20 up here, the same down below.
    lesson->spawn()->moveby(1, Vec2(0, 30))->targeted(ship)->moveby(1, Vec2(0, 20))->end()->end();
    lesson->delay(1)->func(setFinger(finger, false));
    // The three run side by side, so the fall takes 0.05 s and the delay stretches the step to 0.5
    // s. A round lasts 2.5 s.
    lesson->spawn()
        ->delay(0.5f)
        ->moveby(0.05f, Vec2(0, -30))
        ->targeted(ship)
        ->moveby(0.05f, Vec2(0, -20))
        ->end()
        ->end();
    lesson->end()->end()->run(finger);
}

void ChaserLimitedEnergyCard::draw() {
    addTitle("Don't let the circle energy to run out", "Each time you apply force, you use up the energy");
    Node* shade = addShade();
    Node* finger = addFinger();
    auto* lesson = actionhelper::newaction()->forever()->sequence()->func(setFinger(finger, true))->scaleto(1.5f, 1);
    // getScale() is read while the sequence is built, before anything has grown, and so gives the
    // core's size to return to.
    lesson->func(setFinger(finger, false))->delay(1)->scaleto(0.1f, shade->getScale())->end()->end()->run(shade);
}

void ShuffleCard::draw() {
    addTitle("Don't touch the border when it's red", "You can't apply force when it's red");
    Node* shade = addShade();
    Node* border = spritehelper::newsprite("ui/disc.png")
                       ->color(190, 0, 0)
                       ->stw(2 * (RADIUS + 2))
                       ->zorder(-1)
                       ->add(drawing_)
                       ->get();
    auto* lesson = actionhelper::newaction()->forever()->sequence()->scaleto(1.5f, 1)->targeted(border)->hide()->end();
    lesson->delay(1)->scaleto(0.1f, shade->getScale())->targeted(border)->show()->end()->end()->end()->run(shade);
}

void TimelapseCard::draw() {
    addTitle("Collect the timers to stay alive", "Don't run out of time");
    addShade();
    float angle = engine::uniformFloat(0, 2 * PI);
    for (int i = 0; i < 4; ++i, angle += 0.3f) {
        auto* glass = spritehelper::newsprite("entities/klepsydra.png")->stw(10)->zorder(5)->rotrad(PI / 2 - angle);
        glass->color(tintOnField());
        // The timers stand halfway between core and edge, at (20 + 60) / 2 = 40. Steps of 0.3
        // there are about 12 apart, enough for pictures 10 wide.
        glass->pos(Vec2::forAngle(angle) * (INNER_RADIUS + RADIUS) / 2)->add(drawing_);
    }
}

void RaceCard::draw() {
    addTitle("Race with other players", "Don't fall behind!");
    addOrbitingShip("entities/player1.png", 40, 2);
    // Slightly slower than the outer ship, it drops back about 8.6 degrees a second and is lapped
    // after 42 s.
    addOrbitingShip("entities/player3.png", 24, 2.1f);
}

}  // namespace vashtel
