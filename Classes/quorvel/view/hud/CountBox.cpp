/*
 * Shows a number that counts up, or down from a start, and makes the box jump at each setCount().
 * The mode decides how setCount() reads its argument: as the number itself, or as the amount used
 * up. reset() sets the number to 0 but keeps the mode and the start.
 */
#include "quorvel/view/hud/CountBox.h"

#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

bool CountBox::init() {
    muvex::ContentLoader::init(this, "widgets/counter_diamond.png");
    auto* palettes = running::model()->getColorPaletteManager();
    palettes->managedNode(this, Palette::Type::ComplementingBackground);
    muvex::labelhelper::color(palettes->getColor(Palette::Type::ComplementingText));
    label_ = muvex::labelhelper::newlabel(26, "0")->get();
    muvex::nodehelper::set(label_)->add(this)->center(this);
    muvex::nodehelper::set(this)->cascadeOpacity(true);
    return true;
}

void CountBox::reset() {
    count_ = 0;
    updateLabel();
}

bool CountBox::setCount(int count) {
    // From a start of 5, a count of 3 shows 2 and returns true; a count of 7 gives -2, shows 0 and
    // returns false.
    const int wanted = countingDown_ ? startCount_ - count : count;
    count_ = countingDown_ ? std::max(wanted, 0) : wanted;
    // A jump still under way is dropped; the new one grows from the scale reached and ends at 1
    // again.
    stopAllActions();
    muvex::actionhelper::newaction()->sequence()->scaleto(0.1f, getScale() + 0.2f)->scaleto(0.2f, 1)->end()->run(this);
    updateLabel();
    return !countingDown_ || wanted >= 0;
}

void CountBox::setCountingDown(int start) {
    countingDown_ = true;
    startCount_ = count_ = start;
    updateLabel();
}

void CountBox::updateLabel() { label_->setString(std::to_string(count_)); }

}  // namespace quorvel
