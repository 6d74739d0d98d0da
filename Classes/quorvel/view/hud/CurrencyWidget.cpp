/*
 * Keeps the player's rune count in a corner widget and sends small rune sprites from it to
 * whatever is paid for. The count and the flying runes are independent: use() changes only the
 * number, useRune() only the sprites. Runes wait in runes_ behind the widget, fly off, remove
 * themselves and may then be used again through the cache. Dropping in and hiding move the widget
 * between its resting place and one above the screen, so it needs a parent for them.
 */
#include "quorvel/view/hud/CurrencyWidget.h"

#include "engine/base/Random.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/color/Palette.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr Vec2 RESTING{5, -5};  // from the corner of the screen
constexpr float ABOVE = 50;     // where nobody sees it

}  // namespace

// The flight and the spin run together for 0.3 seconds after the delay. Removing itself at the end
// also marks the rune as free for the cache, which goes by the parent.
void CurrencyRune::moveTo(const Vec2& target, float delay) {
    actionhelper::newaction()
        ->sequence()
        ->delay(delay)
        ->spawn()
        ->moveto(0.3f, target)
        ->rotateby(0.3f, engine::uniformFloat(0, 700))
        ->end()
        ->removeself()
        ->end()
        ->run(this);
}

bool CurrencyWidget::init() {
    muvex::ContentLoader::init(this, "widgets/currencybg.png");
    // The upper left corner is the anchor, so RESTING leaves a margin of 5 to the left and above.
    setAnchorPoint({0, 1});
    const auto makeRune = [] {
        auto* rune = engine::autoreleased(new CurrencyRune);
        rune->init();
        return rune;
    };
    const auto isInUse = [](CurrencyRune* rune) { return rune->getParent() != nullptr; };
    runeCache_ = muvex::ExpandingObjectCache<CurrencyRune*>::create(makeRune, isInUse);

    muvex::labelhelper::color(Palette::getActive()->getColor(Palette::Type::ComplementingText));
    label_ = muvex::labelhelper::newlabel(14, "0")->get();
    nodehelper::set(label_)->add(this)->posrparent({0.4f, 0.5f});
    return true;
}

bool CurrencyWidget::use(int amount, engine::Node*) {
    // With 3 runes, a price of 5 is refused and the count stays 3.
    if (count_ < amount) return false;
    updateCount(count_ - amount);
    return true;
}

void CurrencyWidget::updateCount(int count) {
    count_ = count;
    label_->setString(std::to_string(count));
    setScale(1.1f);
    actionhelper::newaction()->scaleto(0.5f, 1)->easeelasticout()->run(this);
}

// --- Runes ---

void CurrencyWidget::addRune() {
    CurrencyRune* rune = runeCache_->get();
    // A rune from the cache may have flown before, so it gets a new picture, place and angle.
    muvex::ContentLoader::reinit(rune, "widgets/rune" + std::to_string(engine::uniformInt(1, 6)) + ".png");
    nodehelper::set(rune)
        ->pos({engine::uniformFloat(-3, 3), engine::uniformFloat(-3, 3)})
        ->rot(engine::uniformFloat(0, 360))
        ->tryadd(this)
        ->zorder(-1);
    runes_.emplace_back(rune);
}

// Sends the oldest waiting rune to the node's anchor point and puts a new one in its place, so one
// is ready for the next call.
void CurrencyWidget::useRune(engine::Node* node) {
    if (runes_.empty()) addRune();
    const std::int64_t now = muvex::TimerUtils::getTimeTick();
    const float delay = static_cast<float>(std::max<std::int64_t>(0, nextRuneTime_ - now)) * 0.01f;
    // Each call reserves the time 10 to 19 ticks after the later of now and the last reservation.
    // After a pause a rune leaves at once; in a quick series each waits behind the one before.
    nextRuneTime_ = std::max(nextRuneTime_, now) + engine::uniformInt(10, 19);

    const engine::RefPtr<CurrencyRune> rune = runes_.front();
    runes_.pop_front();
    rune->moveTo(convertToNodeSpace(node->convertToWorldSpaceAR({})), delay);
    // It waited at -1, behind the widget; now it flies in front.
    rune->setLocalZOrder(1);
    addRune();
}

// --- Coming and going ---

Vec2 CurrencyWidget::getPlace(const Vec2& fromCorner) const {
    return getParent()->convertToNodeSpace(muvex::VisibleRect::leftTop() + fromCorner);
}

void CurrencyWidget::dropFromTopToCurrentAbsolutePosition(float delay) {
    if (!getParent()) return;
    // A hide() or an earlier drop still running would pull at the position too.
    stopAllActions();
    // That is {5, 45}: the same column as the resting place, 45 above the screen's edge.
    const Vec2 above = RESTING + Vec2(0, ABOVE);
    setPosition(getPlace(above));
    const auto drop = [this, above] {
        setPosition(getPlace(above));  // the parent may have moved meanwhile
        actionhelper::newaction()->moveto(1, getPlace(RESTING))->easebounceout()->run(this);
    };
    actionhelper::newaction()->sequence()->delay(delay)->func(drop)->end()->run(this);
}

void CurrencyWidget::hide() {
    if (!getParent()) return;
    stopAllActions();
    actionhelper::newaction()->moveto(0.5f, getPlace({RESTING.x, ABOVE}))->easesinein()->run(this);
}

}  // namespace quorvel
