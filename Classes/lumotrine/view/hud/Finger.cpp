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

void leaveTapMark(engine::Node* finger) {
    const float x = 5 - nodehelper::width(finger) / 2 + engine::uniformFloat(-10, 10),
                y = engine::uniformFloat(-10, 10);
    engine::Label* word = muvex::labelhelper::newlabel(13, "TAP")->get();
    word->enableOutline({59, 27, 69, 255}, 1);
    nodehelper::set(word)->add(finger->getParent())->offsetfrom(finger, {x, y}, {0, 1});
    actionhelper* rise = actionhelper::newaction()->sequence()->spawn();
    rise->moveby(1, Vec2(0, 20))->easesineout()->fadeout(1)->end()->removeself()->end()->run(word);
}

}  // namespace

void Finger::init(engine::Node* hud, common::LevelFile::Image* drawn) {
    hud_ = hud;
    drawn_ = drawn;
}

void Finger::setVisible(bool visible) {
    if (!drawn_ || visible == (shown_ != nullptr)) return;
    if (!visible) {
        actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(std::exchange(shown_, nullptr));
        return;
    }
    shown_ = Image::create(*drawn_);
    hud_->addChild(shown_);
    actionhelper* tapping = actionhelper::newaction()->forever()->sequence();
    tapping->moveby(0.1f, Vec2(0, -10))->func([finger = shown_] { leaveTapMark(finger); });
    tapping->moveby(0.5f, Vec2(0, 10))->delay(0.5f)->end()->end()->run(shown_);
}

}  // namespace lumotrine
