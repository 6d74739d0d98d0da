/*
 * Draws a bar from two stretched pictures, a full-width track and a red fill on top that starts
 * empty. Both are made five times too large and scaled down, which keeps their round ends small.
 */
#include "quorvel/view/chapters/ChapterProgressBar.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace quorvel {

using engine::Size;
using muvex::nodehelper;

namespace {

constexpr float HEIGHT = 4;
constexpr float SCALE = 0.2f;  // the picture's round ends are made for larger boxes

}  // namespace

ChapterProgressBar* ChapterProgressBar::create(float width) {
    auto* bar = engine::autoreleased(new ChapterProgressBar);
    nodehelper::set(bar)->anchor({0.5f, 0.5f})->size({width, HEIGHT});
    // A bar 100 wide gives 500 by 20, seen as 100 by 4 after scaling. setProgress() has to use the
    // same sizes, as it resizes the unscaled fill.
    const Size full = bar->getContentSize() / SCALE;
    nodehelper::newscale9sprite("very-small")->size(full)->scale(SCALE)->add(bar)->center(bar);
    bar->fill_ = nodehelper::newscale9sprite("very-small")->size({0, full.height})->color(0xEF4136)->get();
    nodehelper::set(bar->fill_)->scale(SCALE)->anchor({0, 0.5f})->add(bar)->posrparent({0, 0.5f});
    return bar;
}

void ChapterProgressBar::setProgress(float share, float seconds) {
    const Size full = getContentSize() / SCALE;
    // A resize still running would go on changing the width after the new one is set. On that bar
    // a share of 0.5 makes the fill 250 wide, seen as 50.
    fill_->stopAllActions();
    if (seconds <= 0) return fill_->setContentSize({share * full.width, full.height});
    muvex::actionhelper::newaction()->resizeto(seconds, share * full.width, full.height)->run(fill_);
}

}  // namespace quorvel
