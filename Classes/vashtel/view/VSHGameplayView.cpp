/*
 * Stacks the view from back to front: the sky at 10, the pattern at 15, the world at 20 and a
 * plain overlay at 30. The sky's gradient and the pattern take their shades from the palette's
 * background colour, and a palette event blends both to the new one. The gradient can turn during
 * a blend, because the two actions have tags of their own and each replaces only its own kind.
 */
#include "vashtel/view/VSHGameplayView.h"

#include "engine/app/Director.h"
#include "engine/base/Random.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/view/MultiParallaxViewLayer.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

namespace {

constexpr float BLEND_SECONDS = 0.5f;
constexpr int BLEND_TAG = 1;
constexpr int TURN_TAG = 2;

// A larger number gives a darker shade: the pattern, at 40, lies between the near sky at 0 and the
// far sky at 56.
engine::ColorRgb skyColor(int darker) {
    return colorhelper::from(dress::palette().backgroundColor)->deltargb(-darker)->get3B();
}
engine::ColorRgb patternColor() { return skyColor(40); }
engine::ColorRgba nearSkyColor() { return engine::ColorRgba(skyColor(0)); }
engine::ColorRgba farSkyColor() { return engine::ColorRgba(skyColor(56)); }

// It keeps its size and its way, and begins at a new place each time.
void addDriftingDot(Node* sky) {
    using engine::uniformFloat;
    constexpr std::pair<int, int> EASES[] = {{22, 23}, {1, 2}, {2, 1}, {16, 17}, {0, 0}};
    const Vec2 drift{uniformFloat(-10, 10), uniformFloat(-10, 10)};
    Node* dot = spritehelper::newsprite("dot32x32.png")->opacity(0)->stw(uniformFloat(2, 6))->add(sky)->get();
    const auto [in, out] = EASES[engine::uniformInt(0, 4)];
    const float seconds = uniformFloat(1, 3);
    const int opacity = engine::uniformInt(50, 200);
    // Runs at the start of each round, when the dot is transparent, so the jump is not seen.
    const auto place = [dot] { nodehelper::set(dot)->posr({uniformFloat(0, 1), uniformFloat(0, 1)})->scale(0); };

    auto* life = actionhelper::newaction()->forever()->sequence()->func(place);
    // One round takes twice `seconds` and covers the drift twice. getScale() is read now, while
    // the actions are put together and before place() sets the scale to 0, so it is the size that
    // the dot grows back to each time.
    life->spawn()
        ->fadeto(seconds, opacity)
        ->moveby(seconds, drift)
        ->ease(in)
        ->scaleto(seconds, dot->getScale())
        ->ease(in)
        ->end();
    life->spawn()->fadeout(seconds)->moveby(seconds, drift)->ease(out)->scaleto(seconds, 0)->ease(out)->end();
    life->end()->end()->run(dot);
}

}  // namespace

// The listener holds `this`, so it has to go before the view does.
VSHGameplayView::~VSHGameplayView() { muvex::EventDispatcher::deleteListeners(this); }

bool VSHGameplayView::init() {
    View::init();
    auto* sky = muvex::MultiParallaxViewLayer::create();
    sky->setAnchorPoint({0, 0});
    registerLayer(muvex::viewlayer::CENTRED, sky);
    addChild(sky, 10);
    addSky(sky);

    worldLayer_ = muvex::WorldViewLayer::create();
    registerLayer(muvex::viewlayer::WORLD, worldLayer_);
    addChild(worldLayer_, 20);

    auto* overlay = muvex::ViewLayer::create();
    registerLayer(muvex::viewlayer::PLAIN, overlay);
    addChild(overlay, 30);

    // Comes after addSky(), since the blend uses the gradient and the pattern.
    muvex::EventDispatcher::registerListener(VSHGameplayModel::EVENT_PALETTE_CHANGED, this,
                                             [this](muvex::Event*) { blendToPalette(); });
    return true;
}

void VSHGameplayView::addSky(Node* layer) {
    gradient_ = engine::GradientLayer::create(nearSkyColor(), farSkyColor(), {0, 1});
    layer->addChild(gradient_);
    for (int i = 0; i < 50; ++i) addDriftingDot(layer);

    // All of the design area: a photo may be wider than the screen.
    pattern_ = spritehelper::newsprite("background/diagonalpattern.png")->color(patternColor())->getsprite();
    // Lets the picture tile when the rectangle set next is larger than it.
    pattern_->getTexture()->setRepeat(true);
    pattern_->setTextureRect({{}, engine::Director::get().getWinSize()});
    nodehelper::set(pattern_)->anchor({0, 0})->zorder(15)->add(this);
}

void VSHGameplayView::blendToPalette() {
    if (!themeshelper::getCurrentPalette()) return;
    gradient_->stopActionByTag(BLEND_TAG);
    actionhelper::newaction()
        ->gradientto(BLEND_SECONDS, gradient_, nearSkyColor(), farSkyColor())
        ->tag(BLEND_TAG)
        ->run(gradient_);
    pattern_->stopAllActions();
    actionhelper::newaction()->tintto(BLEND_SECONDS, patternColor())->run(pattern_);
}

void VSHGameplayView::rotateGradient(float radians) {
    // Each step turns the starting vector by its share, so no rounding adds up. The start is
    // wherever the gradient points now: a quarter turn cut off halfway by another ends at 45 + 90
    // = 135 degrees.
    const auto turn = [this, from = gradient_->getVector(), radians](float progress) {
        gradient_->setVector(from.rotated(progress * radians));
    };
    gradient_->stopActionByTag(TURN_TAG);
    actionhelper::newaction()->updatefunc(BLEND_SECONDS, turn)->tag(TURN_TAG)->run(gradient_);
}

}  // namespace vashtel
