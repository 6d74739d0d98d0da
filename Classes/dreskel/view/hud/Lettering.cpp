/*
 * Makes labels from two bitmap fonts, and gives a label a new text with a bounce.
 */
#include "dreskel/view/hud/Lettering.h"

#include "muvex/utils/render/ActionUtils.h"

namespace dreskel {

namespace lettering {

using engine::Label;

Label* plain(const std::string& text) { return Label::createWithBitmapFont("fonts/lg.fnt", text); }
Label* small(const std::string& text) { return Label::createWithBitmapFont("fonts/lg16.fnt", text); }

Label* withShadow(const std::string& text) {
    Label* label = plain(text);
    label->enableShadow();
    return label;
}

void bounceTo(Label* label, const std::string& text, int times) {
    label->setString(text);
    label->stopAllActions();
    label->setScale(2);
    auto* bounces = muvex::actionhelper::newaction()->repeat(times)->sequence();
    // The jump to scale 2 takes no time and is part of the loop, so each round starts large; 3
    // rounds of 0.25 + 0.05 seconds last 0.9.
    bounces->scaleto(0, 2)->scaleto(0.25f, 1)->easebounceout()->delay(0.05f)->end()->end()->run(label);
}

}  // namespace lettering

}  // namespace dreskel
