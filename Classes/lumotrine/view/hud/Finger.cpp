/*
 * Shows a tapping hand over the display for as long as a hint is wanted. A new hand is built from
 * the level file's picture each time it appears, and its tap callback leaves a rising word beside
 * it. The pointer to the hand also records whether it is visible.
 */
#include "lumotrine/view/hud/Finger.h"

#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "lumotrine/view/hud/Image.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"

namespace lumotrine {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

void leaveTapMark(engine::Node* hud, engine::Node* finger) {
    // The random part spreads the words: for a finger 60 wide, x lies between −35 and −15.
    const float x = 5 - nodehelper::width(finger) / 2 + engine::uniformFloat(-10, 10),
                y = engine::uniformFloat(-10, 10);
    engine::Label* word = muvex::labelhelper::newlabel(13, "TAP")->get();
    word->enableOutline({59, 27, 69, 255}, 1);
    nodehelper::set(word)->add(hud)->offsetfrom(finger, {x, y}, {0, 1});
    actionhelper* rise = actionhelper::newaction()->sequence()->spawn();
    rise->moveby(1, Vec2(0, 20))->easesineout()->fadeout(1)->end()->removeself()->end()->run(word);
}

}  // namespace

void Finger::init(engine::Node* hud, common::LevelFile::Image* drawn) {
    hud_ = hud;
    drawn_ = drawn;
}

void Finger::setVisible(bool visible) {
    // Asking again for the present state changes nothing, so a hand at work isn't started anew.
    if (!drawn_ || visible == (shown_ != nullptr)) return;
    if (!visible) {
        // The pointer is cleared at once, so a new hand can come while the old one is still
        // leaving.
        std::exchange(shown_, nullptr)->leave(0.25f);
        return;
    }
    constexpr Vec2 LIFT(0, 10);
    engine::Node* finger = Image::create(*drawn_);
    finger->setPosition(finger->getPosition() - LIFT);
    shown_ = common::PressingHand::create(finger, nullptr, {.by = LIFT, .ease = engine::EaseType::Linear});
    hud_->addChild(shown_, finger->getLocalZOrder());
    shown_->repeat({{.down = 0.1f, .up = 0.5f, .pause = 0.5f}}, [hud = hud_, finger] { leaveTapMark(hud, finger); });
    shown_->fadeTo(255, 0);
}

}  // namespace lumotrine
