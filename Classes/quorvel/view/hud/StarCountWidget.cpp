/*
 * Lays out three star pictures leftwards from its origin and shows the first ones by tag, so that
 * star 0, the rightmost, is the first to appear.
 */
#include "quorvel/view/hud/StarCountWidget.h"

#include "muvex/utils/render/spritehelper.h"

namespace quorvel {

namespace {

constexpr int STARS = 3;

}  // namespace

bool StarCountWidget::init() {
    Sprite::init();
    for (int i = 0; i < STARS; ++i) {
        Node* star = muvex::spritehelper::newsprite("widgets/starCount.png")->tag(i)->add(this)->get();
        const engine::Size size = star->getContentSize();
        star->setPosition(-size.width * static_cast<float>(i + 1), -size.height);
    }
    showStars();
    return true;
}

bool StarCountWidget::setCount(int count) {
    if (count == count_) return false;
    count_ = count;
    // With 5 the count is kept, but the pictures stay as they were.
    if (count >= 0 && count <= STARS) showStars();
    return true;
}

void StarCountWidget::showStars() {
    for (int i = 0; i < STARS; ++i) getChildByTag(i)->setVisible(i < count_);
}

}  // namespace quorvel
