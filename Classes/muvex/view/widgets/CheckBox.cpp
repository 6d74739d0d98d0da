/*
 * Builds a track with a knob on it and animates both to match the state: the track changes colour
 * while the knob slides to the other end.
 */
#include "muvex/view/widgets/CheckBox.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace muvex {

using namespace engine;

bool CheckBox::init(const std::string& trackImage, const std::string& knobImage, const ColorRgb& on,
                    const ColorRgb& off, const ColorRgb&, bool isOn) {
    onColor_ = on;
    offColor_ = off;
    spritehelper::set(this)->init(trackImage);

    const float height = getContentSize().height;
    // On a track of 60 by 30 the knob's middle moves between x 15 and x 45.
    inset_ = height / 2;
    knob_ = spritehelper::newsprite(knobImage)->sth(height * 0.9f)->pos({inset_, height / 2})->add(this)->getsprite();
    on_ = isOn;
    // Called directly, because setOn() returns early when the state is unchanged and would leave
    // the colour unset.
    refreshState();
    return true;
}

void CheckBox::setOn(bool on) {
    if (on_ == on) return;
    on_ = on;
    refreshState();
}

void CheckBox::refreshState() {
    const Size size = getContentSize();
    actionhelper::newaction()->tintto(0.25f, on_ ? onColor_ : offColor_)->run(this);
    // Moves add up, so one that is under way has to end first.
    knob_->stopAllActions();
    actionhelper::newaction()->moveto(0.25f, {on_ ? size.width - inset_ : inset_, size.height / 2})->run(knob_);
}

}  // namespace muvex
