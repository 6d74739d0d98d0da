/*
 * Changes a title by dropping the new text in from above while the old one falls away, using two
 * labels that take turns. Each side knows whether it is moving and whether it is wanted, and
 * tryRefreshState() compares this with what is visible. It runs on every new text and after every
 * animation, so a text that comes too early waits in text_.
 */
#include "quorvel/view/chapters/TransitionTitleLabel.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"

namespace quorvel {

bool TransitionTitleLabel::init() {
    Node::init();
    for (Side& side : sides_) {
        side.label = muvex::labelhelper::newlabel(20, "")->get();
        side.label->setVisible(false);
        addChild(side.label);
    }
    return true;
}

void TransitionTitleLabel::setText(const std::string& text) {
    text_ = text;
    tryRefreshState();
}

void TransitionTitleLabel::setLabelAnchorPoint(const engine::Vec2& anchor) {
    for (Side& side : sides_) side.label->setAnchorPoint(anchor);
}

void TransitionTitleLabel::tryRefreshState() {
    if (text_ != shownText_) {
        for (std::size_t i = 0; i < sides_.size(); ++i) {
            // Only a side that is at rest and not wanted may take the new text. If neither is
            // free, shownText_ stays behind and the next finished animation tries again. Texts set
            // meanwhile overwrite each other, so only the latest appears.
            if (sides_[i].moving || sides_[i].wanted) continue;
            shownText_ = text_;
            sides_[i].label->setString(text_);
            sides_[i].wanted = true;
            sides_[1 - i].wanted = false;
            break;
        }
    }
    for (Side& side : sides_) {
        // A side in motion is left to finish, even if it has become unwanted; its callback comes
        // back here and starts the opposite animation.
        if (side.moving || side.label->isVisible() == side.wanted) continue;
        side.moving = true;
        side.wanted ? dropIn(side) : dropAway(side);
    }
}

void TransitionTitleLabel::dropIn(Side& side) {
    // Starts 100 above its resting place at 0. Setting position and opacity anew also undoes what
    // dropAway() left behind.
    side.label->setPositionY(100);
    side.label->setOpacity(0);
    side.label->setVisible(true);
    muvex::actionhelper::newaction()
        ->sequence()
        ->spawn()
        ->fadein(0.25f)
        ->moveby(0.25f, engine::Vec2(0, -100))
        ->easesineout()
        ->end()
        ->func([this, &side] {
            side.moving = false;
            tryRefreshState();
        })
        ->end()
        ->run(side.label);
}

// The label is hidden before the callback runs. Otherwise tryRefreshState() would find it visible
// but unwanted and drop it again, over and over.
void TransitionTitleLabel::dropAway(Side& side) {
    muvex::actionhelper::newaction()
        ->sequence()
        ->spawn()
        ->fadeout(0.2f)
        ->easesineout()
        ->moveby(0.2f, engine::Vec2(0, -30))
        ->easesinein()
        ->end()
        ->hide()
        ->func([this, &side] {
            side.moving = false;
            tryRefreshState();
        })
        ->end()
        ->run(side.label);
}

}  // namespace quorvel
