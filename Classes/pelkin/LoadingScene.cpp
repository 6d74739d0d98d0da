#include "pelkin/LoadingScene.h"

#include "engine/app/Director.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "pelkin/BackgroundEffect.h"
#include "pelkin/Cover.h"
#include "pelkin/SheetLoader.h"

#include <algorithm>

namespace pelkin {

using namespace engine;
using namespace muvex;

namespace {

ColorRgb figureColor() { return colorhelper::fromhex(0x455967)->get3B(); }

}  // namespace

LoadingScene* LoadingScene::create(std::function<void()> onLoaded, int colorA, int colorB, bool showBackgroundEffect) {
    auto* scene = autoreleased(new LoadingScene);
    scene->onLoaded_ = std::move(onLoaded);
    scene->init(colorA, colorB, showBackgroundEffect);
    return scene;
}

bool LoadingScene::init(int colorA, int colorB, bool showBackgroundEffect) {
    Layer::init();
    audiohelper::preload("audio/tap.mp3");

    primitivehelper::newprimitive()
        ->fillcolor({1, 1, 1, 1})
        ->drawfillsquare(Cover::screenWithMargin())
        ->zorder(-1)
        ->add(this);
    const ColorRgba bottom = colorhelper::fromhex(colorB)->get4B();
    const ColorRgba top = colorhelper::fromhex(colorA)->seta(50)->get4B();
    addChild(GradientLayer::create(bottom, top, Vec2(0, 1)), -1);
    if (showBackgroundEffect) {
        auto* effect = autoreleased(new BackgroundEffect);
        effect->init("intro/bgEffectTile.png");
        addChild(effect);
    }
    addLoadingFigure(this, 1);
    RenderUtils::setEnableRecursiveOpacityCascading(this, true);

    actionhelper::newaction()->sequence()->delay(0.5f)->func([this] { loadSpritesheet(); })->end()->run(this);
    return true;
}

void LoadingScene::loadSpritesheet() {
    SheetLoader::load({"spritesheet/block0"}, [self = AtomicRef<LoadingScene*>(this)](SheetLoader* sheets) {
        const auto handOver = [self, sheets = AtomicRef<SheetLoader*>(sheets)] {
            sheets->registerFrames();
            self->start();
        };
        transitionOutAndCallFunc(nullptr, handOver, 1, ColorRgb::WHITE, {1, 0});
    });
}

void LoadingScene::start() {
    stringhelper::load({"fr", "en"}, "en", "");
    onLoaded_();
    keepForFrame(this);
    removeFromParent();
}

void LoadingScene::transitionOutAndCallFunc(Node* oldNode, std::function<void()> fn, float duration,
                                            const ColorRgb& color, const Vec2& direction) {
    Cover* cover = Cover::create(color, direction, duration);
    cover->addToScene(oldNode ? std::max(oldNode->getLocalZOrder(), Cover::Z_ORDER) : Cover::Z_ORDER);
    cover->sweepIn(255, [cover, fn = std::move(fn), old = AtomicRef<Node*>(oldNode)] {
        if (old) old->removeFromParent();
        fn();
        cover->sweepOut(0.2f);
    });
}

void LoadingScene::fade(std::function<void(Node*, Cancellable*)> build, float duration, const ColorRgba& color,
                        Node* parent, std::function<void(Node*)> onCreated) {
    Cover* cover = Cover::create(color.rgb(), {1, 0}, duration);
    if (onCreated) onCreated(cover);
    if (parent) {
        parent->addChild(cover, 0);
    } else {
        cover->addToScene(Cover::Z_ORDER);
    }
    cover->sweepIn(color.a, [cover, build = std::move(build)] { build(cover, cover->makeHandle()); });
}

bool LoadingScene::isTransitioning() {
    const Scene* scene = Director::get().getRunningScene();
    return scene && scene->getChildByName(Cover::NAME);
}

void LoadingScene::loadSpritesheets(const std::vector<std::string>& names, std::function<void()> onLoaded) {
    loadSheetsWithFigure(names, figureColor(), std::move(onLoaded));
}

void LoadingScene::loadSecondarySpritesheet(std::function<void()> onLoaded) {
    static SheetsOnDemand sheets({"spritesheets/secondary0", "spritesheets/secondary1"});
    sheets.load(figureColor(), std::move(onLoaded));
}

}  // namespace pelkin
