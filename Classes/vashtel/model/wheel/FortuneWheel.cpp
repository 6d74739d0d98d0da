/*
 * Keeps a list of rewards and spreads it over a ring of 36 slices. reset starts the list,
 * handleCombo lengthens it, and both have the slices repainted for what is new. popOutSlice marks
 * the slice that faces the ship, and selectReward hands out what that slice holds. A change to the
 * list shows on the slices only after redrawSlices.
 */
#include "vashtel/model/wheel/FortuneWheel.h"

#include "engine/base/Random.h"
#include "engine/scene/DrawNode.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/themes/themeshelper.h"

namespace vashtel {

using engine::Vec2;
using muvex::actionhelper;
using Kind = FortuneWheelReward::Kind;

namespace {

constexpr int SLICES = 36;
constexpr float SLICE_ANGLE = 2 * PI / SLICES;
constexpr float WHEEL_RADIUS = 100;
constexpr float HIDDEN_RADIUS = 70;
constexpr int PALING_TAG = 11;

}  // namespace

FortuneWheel* FortuneWheel::create() {
    auto* wheel = new FortuneWheel;
    return engine::created(wheel, wheel->init());
}

bool FortuneWheel::init() {
    ScreenObject::init();
    setContentSize({2 * WHEEL_RADIUS, 2 * WHEEL_RADIUS});
    for (int i = 0; i < SLICES; ++i) slices_.push_back(createSlice(static_cast<float>(i) * SLICE_ANGLE));
    return true;
}

FortuneWheel::FortuneWheelSlice FortuneWheel::createSlice(float angle) {
    const float middle = angle + SLICE_ANGLE / 2;
    // The planet covers the middle of the wheel, so that isn't drawn.
    std::vector<Vec2> outline{Vec2::forAngle(angle + SLICE_ANGLE) * HIDDEN_RADIUS,
                              Vec2::forAngle(angle) * HIDDEN_RADIUS};
    for (const float corner : {angle, middle, angle + SLICE_ANGLE})
        outline.push_back(Vec2::forAngle(corner) * WHEEL_RADIUS);
    auto* wedge = engine::DrawNode::create();
    wedge->drawSolidPoly(outline, {1, 1, 1, 1});
    wedge->softenEdge(outline, {1, 1, 1, 1});
    wedge->setCascadeOpacityEnabled(true);
    addCentred(this, wedge);

    const auto addSign = [&](const char* picture) {
        return muvex::spritehelper::newsprite(picture)
            ->stw(10)
            ->pos(Vec2::forAngle(middle) * 90)
            ->rotrad(PI / 2 - middle)
            ->visible(false)
            ->add(wedge)
            ->get();
    };
    return {wedge, addSign("questionMark.png"), addSign("collectable.png"), nullptr};
}

void FortuneWheel::reset() {
    rewards_.clear();
    generateNextReward();
    generateNextReward();
    redrawSlices();
}

void FortuneWheel::handleCombo(int combo) {
    const size_t before = rewards_.size();
    // The number of tries is fixed beforehand, since a try may add nothing. A combo of 5 with 2
    // rewards makes 3 tries; a shorter combo takes nothing away.
    for (int missing = combo - static_cast<int>(before); missing > 0; --missing) generateNextReward();
    if (rewards_.size() != before) redrawSlices();
}

void FortuneWheel::generateNextReward() {
    const int inUse = themeshelper::getCurrentPaletteIndex();
    std::vector<int> bought = themeshelper::getAllBought();
    if (bought.empty()) bought.push_back(inUse);
    const int owned = static_cast<int>(bought.size());
    const auto themes =
        static_cast<int>(std::ranges::count_if(rewards_, [](auto& reward) { return reward->kind == Kind::Theme; }));

    const bool hasGift = themes < static_cast<int>(rewards_.size());
    const bool canGive = !hasGift && !themeshelper::getAllNotBought().empty();
    // A gift is certain once all owned themes but the one in use are on the wheel, and likelier
    // the nearer that is: with 4 owned, the draw starts from 0 to 4 and is from 0 to 2 after two
    // themes.
    if (canGive && (owned - 1 == themes || engine::uniformInt(0, owned - themes) == 0)) {
        Palette* black = themeshelper::createPalette(0);
        black->backgroundColor = engine::ColorRgb::BLACK;
        return rewards_.pushBack(FortuneWheelReward::create(Kind::Gift, -1, black));
    }

    // Only the starting point is random: 2, 5, 7 may become 5, 7, 2, and the first theme that fits
    // is taken. If none fits, nothing is added.
    std::ranges::rotate(bought, bought.begin() + engine::uniformInt(0, owned - 1));
    for (const int theme : bought) {
        if (theme == inUse || std::ranges::any_of(rewards_, [&](auto& reward) { return reward->themeIndex == theme; }))
            continue;
        return rewards_.pushBack(FortuneWheelReward::create(Kind::Theme, theme, themeshelper::createPalette(theme)));
    }
}

void FortuneWheel::redrawSlices() {
    // Without rewards the remainder below would divide by zero.
    if (rewards_.empty()) return;
    for (size_t i = 0; i < slices_.size(); ++i) {
        FortuneWheelSlice& slice = slices_[i];
        // The rewards take turns round the ring: with 5 of them, the first gets 8 slices and the
        // others 7 each.
        slice.reward = rewards_[i % rewards_.size()];
        slice.wedge->stopActionByTag(PALING_TAG);
        slice.wedge->setOpacity(255);
        slice.wedge->setColor(slice.reward->palette->backgroundColor);
        slice.questionMark->setVisible(slice.reward->kind == Kind::Gift);
        slice.coin->setVisible(slice.reward->kind == Kind::Coins);
    }
}

void FortuneWheel::popOutSlice(float angle) {
    // An angle of 1 faces slice 5, as 1 / 0.1745 is 5.7. The last remainder turns a 36, which
    // rounding may yield just below a full turn, into 0.
    const int facing = static_cast<int>(muvex::MathUtils::fmod_signed(angle, 2 * PI) / SLICE_ANGLE) % SLICES;
    if (facing == popped_) return;

    // Works on the slice that popped_ names at the call, so the old one is sent back before
    // popped_ changes and the new one swells after.
    const auto scale = [this](float seconds, float to, engine::EaseType ease) {
        Node* wedge = slices_[static_cast<size_t>(popped_)].wedge;
        wedge->stopActionByTag(popOutActionTag);
        actionhelper::newaction()->scaleto(seconds, to)->ease(ease)->tag(popOutActionTag)->run(wedge);
    };
    if (popped_ >= 0) scale(0.25f, 1, engine::EaseType::SineOut);
    popped_ = facing;
    scale(0.05f, 1.1f, engine::EaseType::SineIn);
}

FortuneWheelReward* FortuneWheel::selectReward() {
    if (popped_ < 0) return nullptr;
    const FortuneWheelSlice& slice = slices_[static_cast<size_t>(popped_)];
    for (const FortuneWheelSlice& other : slices_) {
        if (&other != &slice) actionhelper::newaction()->fadeto(0.1f, 90)->tag(PALING_TAG)->run(other.wedge);
    }
    actionhelper::newaction()->sequence()->blink(0.5f, 64)->show()->scaleto(0.25f, 1)->easesineout()->end()->run(
        slice.wedge);
    // The slice keeps its reference only until the next redraw; a caller that needs the reward for
    // longer must hold its own.
    return slice.reward;
}

}  // namespace vashtel
