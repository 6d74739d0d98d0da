/*
 * Lays out a help card and supplies the pieces that the cards share. drawOnCard() sets card_ and
 * drawing_ first, then calls the virtual drawCircle() and draw(), so the helpers work only from
 * there on. Words and finger hang on the card, while planet, arrows, shade and ships hang on
 * drawing_ and count from the planet's middle. Looping actions must capture nodes and not the card
 * object, which may be gone while they run.
 */
#include "vashtel/view/help/HelpCard.h"

#include "vashtel/model/Basics.h"

#include <algorithm>

namespace vashtel {

void HelpCard::drawOnCard(Node* card) {
    card_ = card;
    drawing_ = nodehelper::set(Node::create())->add(card)->posrparent({0.7f, 0.5f})->get();
    drawCircle();
    draw();
}

void HelpCard::drawCircle() { drawPlanet(RADIUS, dress::palette().obstacleColor); }

void HelpCard::drawPlanet(float radius, const engine::ColorRgb& color) {
    const Palette& palette = dress::palette();
    spritehelper::newsprite("ui/disc.png")->color(color)->stw(2 * radius)->add(drawing_);
    // At depth 2 the core covers pieces of depth 0 and 1; ships go to 3 to pass over it.
    Node* dial = spritehelper::newsprite("roundMiddleOuter.png")
                     ->color(palette.backgroundColor)
                     ->stw(2 * INNER_RADIUS)
                     ->zorder(2)
                     ->add(drawing_)
                     ->get();
    spritehelper::newsprite("roundMiddleInner.png")->color(palette.planetColor)->add(dial)->center(nullptr);
}

void HelpCard::addTitle(const char* title, const char* text) {
    const auto add = [this](int size, const char* words, float height) {
        auto* label = labelhelper::color(dress::inkOn(card_->getColor()))->newlabel(size, words)->maxLineWidth(120);
        return label->add(card_)->posrparent({0.25f, height})->get();
    };
    Node* hint = add(11, text, 0.25f);
    Node* heading = nodehelper::set(add(16, title, 0.6f))->name("title")->get();
    // A long one shrinks until it keeps clear of the hint and of the card's edge.
    const float below = heading->getPositionY() - hint->getPositionY() - nodehelper::height(hint) / 2 - 4;
    const float above = card_->getContentSize().height - heading->getPositionY() - 10;
    // The heading is centred on its position, so it may take twice the smaller gap. On a card 200
    // high with a hint of 26, below is 120 - 50 - 13 - 4 = 53 and above is 70, which allows a
    // height of 106.
    nodehelper::set(heading)->scaleToMaxHeight(2 * std::min(below, above));
}

Node* HelpCard::drawArrows() {
    Node* arrows = nodehelper::set(Node::create())->add(drawing_)->cascadeColor(false)->get();
    for (int i = 0; i < 6; ++i) {
        const float angle = static_cast<float>(i) * PI / 3;
        spritehelper::newsprite("arrow.png")
            ->stw(10)
            ->rotrad(PI / 2 - angle)
            ->pos(Vec2::forAngle(angle) * RADIUS / 2)
            ->add(arrows);
    }
    return arrows;
}

Node* HelpCard::addFinger() {
    return spritehelper::newsprite("tutorial/touchgestureclock.png")
        ->stw(30)
        ->add(card_)
        ->posrparent({0.9f, 0.15f})
        ->get();
}

std::function<void()> HelpCard::setFinger(Node* finger, bool down) {
    return
        [=] { spritehelper::set(finger)->reinit(down ? "tutorial/touchgesture.png" : "tutorial/touchgestureup.png"); };
}

Node* HelpCard::addShade() {
    // Drawn as large as the planet and scaled to 20 / 60, a third, so that a card can spread it
    // over the whole field by scaling it to 1.
    auto* shade = primitivehelper::newprimitive()->fillcolor({0.5f, 0.5f, 0.5f, 0.45f})->drawfillcircle(RADIUS, 64);
    return shade->scale(INNER_RADIUS / RADIUS)->add(drawing_)->get();
}

engine::ColorRgb HelpCard::tintOnField() {
    // Dark ink on the field means that white would be lost there, so the planet's colour is taken
    // instead.
    const bool isPale = dress::inkOn(dress::palette().obstacleColor) != engine::ColorRgb::WHITE;
    return isPale ? dress::palette().planetColor : engine::ColorRgb::WHITE;
}

Node* HelpCard::addShip(const char* picture, float width) {
    return spritehelper::newsprite(picture)->color(tintOnField())->stw(width)->zorder(3)->add(drawing_)->get();
}

void HelpCard::addOrbitingShip(const char* picture, float radius, float seconds) {
    constexpr float WIDTH = 10;
    // The anchor lies below the picture and sits on the planet's middle, so turning the ship
    // carries it round. For radius 40 it is -40 / 10 = -4 heights, which holds for a picture as
    // high as it is wide.
    spin(nodehelper::set(addShip(picture, WIDTH))->anchor({0.5f, -radius / WIDTH})->get(), seconds);
}

void HelpCard::spin(Node* node, float seconds) {
    actionhelper::newaction()->forever()->rotateby(seconds, 360)->end()->run(node);
}

}  // namespace vashtel
