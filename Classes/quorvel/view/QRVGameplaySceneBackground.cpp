// The coloured sky behind the board.

#include "engine/base/Random.h"
#include "engine/scene/Layer.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

using engine::ColorRgba;
using engine::GradientLayer;
using engine::Vec2;
using muvex::colorhelper;
using muvex::nodehelper;

namespace {

// fadeBackground() finds the layers by these names among the children of the scene's parent, so no
// sibling may share them.
constexpr const char* SKY = "gradientLayer";
constexpr const char* BOTTOM_FADE = "bottomFadeLayer";
constexpr const char* TOP_FADE = "topFadeLayer";
constexpr float FADE_HEIGHT = 100;
constexpr int FADE_TAG = 15;

}  // namespace

const std::map<BackgroundColor, int>& QRVGameplayScene::getBackgroundColors() {
    using enum BackgroundColor;
    static const std::map<BackgroundColor, int> colors = {
        {Sky, 0x77C9E6},   {Coral, 0xFB7A5C}, {Rose, 0xF5717D},  {Blue, 0x68A6EF}, {Salmon, 0xEE9B9D},
        {Green, 0x8CC152}, {Mauve, 0xD47E96}, {Brick, 0xE97070}, {Teal, 0x60C4B2},
    };
    return colors;
}

// Takes the number of a BackgroundColor, 0 to 8. Other values match no colour and lead to a random
// one.
void QRVGameplayScene::setNextBagrkoundColorIndex(int index) { nextBackgroundColorIndex_ = index; }

void QRVGameplayScene::setBackground(const std::set<BackgroundColor>& excluded) {
    const auto& colors = getBackgroundColors();
    // Reading the index also sets it back to −1, so it counts for one call only. An index of 3
    // gives Blue even if Blue is excluded.
    const auto chosen = colors.find(static_cast<BackgroundColor>(std::exchange(nextBackgroundColorIndex_, -1)));
    if (chosen != colors.end()) return setBackground(chosen->second);

    std::vector<int> fitting, all;
    for (const auto& [name, color] : colors) {
        all.push_back(color);
        if (!excluded.contains(name)) fitting.push_back(color);
    }
    if (fitting.empty()) fitting = all;  // levels of many colours clash with every sky
    setBackground(engine::pickOne(fitting));
}

void QRVGameplayScene::setBackground(int color) {
    if (!muvex::Assertion::make(getParent() != nullptr)) return;

    const auto shade = [color](int delta, int alpha) {
        // Shifts the colour by delta and sets its alpha. The fades end in the same colour at alpha
        // 0, so they melt into the sky without a foreign tint.
        return colorhelper::from(color)->deltargb(delta)->seta(alpha)->get4B();
    };
    fadeBackground(SKY, shade(60, 255), shade(0, 255));
    GradientLayer* bottom = fadeBackground(BOTTOM_FADE, shade(-100, 100), shade(0, 0));
    GradientLayer* top = fadeBackground(TOP_FADE, shade(-100, 100), shade(0, 0));

    // Both fades were created wider than the screen; only their height is cut down, and this width
    // is kept. yr() sets the position afresh before addy() shifts it, so repeated calls don't add
    // up.
    const float width = bottom->getContentSize().width;
    nodehelper::set(bottom)->yr(0)->addy(-muvex::view::getSafeAreaBottomHeight())->size({width, FADE_HEIGHT});
    nodehelper::set(top)->yr(1)->addy(muvex::view::getSafeAreaTopHeight() - FADE_HEIGHT)->size({width, FADE_HEIGHT});
    // Reversed, so that the dark end lies at the upper edge.
    top->setVector({0, -1});
}

// The layers lie beside the scene, behind it, and a little over the edges of the screen.
GradientLayer* QRVGameplayScene::fadeBackground(const std::string& name, const ColorRgba& from, const ColorRgba& to) {
    auto* layer = dynamic_cast<GradientLayer*>(getParent()->getChildByName(name));
    if (!layer) {
        // A new layer starts in its final colours, so only an existing one visibly changes.
        layer = GradientLayer::create(from, to, {0, 1});
        const engine::Rect screen = muvex::view::getVisibleRect(true);  // also below notches
        // An overhang of 7.5 percent on each side: 320 units become 368, starting 24 further left.
        nodehelper::set(layer)
            ->size(screen.size * 1.15f)
            ->anchor({0, 0})
            ->pos(screen.origin - Vec2(screen.size) * 0.075f)
            ->zorder(-1)
            ->name(name)
            ->add(getParent());
    }
    // Two fades at once would both write the layer's colours, so the earlier one gives way and the
    // new one starts from the colours reached.
    layer->stopActionByTag(FADE_TAG);
    muvex::actionhelper::newaction()->gradientto(0.25f, layer, from, to)->tag(FADE_TAG)->run(layer);
    return layer;
}

// The layers aren't the scene's own, so this finds none of them.
void QRVGameplayScene::setBackgroundVisible(bool) {
    for (const char* name : {SKY, BOTTOM_FADE, TOP_FADE}) {
        if (engine::Node* layer = getChildByName(name)) layer->setVisible(false);
    }
}

}  // namespace quorvel
