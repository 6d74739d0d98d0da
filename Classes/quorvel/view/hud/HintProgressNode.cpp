/*
 * Draws a disc that fills while the player waits for a hint and can end in a burst. The hint stock
 * reports a count and the seconds left, and init()'s listener turns both into one number for
 * setHintAvailableIn(), where 0 means that a hint is there. Each report replaces the running fill,
 * and burst() follows only a fill that reaches its end.
 */
#include "quorvel/view/hud/HintProgressNode.h"

#include "common/view/effects/EffectManager.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/flow/HintStock.h"

namespace quorvel {

using muvex::colorhelper;
using muvex::nodehelper;

namespace {

constexpr int FILL_ACTION = 100;
constexpr engine::ColorRgb FILL_COLOR{106, 165, 89};

engine::Sprite* newDisc(const engine::ColorRgb& color) {
    return muvex::spritehelper::newsprite("verySmallCircle.png")->color(color)->getsprite();
}

using running::model;

}  // namespace

bool HintProgressNode::init() {
    Node::init();
    engine::Sprite* filled = newDisc(FILL_COLOR);
    // The node takes the size of the disc, which the centring below relies on.
    nodehelper::set(this)->anchor({0.5f, 0.5f})->size(filled->getContentSize());
    addChild(newDisc(colorhelper::fromhex(ColorPaletteManager::backgroundButtonColor)->deltargb(-30)->get3B()));
    fill_ = engine::ProgressTimer::create(filled);
    addChild(fill_);
    for (const auto& disc : getChildren()) nodehelper::set(disc)->center(this);

    const auto show = [this](int count, float seconds) { setHintAvailableIn(count < 1 ? seconds : 0); };
    // Being told at once gives the disc its first state without waiting for a change.
    flow::hints()->registerAvailabilityListener(this, show, true);
    return true;
}

// At 0 the disc fills in a quarter of a second, and at 90 it takes 90 seconds, both from empty. At
// 0.5 it is just emptied, without a burst.
void HintProgressNode::setHintAvailableIn(float seconds) {
    // Stopping by tag also drops the old fill's last step, so a replaced fill can't burst.
    fill_->stopActionByTag(FILL_ACTION);
    const bool filling = seconds == 0 || seconds > 1;
    if (filling) fill_->setPercentage(0);
    muvex::actionhelper::newaction()
        ->sequence()
        ->progressto(seconds == 0 ? 0.25f
                     : filling    ? seconds
                                  : 0,
                     filling ? 100 : 0)
        ->easesineout()
        ->func([this, filling] {
            // The flag is read when the fill ends, so it may still be set while the disc is
            // filling.
            if (filling && burstWhenReady_) burst();
        })
        ->end()
        ->tag(FILL_ACTION)
        ->run(fill_);
}

void HintProgressNode::burst() {
    auto* effect = model()->getEffectManager()->createEffect(common::EffectManager::Name::CircleBurst2, true);
    if (!effect) return;
    auto* scene = running::scene();
    // The effect is added to the scene, not to this node, so the middle of the disc goes through
    // world coordinates into the scene's.
    const engine::Vec2 middle = convertToWorldSpace(engine::Vec2(getContentSize()) * 0.5f);
    nodehelper::set(effect->getNode())
        ->color(colorhelper::from(FILL_COLOR)->deltargb(30))
        ->pos(scene->convertToNodeSpace(middle))
        ->zorder(100)
        ->add(scene);
}

}  // namespace quorvel
