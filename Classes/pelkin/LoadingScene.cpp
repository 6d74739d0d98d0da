#include "pelkin/LoadingScene.h"

#include "engine/app/Director.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "pelkin/BackgroundEffect.h"
#include "pelkin/SheetLoader.h"

#include <algorithm>

namespace pelkin {

using namespace engine;
using namespace muvex;

namespace {

constexpr int coverZOrder = 1000;
constexpr const char* coverName = "transition";

Rect screenWithMargin() {
    Rect rect = view::getVisibleRect(true);
    recthelper::addPadding(1, rect);
    return rect;
}

// A sheet of one colour over the whole screen that lets no touch through. At first it can't be seen.
class Cover : public GradientLayer {
public:
    static Cover* create(const ColorRgb& color, const Vec2& along, float duration) {
        auto* cover = autoreleased(new Cover);
        cover->initWithColor(ColorRgba(color, 0), ColorRgba(color, 0), along);
        cover->sweepSeconds_ = duration == 0 ? 0.2f : duration / 4;
        const Rect screen = screenWithMargin();
        nodehelper::set(cover)->anchor({0, 0})->pos(screen.origin)->size(screen.size)->swallowalltouches();
        return cover;
    }

    ~Cover() override {
        if (onHide_) onHide_->finish();
    }

    void addToScene(int zOrder) {
        setName(coverName);
        if (Scene* scene = Director::get().getRunningScene()) scene->addChild(this, zOrder);
    }

    // Comes in along its direction, one half after the other, up to this alpha. Then calls back.
    void sweepIn(int alpha, std::function<void()> onCovered) {
        alpha_ = alpha;
        addSweep(actionhelper::newaction()->sequence(), 0, alpha)->func(std::move(onCovered))->end()->run(this);
    }

    // What was done on the cover may have stopped the clock that it ran on.
    void sweepOut() {
        setActionManager(Director::get().getActionManager());
        setScheduler(Director::get().getScheduler());
        addSweep(actionhelper::newaction()->sequence()->delay(0.2f), alpha_, 0)->removeself()->end()->run(this);
    }

    // Cancelling the handle clears the cover away. It is of no use once the cover has gone in another way.
    Cancellable* makeHandle() {
        onHide_ = Cancellable::create([this] { sweepOut(); }, true);
        setUserObject(onHide_);
        return onHide_;
    }

private:
    actionhelper* addSweep(actionhelper* chain, int fromAlpha, int toAlpha) {
        const ColorRgba from(getColor(), fromAlpha), to(getColor(), toAlpha);
        return chain->gradientby(sweepSeconds_, this, from, from, from, to)
            ->easesinein()
            ->gradientby(sweepSeconds_, this, from, to, to, to)
            ->easesineout();
    }

    AtomicRef<Cancellable*> onHide_;
    float sweepSeconds_ = 0;
    int alpha_ = 0;
};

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

    primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare(screenWithMargin())->zorder(-1)->add(this);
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
    cover->addToScene(oldNode ? std::max(oldNode->getLocalZOrder(), coverZOrder) : coverZOrder);
    cover->sweepIn(255, [cover, fn = std::move(fn), old = AtomicRef<Node*>(oldNode)] {
        if (old) old->removeFromParent();
        fn();
        cover->sweepOut();
    });
}

void LoadingScene::fade(std::function<void(Node*, Cancellable*)> build, float duration, const ColorRgba& color,
                        Node* parent, std::function<void(Node*)> onCreated) {
    Cover* cover = Cover::create(color.rgb(), {1, 0}, duration);
    if (onCreated) onCreated(cover);
    if (parent) {
        parent->addChild(cover, 0);
    } else {
        cover->addToScene(coverZOrder);
    }
    cover->sweepIn(color.a, [cover, build = std::move(build)] { build(cover, cover->makeHandle()); });
}

bool LoadingScene::isTransitioning() {
    const Scene* scene = Director::get().getRunningScene();
    return scene && scene->getChildByName(coverName);
}

void LoadingScene::loadSpritesheets(const std::vector<std::string>& names, std::function<void()> onLoaded) {
    loadSheetsWithFigure(names, figureColor(), std::move(onLoaded));
}

void LoadingScene::loadSecondarySpritesheet(std::function<void()> onLoaded) {
    static SheetsOnDemand sheets({"spritesheets/secondary0", "spritesheets/secondary1"});
    sheets.load(figureColor(), std::move(onLoaded));
}

}  // namespace pelkin
