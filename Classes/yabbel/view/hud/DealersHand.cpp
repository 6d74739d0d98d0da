#include "yabbel/view/hud/DealersHand.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace yabbel {

using engine::Vec2;
using muvex::actionhelper;

DealersHand* DealersHand::create() { return engine::autoreleased(new DealersHand); }

void DealersHand::showDrag(const Vec2& from, const Vec2& to) {
    const Vec2 rest = from + Vec2(5, -5);
    const auto repeat = [this, rest, to] {
        auto* drag = actionhelper::newaction()->forever()->sequence();
        drag->spawn()->fadein(0.05f)->moveto(1, to)->easesineout()->end();
        drag->spawn()->fadeout(0.1f)->moveto(1, rest)->easesineinout()->end();
        drag->end()->end()->run(finger_);
    };
    if (finger_) {
        finger_->stopAllActions();
        actionhelper::newaction()->sequence()->moveto(0.25f, rest)->easesineinout()->func(repeat)->end()->run(finger_);
        return;
    }
    auto* picture = muvex::spritehelper::newsprite("finger.png")->sth(0.78f * muvex::nodehelper::vs.width);
    finger_ = picture->name("finger")->anchor({0.5f, 1})->rot(-45)->pos(rest)->add(this)->get();
    repeat();
}

void DealersHand::withdraw() {
    finger_->stopAllActions();
    actionhelper::newaction()->sequence()->fadeout(0.25f)->hide()->end()->run(finger_);
}

}  // namespace yabbel
