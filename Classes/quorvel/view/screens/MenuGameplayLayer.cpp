/*
 * Builds the menu once in init, then leaves its moving part to createCharacter and
 * releaseCharacter, which the owner calls as the menu comes and goes. Both turn the pattern on or
 * off through backgroundSwitch_, which calls showBackground. createCharacter leaves the circle at
 * scale 0, and the new shape calls back once it has assembled, so that growCircle can size the
 * circle to fit. The play button ends the menu: during the wipe the layer removes itself and runs
 * the function that init was given.
 */
#include "quorvel/view/screens/MenuGameplayLayer.h"

#include "common/view/OnStage.h"
#include "common/view/effects/EffectManager.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/effects/QRVBackgroundEffect.h"
#include "quorvel/view/flow/ScreenFlow.h"
#include "quorvel/view/menu/Character.h"

namespace quorvel {

using engine::Node;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr float FADE_SECONDS = 0.25f;
constexpr int CIRCLE_COLOR = 0x59717F;
constexpr int OVER_FLYING_BLOCKS = 1;

}  // namespace

MenuGameplayLayer::MenuGameplayLayer() = default;
MenuGameplayLayer::~MenuGameplayLayer() = default;

bool MenuGameplayLayer::init(const std::function<void()>& onPlay) {
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->posr({0, 0});

    background_ = engine::autoreleased(new QRVBackgroundEffect);
    background_->init();
    // Hidden at first; it appears when createCharacter turns the switch on.
    nodehelper::set(background_)->add(this)->visible(false);
    // It keeps its node alive: never this layer, which keeps the switch.
    backgroundSwitch_ = muvex::TimedSwitch<bool>::create(
        background_, [this](bool shown) { showBackground(shown); }, FADE_SECONDS, false);

    auto* title = spritehelper::newsprite("vindleTitleColorful.png")->opacity(0)->add(this)->get();
    nodehelper::set(title)->stw(0.8f * nodehelper::vs.width)->posrparent({0.5f, 0.75f})->addy(10);
    // helper() goes on with the node last given to set(), here the title, and lifts it above
    // children left at order 0, such as the circle.
    nodehelper::helper()->zorder(OVER_FLYING_BLOCKS);
    actionhelper::newaction()->fadein(0.5f)->run(title);
    addPlayButton(onPlay);
    return true;
}

void MenuGameplayLayer::addPlayButton(const std::function<void()>& onPlay) {
    const auto play = [this, onPlay] {
        // The layer may be gone after removeFromParent. onPlay is a copy held by the closure, not
        // a field of the layer, so it can still be called.
        const auto begin = [this, onPlay] {
            removeFromParent();
            onPlay();
        };
        // begin uses this layer but runs later, during the wipe, so it is tied to the layer still
        // being on stage.
        ScreenFlow::transitionOutAndCallFunc(nullptr, common::whileOnStage(this, begin), 0);
    };
    const engine::ColorRgb color = engine::rgb(ColorPaletteManager::backgroundOkButtonColor);
    Node* button = TextButton{{125, 30}, color, muvex::stringhelper::get("menu", "play"), play}.addTo(this, {});
    nodehelper::set(button)
        ->posrparent({0.5f, 0.2f})
        ->name("playButton")
        ->cascadeOpacity(true)
        ->zorder(OVER_FLYING_BLOCKS);
}

void MenuGameplayLayer::showBackground(bool shown) {
    if (!shown) {
        // Hiding waits for the end of the sequence; done at once, it would cut off the fade.
        actionhelper::newaction()->sequence()->fadeout(FADE_SECONDS)->hide()->end()->run(background_);
        return;
    }
    // Opacity goes to 0 before the node becomes visible, or the pattern would flash up at full
    // strength before fading in.
    nodehelper::set(background_)->cascadeOpacity(true)->opacity(0)->visible(true);
    actionhelper::newaction()->fadein(FADE_SECONDS)->run(background_);
}

// --- The character ---

void MenuGameplayLayer::createCharacter() {
    backgroundSwitch_->set(true);
    // The circle is made on the first visit and found by name on later ones, so the layer never
    // holds two.
    Node* circle = getChildByName("circle");
    if (!circle) {
        circle = spritehelper::newsprite("circle.png")->name("circle")->color(CIRCLE_COLOR)->opacity(0.25f)->get();
        nodehelper::set(circle)->add(this)->center(this);
    }
    // Growth left over from an earlier visit would go on changing the scale, so it is stopped
    // before the reset to 0.
    circle->stopAllActions();
    circle->setScale(0);

    const BlockColor color = Block::GenerateRandomColor();
    auto* effects = running::model()->getEffectManager();
    const auto kind = static_cast<common::EffectManager::Name>(engine::uniformInt(0, 10));
    // createEffect may return null; the character then comes without an effect. Both use the same
    // random colour.
    if (auto* effect = effects->createEffect(kind, true)) {
        nodehelper::set(effect->getNode())->color(Block::getColorRGB(color))->opacity(0.75f);
        nodehelper::helper()->stw(200)->add(this)->center(this);
    }
    const auto onAssembled = [this](const menu::Character* character) { growCircle(character); };
    characters_.pushBack(menu::Character::create(this, {menu::Character::createRandomShape(), color, 25, onAssembled}));
}

void MenuGameplayLayer::growCircle(const menu::Character* character) {
    const engine::Size shape = character->getSize();
    Node* circle = getChildByName("circle");
    // The diameter follows the longer side: a shape of 80 by 40 gives 2.025 * 80 = 162, a radius
    // just over that side.
    const float width = 2.025f * std::max(shape.width, shape.height);
    actionhelper::newaction()->scaleto(0.5f, nodehelper::getscaleforwidth(circle, width))->easebackout()->run(circle);
}

void MenuGameplayLayer::releaseCharacter() {
    backgroundSwitch_->set(false);
    // The exchange empties characters_ first and holds the old ones until the loop ends. Each
    // stays alive through its call to leave, and a second release finds nothing to do.
    for (const auto& character : std::exchange(characters_, {})) character->leave(FADE_SECONDS);
}

}  // namespace quorvel
