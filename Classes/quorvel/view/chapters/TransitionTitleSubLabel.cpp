/*
 * Shows one line of text on a single label and changes it by fading out, hiding, then fading in.
 * Each finished fade comes back through onFaded, which compares the wanted text with the visible
 * one again, so the change runs on until both agree.
 */
#include "quorvel/view/chapters/TransitionTitleSubLabel.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"

namespace quorvel {

using muvex::actionhelper;

namespace {

constexpr float FADE_SECONDS = 0.25f;

}  // namespace

bool TransitionTitleSubLabel::init() {
    Node::init();
    label_ = muvex::labelhelper::newlabel(14, "")->get();
    label_->setAnchorPoint({0.5f, 0.5f});
    label_->setVisible(false);
    addChild(label_);
    return true;
}

void TransitionTitleSubLabel::setText(const std::string& text) {
    text_ = text;
    tryRefreshState();
}

void TransitionTitleSubLabel::tryRefreshState() {
    const std::string shown = label_->isVisible() ? label_->getString() : "";
    // Asking for B and then C while A fades out leaves only C in text_, so B is never shown.
    if (fading_ || text_ == shown) return;
    fading_ = true;
    if (label_->isVisible()) {
        actionhelper::newaction()
            ->sequence()
            ->fadeout(FADE_SECONDS)
            ->hide()
            ->func([this] { onFaded(); })
            ->end()
            ->run(label_);
        return;
    }
    label_->setString(text_);
    label_->setOpacity(0);
    label_->setVisible(true);
    actionhelper::newaction()->sequence()->fadein(FADE_SECONDS)->func([this] { onFaded(); })->end()->run(label_);
}

void TransitionTitleSubLabel::onFaded() {
    fading_ = false;
    tryRefreshState();
}

}  // namespace quorvel
