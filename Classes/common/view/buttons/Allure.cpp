/*
 * Draws the eye to buttons with endless actions, and puts a count on them. The effects take the
 * node's own scale, colour or height at the time of the call as the state to return to, so call
 * them while the node is at rest, or a half-grown size becomes the usual one. Nothing here stops
 * an earlier effect: a second call runs beside the first.
 */
#include "common/view/buttons/Allure.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;

void beckon(Node* button) {
    button->setOpacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(button);

    // Up 5 in one second and down 5 in half of one, so the button doesn't wander off over time.
    auto* bob = actionhelper::newaction()->forever()->sequence()->moveby(1, Vec2(0, 5))->easesinein();
    bob->moveby(0.5f, Vec2(0, -5))->easesineinout()->end()->end()->run(button);

    breathe(button);
}

void beat(Node* button, float pause, float swell) {
    const float scale = button->getScale();
    // At scale 0.8 with a swell of 1.1 it grows to 0.88 and comes back; a beat lasts the pause
    // plus 0.42 seconds.
    auto* pulse = actionhelper::newaction()->forever()->sequence()->delay(pause)->scaleto(0.12f, swell * scale);
    pulse->easesineout()->scaleto(0.3f, scale)->easesineinout()->end()->end()->run(button);
}

void breathe(Node* button, float in, float out) {
    const float scale = button->getScale();
    auto* breath = actionhelper::newaction()->forever()->sequence()->scaleto(in, 1.05f * scale)->easesinein();
    breath->scaleto(out, scale)->easesineout()->end()->end()->run(button);
}

void showStock(Node* button, float width, int count) {
    constexpr const char *DISC = "boostCountCircle", *NUMBER = "boostCountLabel";
    constexpr Vec2 SHOULDER(0.8f, 0.8f);
    // Both go first, so the function can be called at each change of the count, and 0 leaves the
    // button bare.
    muvex::nodehelper::set(button)->removechild(DISC)->removechild(NUMBER);
    if (count == 0) return;

    muvex::spritehelper::newsprite("circle.png")->name(DISC)->color(0xE0323F)->add(button);
    Node* disc = muvex::spritehelper::helper()->stwparentaware(width * 12 / 50)->posrparent(SHOULDER)->get();
    auto* number = muvex::labelhelper::font("GameSans-Bold")->newlabel(20, std::to_string(count))->name(NUMBER);
    number->add(button)->sthparentaware(width * 10 / 50)->posrparent(SHOULDER);
    number->scaleToMaxWidth(0.85f * muvex::nodehelper::width(disc));
}

void flashNowAndThen(Node* face, float pause, engine::EaseType swell) {
    const float scale = face->getScale();
    const engine::ColorRgb own = face->getColor();
    for (const auto& child : face->getChildren())  // white words have a rim that is seen only while the face is white
        if (auto* words = dynamic_cast<engine::Label*>(child.get()))
            words->enableOutline(engine::ColorRgba(own, 255), 3);
    auto* flash = actionhelper::newaction()->forever()->sequence()->delay(pause);
    flash->spawn()->scaleto(0.25f, 1.1f * scale)->ease(swell)->tintto(0.15f, engine::ColorRgb::WHITE)->end();
    flash->spawn()->scaleto(0.25f, scale)->easebackout()->tintto(0.25f, own)->end();
    flash->end()->end()->run(face);
}

// It sets out a little before the flash, and takes as long as that does in all.
void sweepNowAndThen(Node* stripes, float pause) {
    const Vec2 left(0, stripes->getPositionY()), right(stripes->getParent()->getContentSize().width, left.y);
    stripes->setOpacity(0);
    // With the same pause, a flash takes pause + 0.25 + 0.25 seconds and a sweep pause - 0.1 + 0.3
    // + 0.3, so both repeat every pause + 0.5 and stay in step. The stripes jump back to the left
    // while unseen.
    auto* sweep = actionhelper::newaction()->forever()->sequence()->delay(pause - 0.1f)->moveto(0, left)->spawn();
    sweep->moveto(0.3f, right)->sequence()->fadeto(0.1f, 150)->delay(0.1f)->fadeout(0.1f)->end();
    sweep->end()->delay(0.3f)->end()->end()->run(stripes);
}

}  // namespace common
