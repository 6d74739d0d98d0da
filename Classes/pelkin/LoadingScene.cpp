/*
 * Shows a backdrop with a moving figure, loads the sprite sheets and wipes over to the game; its
 * static functions use the same covers to change screens and show panels. The loading path is
 * init, then loadSpritesheet after a short delay, then start under the white cover. A wipe covers,
 * makes the change out of sight and clears by itself, while a cover from fade stays until its
 * handle is cancelled.
 */
#include "pelkin/LoadingScene.h"

#include "common/view/OnStage.h"
#include "engine/app/Director.h"
#include "engine/scene/Camera.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "pelkin/Cover.h"
#include "pelkin/SheetLoader.h"

#include <algorithm>

namespace pelkin {

using namespace engine;
using namespace muvex;

namespace {

SheetsOnDemand& secondarySheets() {
    // Made on first use and then kept, so that loading and forgetting work on the same state and
    // the same waiting callers.
    static SheetsOnDemand sheets({"spritesheets/secondary0", "spritesheets/secondary1"});
    return sheets;
}

// What the interface's camera sees lies on top of everything else.
void drawWithInterface(Cover* cover) {
    for (const Camera* camera : Camera::camerasOf(Director::get().getRunningScene())) {
        // If no camera fits, the cover keeps the mask it had.
        if (camera->getCameraFlag() == Camera::USER3 && !camera->getTarget()) cover->setCameraMask(Camera::USER3);
    }
}

// Over the old screen, which goes once it can't be seen.
Cover* startWipe(const Node* old, std::function<void()> onCovered, float duration, const ColorRgb& color,
                 const Vec2& direction) {
    Cover* cover = Cover::create(color, direction, duration);
    // The cover must not lie lower than the old screen: a screen at 1500 gets its cover at 1500,
    // one at 0 gets it at 1000.
    cover->addToScene(old ? std::max(old->getLocalZOrder(), Cover::Z_ORDER) : Cover::Z_ORDER);
    drawWithInterface(cover);
    cover->sweepIn(255, [cover, onCovered = std::move(onCovered)] {
        onCovered();
        drawWithInterface(cover);  // which may just have come
        cover->sweepOut(0.2f);
    });
    return cover;
}

// leave marks its cover with the screen as user object, and this looks for that mark. Other covers
// bear the same name but not the mark, so they don't keep a screen from leaving.
bool isLeaving(const Node* screen) {
    const Scene* scene = Director::get().getRunningScene();
    return scene && std::ranges::any_of(scene->getChildren(), [screen](const Node* child) {
               return child->getName() == Cover::NAME && child->getUserObject() == screen;
           });
}

}  // namespace

LoadingScene* LoadingScene::create(std::function<void()> onLoaded, const Settings& settings) {
    auto* scene = autoreleased(new LoadingScene);
    scene->onLoaded_ = std::move(onLoaded);
    scene->init(settings);
    return scene;
}

LoadingScene* LoadingScene::create(std::function<void()> onLoaded, int colorA, int colorB, bool showBackgroundEffect) {
    return create(std::move(onLoaded),
                  {.colorA = colorA, .colorB = colorB, .showBackgroundEffect = showBackgroundEffect});
}

bool LoadingScene::init(const Settings& settings) {
    Layer::init();
    settings_ = settings;
    audiohelper::preload("audio/tap.mp3");

    primitivehelper::newprimitive()
        ->fillcolor({1, 1, 1, 1})
        ->drawfillsquare(Cover::screenWithMargin())
        ->zorder(-1)
        ->add(this);
    const ColorRgba bottom = colorhelper::fromhex(settings.colorB)->get4B();
    // At an alpha of 50 the upper colour counts for about a fifth (50 / 255), and the white sheet
    // shows through.
    const ColorRgba top = colorhelper::fromhex(settings.colorA)->seta(settings.opaque ? 255 : 50)->get4B();
    addChild(GradientLayer::create(bottom, top, Vec2(0, 1)), -1);
    if (settings.showBackgroundEffect) {
        auto* effect = autoreleased(new BackgroundEffect(settings.tiles));
        effect->init("intro/bgEffectTile.png");
        addChild(effect);
    }
    addLoadingFigure(this, 1);
    RenderUtils::setEnableRecursiveOpacityCascading(this, true);

    actionhelper::newaction()->sequence()->delay(0.5f)->func([this] { loadSpritesheet(); })->end()->run(this);
    return true;
}

void LoadingScene::loadSpritesheet() {
    // The reference keeps this layer alive for start, even if it leaves the stage while the sheets
    // load.
    SheetLoader::load(settings_.sheets, [self = AtomicRef<LoadingScene*>(this)](SheetLoader* sheets) {
        // The loader is held as well, because its frames are registered only when the cover hides
        // the screen, after this callback has returned.
        const auto handOver = [self, sheets = AtomicRef<SheetLoader*>(sheets)] {
            sheets->registerFrames();
            self->start();
        };
        // There is no old node to hand in, as start removes this layer itself. A duration of 1
        // makes steps of 0.25 s, so the screen is covered after half a second.
        transitionOutAndCallFunc(nullptr, handOver, 1, ColorRgb::WHITE, {1, 0});
    });
}

// Texts are read before onLoaded_, so that the first screen can already use them. This layer goes
// only after that screen has been built.
void LoadingScene::start() {
    if (!settings_.languages.empty()) stringhelper::load(settings_.languages, "en", "");
    onLoaded_();
    keepForFrame(this);
    removeFromParent();
}

void LoadingScene::transitionOutAndCallFunc(Node* oldNode, std::function<void()> fn, float duration,
                                            const ColorRgb& color, const Vec2& direction) {
    // The old node is held until the change, so it still exists then even if something else has
    // removed it during the sweep.
    const auto change = [fn = std::move(fn), old = AtomicRef<Node*>(oldNode)] {
        if (old) old->removeFromParent();
        if (fn) fn();
    };
    startWipe(oldNode, change, duration, color, direction);
}

void LoadingScene::leave(Node* screen, std::function<void()> then, float duration, const ColorRgb& color,
                         const Vec2& direction) {
    // A screen that isn't running, or already has a cover of its own, is left as it is, and `then`
    // is dropped.
    if (!screen->isRunning() || isLeaving(screen)) return;
    common::stopInput(screen);
    const auto change = [screen, then = std::move(then)] {
        screen->removeFromParent();
        if (then) then();
    };
    // A plain pointer to the screen will do in the change, since whileOnStage drops the call once
    // the screen has gone. The mark set here is what isLeaving finds when leave is called again.
    startWipe(screen, common::whileOnStage(screen, change), duration, color, direction)->setUserObject(screen);
}

// onCreated gets the cover before it has a parent. The handle is made only when the sweep has
// ended, so nothing can cancel the cover on its way in. The alpha of the colour is where the sweep
// stops, so what lies behind may stay visible.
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

// Covers get the name in addToScene. One that fade puts on a given parent has none and doesn't
// count.
bool LoadingScene::isTransitioning() {
    const Scene* scene = Director::get().getRunningScene();
    return scene && scene->getChildByName(Cover::NAME);
}

void LoadingScene::loadSpritesheets(const std::vector<std::string>& names, std::function<void()> onLoaded) {
    loadSheetsWithFigure(names, rgb(FIGURE_COLOR), std::move(onLoaded));
}

// The colour matters only for the call that starts the load; later ones wait for that load or are
// answered at once.
void LoadingScene::loadSecondarySpritesheet(std::function<void()> onLoaded, int figureColor) {
    secondarySheets().load(rgb(figureColor), std::move(onLoaded));
}

void LoadingScene::forgetSecondarySpritesheet() { secondarySheets().forget(); }

}  // namespace pelkin
