/*
 * Brings the game up step by step. init opens the session, reads the settings that depend on it
 * and builds the opening screen; half a second later loadSpritesheet starts reading the pictures.
 * When they are there, a wipe is started, and under it the frames are registered and start hands
 * over to the caller's function. The layer removes itself last.
 */
#include "quorvel/view/screens/QRVLoadingScene.h"

#include "common/app/GameServices.h"
#include "common/model/Languages.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/analyticshelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/Labels.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/Cover.h"
#include "pelkin/LoadingScene.h"
#include "pelkin/SheetLoader.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/effects/QRVBackgroundEffect.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using engine::autoreleased;
using muvex::colorhelper;
using muvex::persistencehelper;

namespace {

const std::vector<std::string> SHEETS = {"spritesheets/illustrator0", "spritesheets/illustrator1",
                                         "spritesheets/block0", "effects/effects"};

// Progress is there from the first picture to the end of the game.
void openProgress() {
    // There is one session at a time; opening a second would replace an instance that others still
    // use.
    muvex::Assertion::make(!AppSession::instance);
    AppSession::instance = autoreleased(new AppSession);
    AppSession::instance->init();
    common::GameServices::atEnd([] {
        // The session is itself the store, so it is detached before it is cleared. In the reverse
        // order the helper would be left pointing at a cleared session.
        persistencehelper::setstore(nullptr);
        AppSession::clearSession();
    });
}

void readSettings() {
    // The order matters: the keys below are read through the store, so it is set first, and the
    // configuration file is loaded before the first of them is read.
    persistencehelper::setstore(AppSession::instance);
    AppSession::instance->loadConfig("bootstrap_vars.txt");
    if (!persistencehelper::key(AppSession::FlushPersistenceEnabled)->getbool()) {
        persistencehelper::helper()->setFlushEnabled(false);
    }
    muvex::analyticshelper::init();
    muvex::analyticshelper::setDryRun(persistencehelper::key(AppSession::AnalyticsDryRun)->getbool());
    muvex::analyticshelper::setDefaultUserId();
    using common::Languages;
    // The stored code passes through ifOffered, so it is not used unchecked to load the texts.
    const std::string stored = persistencehelper::key(AppSession::Language)->getstring();
    Languages::loadTexts(Languages::codes(), Languages::ifOffered("Language", stored));
    ScreenFlow::updateFont();
}

}  // namespace

QRVLoadingScene* QRVLoadingScene::create(std::function<void()> onLoaded) {
    auto* scene = autoreleased(new QRVLoadingScene);
    // Set before init, because init begins the chain that ends with start calling it.
    scene->onLoaded_ = std::move(onLoaded);
    scene->init();
    return scene;
}

bool QRVLoadingScene::init() {
    Layer::init();
    muvex::Widgets::init();
    openProgress();
    readSettings();

    // Order -1 keeps the filled square beneath the pattern and the loading figure, whichever is
    // added first.
    muvex::primitivehelper::newprimitive()
        ->fillcolor(colorhelper::fromhex(ColorPaletteManager::introBackgroundColor)->get4F())
        ->drawfillsquare(pelkin::Cover::screenWithMargin())
        ->zorder(-1)
        ->add(this);
    auto* effect = autoreleased(new QRVBackgroundEffect);
    effect->init();
    addChild(effect);
    pelkin::addLoadingFigure(this, 1)->setColor(engine::rgb(ColorPaletteManager::backgroundDarkColor));
    // Comes after the children are added, so that the recursion reaches them.
    muvex::RenderUtils::setEnableRecursiveOpacityCascading(this, true);

    // The pause lets the opening screen be drawn before the reading begins.
    muvex::actionhelper::newaction()->sequence()->delay(0.5f)->func([this] { loadSpritesheet(); })->end()->run(this);
    return true;
}

void QRVLoadingScene::loadSpritesheet() {
    using pelkin::SheetLoader;
    // Loading and wipe outlast this call. The reference keeps the layer alive until start has run,
    // which a plain captured this would not do.
    SheetLoader::load(SHEETS, [self = muvex::AtomicRef<QRVLoadingScene*>(this)](SheetLoader* sheets) {
        // The loader is held as well, since its frames are registered only when the wipe calls
        // back. That has to precede start, as the game draws with them.
        const auto handOver = [self, sheets = muvex::AtomicRef<SheetLoader*>(sheets)] {
            sheets->registerFrames();
            self->start();
        };
        ScreenFlow::transitionOutAndCallFunc(nullptr, handOver, 1,
                                             engine::rgb(ColorPaletteManager::introBackgroundColor));
    });
}

void QRVLoadingScene::start() {
    onLoaded_();
    // Removal may drop the last reference held by the scene tree. Keeping the layer for the frame
    // stops it from being deleted inside its own method.
    engine::keepForFrame(this);
    removeFromParent();
}

void QRVLoadingScene::loadSecondarySpritesheet(std::function<void()> onLoaded) {
    pelkin::LoadingScene::loadSecondarySpritesheet(std::move(onLoaded), ColorPaletteManager::introBackgroundColor);
}

}  // namespace quorvel
