/*
 * Lays out a grid of balls around the middle of the page and lets the player choose among those
 * already won. The model says how far the player has come and which skin is worn; a press moves
 * the tick and writes the choice back to the model. The page is built once, so a skin won later
 * appears only on a new page.
 */
#include "lumotrine/view/screens/BallSelectPage.h"

#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "lumotrine/model/ball/Skins.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "wires/view/screens/MenuLayer.h"

namespace lumotrine {

using muvex::nodehelper;

BallSelectPage* BallSelectPage::create(const engine::Size& size) {
    auto* page = engine::autoreleased(new BallSelectPage);
    page->setContentSize(size);
    page->ballWidth_ = 0.2f * size.width;
    // The higher z-order keeps the tick above the balls, which are added after it.
    page->checkmark_ = muvex::spritehelper::newsprite("checkmark.png")->name("checkmark")->zorder(1)->add(page)->get();
    nodehelper::set(page->checkmark_)->stw(page->ballWidth_ / 2);

    // Each row has four numbers, and shows three of them.
    const float lowest = 1.16f * page->ballWidth_ - size.height / 4;
    for (int row = 0; row < 3; ++row) {
        // Row 0 is the top one, 2.2 ball widths above the lowest.
        const float y = lowest + 1.1f * page->ballWidth_ * static_cast<float>(2 - row);
        for (int column = 0; column < 3; ++column) {
            // Row 1, column 2 gives skin 6. Skins 3 and 7 are the ones passed over.
            page->addBall(4 * row + column, {1.4f * page->ballWidth_ * static_cast<float>(column - 1), y});
        }
    }
    if (running::model().getMaxUnlockedSkinIndex() < SKIN_COUNT - 1) {
        const bool oneLeft = running::model().getMaxUnlockedSkinIndex() == SKIN_COUNT - 2;
        const std::string words = muvex::stringhelper::get("ui", oneLeft ? "last-ball" : "more-balls");
        muvex::labelhelper* caption = muvex::labelhelper::newlabel(14, words)->enableShadow();
        caption->maxLineWidth(0.8f * size.width);  // wider it would show on the next page
        caption->add(page)->y(lowest - page->ballWidth_);
    }
    return page;
}

void BallSelectPage::addBall(int skin, const engine::Vec2& at) {
    // Skins are won in the order of their numbers, so one index is enough to tell.
    const bool won = skin <= running::model().getMaxUnlockedSkinIndex();
    // A ball not yet won borrows the picture of skin 0, so its black shape doesn't give away the
    // real one.
    const std::string picture = running::model().createPlayerSkin(won ? skin : 0)->getSpritePath();
    Node* ball = muvex::spritehelper::newsprite(picture)->name("ball" + std::to_string(skin))->add(this)->get();
    nodehelper::set(ball)->stw(ballWidth_)->pos(at);
    if (!won) {
        nodehelper::set(ball)->color(0x000000)->opacity(0.5f);
        muvex::labelhelper::newlabel(48, "?")->add(this)->stw(ballWidth_ / 2)->pos(at);
        // Without a button the dark ball can't be chosen.
        return;
    }

    if (skin == running::model().getCurrentSkinIndex()) tick(ball);
    wires::MenuLayer::makePageButton(ball, [this, ball, skin] {
        tick(ball);
        running::model().setCurrentSkin(skin);
    });
}

void BallSelectPage::tick(Node* ball) {
    // For a ball 64 wide the tick sits 16 to the left of its centre and 16 below.
    checkmark_->setPosition(ball->getPosition() - engine::Vec2(1, 1) * (ballWidth_ / 4));
}

}  // namespace lumotrine
