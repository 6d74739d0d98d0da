/*
 * Gives option screens a blurred picture of the game as backdrop and a common way to leave. The
 * three steps depend on each other: step1 fills picture_, step2 wraps its texture in blurSprite_,
 * and step3 draws that sprite into blurredPicture_ and fades the result in. fadeOutAndCall works
 * on the running scene rather than on the layer, and removes the layer at the end.
 */
#include "quorvel/view/screens/options/QRVGameplayLayer.h"

#include "engine/app/Director.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/view/effects/SpriteBlur.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

namespace quorvel {

using engine::RenderTexture;
using engine::Sprite;
using muvex::actionhelper;

namespace {

constexpr int SCENE_TAG = 22;  // of moves of the whole scene

// Creates the texture on the first call only; later calls draw into the same one, at the window
// size of that first time.
void makeOnce(engine::RefPtr<RenderTexture>& picture) {
    const engine::Size window = engine::Director::get().getWinSize();
    if (!picture) picture = RenderTexture::create(window.width, window.height);
}

// Covers the window with what was drawn, the right way up.
void cover(Sprite* sprite) {
    sprite->setPosition(engine::Vec2(engine::Director::get().getWinSize()) * 0.5f);
    sprite->setFlippedY(true);
}

}  // namespace

// Both are defined here because the header only declares the classes its pointers hold, and
// releasing them needs the full types.
QRVGameplayLayer::QRVGameplayLayer() = default;
QRVGameplayLayer::~QRVGameplayLayer() = default;

void QRVGameplayLayer::fadeOutAndCall(engine::FiniteAction* action) {
    // From here on onBackButton returns false.
    setTouchEnabled(false);
    // The strip is optional. If there is one, the whole layer slides down by its height while the
    // scene's own sequence runs.
    if (const Node* strip = getChildByName("topStrip")) {
        actionhelper::newaction()->moveby(0.5f, engine::Vec2(0, -strip->getContentSize().height))->run(this);
    }
    QRVGameplayScene* scene = running::scene();
    scene->stopActionByTag(SCENE_TAG);
    actionhelper::newaction()
        ->sequence()
        ->custom(action)
        ->moveto(1, {0, 0})
        ->easeelasticout()
        ->func([layer = engine::RefPtr(this)] { layer->removeFromParent(); })
        ->end()
        ->run(scene);
}

void QRVGameplayLayer::blurBackground() {
    step1();
    // The sequence runs on this layer, so the later steps go with it. They come 0.2 and 0.3
    // seconds after step1.
    actionhelper::newaction()
        ->sequence()
        ->delay(0.2f)
        ->func([this] { step2(); })
        ->delay(0.1f)
        ->func([this] { step3(); })
        ->end()
        ->run(this);
}

void QRVGameplayLayer::step1() {
    makeOnce(picture_);
    picture_->beginWithClear(0, 0, 0, 0);
    running::scene()->visit();
    picture_->end();
}

void QRVGameplayLayer::step2() {
    engine::Texture* texture = picture_->getTexture();
    blurSprite_ = engine::autoreleased(new muvex::SpriteBlur);
    blurSprite_->initWithTexture(texture, {{}, texture->getContentSize()});
    blurSprite_->setBlurRadius(15);
    blurSprite_->setBlurSampleNum(4);
    cover(blurSprite_);
}

void QRVGameplayLayer::step3() {
    makeOnce(blurredPicture_);
    blurredPicture_->beginWithClear(0, 0, 0, 0);
    blurSprite_->visit();
    blurredPicture_->end();

    Sprite* backdrop = Sprite::createWithTexture(blurredPicture_->getTexture());
    // Flipped a second time, since drawing into the second texture turned the picture over again.
    cover(backdrop);
    backdrop->setOpacity(0);
    muvex::RenderUtils::setEnableRecursiveOpacityCascading(backdrop, true);
    // The negative order puts it behind the layer's children of order 0 and above.
    addChild(backdrop, -1);
    // 125 of 255 leaves about half the brightness.
    actionhelper::newaction()->spawn()->fadein(1)->tintto(1, {125, 125, 125})->end()->run(backdrop);
}

}  // namespace quorvel
