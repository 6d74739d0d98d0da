/*
 * Builds the display over the game world from a layout file, and shows banners, flashes and praise
 * on request. init() makes the flash and hud_ first, because the layout's images are hung into
 * hud_. Praise is looked up in the world by its name when it has to end early. The energy bar is
 * optional: without it the scene logs an error and ignores the level.
 */
#include "lumotrine/view/KVTGameplayScene.h"

#include "common/view/screens/Backdrops.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/GameplayView.h"
#include "muvex/view/ViewLayer.h"
#include "wires/view/screens/Overlay.h"

namespace lumotrine {

using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr const char* LAYOUT = "definitions/ui";

std::string drawPraise(int points) {
    using Words = std::vector<std::string>;
    // Whatever is neither 1 nor 3, 2 included, draws from the last list.
    const Words words = points == 1   ? Words{"Good", "Nice"}
                        : points == 3 ? Words{"Great", "Amazing", "Fantastic"}
                                      : Words{"Lit", "Burning"};
    return engine::pickOne(words);
}

}  // namespace

bool KVTGameplayScene::init() {
    muvex::GameplayScene::init();
    engine::Node* overlay = muvex::GameplaySession::getInstance()->getView()->getLayer(muvex::viewlayer::PLAIN);
    flash_ = nodehelper::set(wires::addDim(overlay, 0))->name("flash")->color(0xFFFFFF)->visible(false)->get();
    hud_ = nodehelper::set(engine::Node::create())->pos(nodehelper::vo)->add(overlay)->get();
    layOutHud();
    registerBanners();

    common::addUnsafeBand(this);
    return true;
}

void KVTGameplayScene::layOutHud() {
    const common::LevelFile* layout = common::LevelFile::create(LAYOUT);
    const common::LevelFile::Image* bar = nullptr;
    for (common::LevelFile::Image* drawn : layout->images) {
        if (drawn->placeholder) continue;
        if (drawn->name == "energyBar") {
            // Only remembered here, as it becomes an EnergyBar rather than a plain image. With
            // several of that name the last one counts.
            bar = drawn;
        } else if (drawn->name == "finger") {
            finger_.init(hud_, drawn);
        } else {
            addImage(*drawn);
        }
    }
    // Looked up only after the loop, which is what adds it to hud_.
    if (engine::Node* pause = hud_->getChildByName("pauseButton")) {
        muvex::buttonhelper::set(pause)->callback([this] { onPauseButton(); })->setsimplepopout();
    }
    if (bar) {
        energyBar_ = EnergyBar::create(*bar);
        hud_->addChild(energyBar_);
    } else {
        const std::string file = std::string(LAYOUT).append("/level.txt");
        engine::logErrorOnce(file, "%s has no image energyBar", file.c_str());
    }
}

Image* KVTGameplayScene::addImage(const common::LevelFile::Image& drawn) {
    Image* image = Image::create(drawn);
    hud_->addChild(image);
    return image;
}

void KVTGameplayScene::registerBanners() {
    using common::modal::NotificationManager;
    static constexpr engine::ColorRgb BLUE{0x21, 0x86, 0xC8};
    NotificationManager& banners = getBanners().getManager();
    banners.registerNotification("level", nullptr, [](wires::Banners::Request* request, Node* node) {
        NotificationManager::createButton(request, node, "bubbleIcon.png", BLUE, request->getMessage());
    });
    banners.registerNotification("skin", nullptr, [this](wires::Banners::Request* request, Node* node) {
        // Read when the callback runs, not when it is registered, so showSkinBanner() stores the
        // picture before it calls show().
        const std::string icon = newSkinPicture_.empty() ? "bubbleIcon.png" : newSkinPicture_;
        NotificationManager::createButton(request, node, icon, BLUE, request->getMessage(), 0.85f);
    });
}

void KVTGameplayScene::showSkinBanner(const std::string& picture) {
    newSkinPicture_ = picture;
    getBanners().show("skin", 3, "New Skin!");
}

void KVTGameplayScene::setGameplayUiVisible(bool visible) {
    GameplayScene::setGameplayUiVisible(visible);
    // The flash isn't a child of hud_, so this leaves it alone.
    hud_->setVisible(visible);
}

void KVTGameplayScene::setEnergyLevel(float level) {
    if (energyBar_) energyBar_->setLevel(level);
}

void KVTGameplayScene::flash() {
    // A flash still running is stopped first, or its fade and the new one would work on the same
    // opacity. The sequence ends hidden, as init() left it.
    nodehelper::set(flash_)->stopallactions()->opacity(0);
    actionhelper::newaction()->sequence()->show()->fadeto(0.1f, 100)->fadeout(0.5f)->hide()->end()->run(flash_);
}

void KVTGameplayScene::endPraise() {
    nodehelper::set(flash_)->stopallactions()->visible(false);
    const engine::Node* world = muvex::GameplaySession::getInstance()->getView()->getWorldLayer()->getScContainerNode();
    // Each removal has to take the node out of the world, or the loop would find it again. The
    // cast relies on the name: addAffirmationLabel() gives it to a ScreenObject, and no other type
    // of node there may bear it.
    while (engine::Node* praise = world->getChildByName("praise")) {
        static_cast<muvex::ScreenObject*>(praise)->removeFromView();
    }
}

void KVTGameplayScene::addAffirmationLabel(int points, const engine::Vec2& position) {
    auto* holder = muvex::ScreenObject::create();
    nodehelper::set(holder)->name("praise")->pos(position)->zorder(302)->cascadeOpacity(false)->view();
    engine::Label* words =
        muvex::labelhelper::newlabel(13, drawPraise(points) + "!\n+" + std::to_string(points))->get();
    words->enableOutline({59, 27, 69, 255}, 1);  // white alone is lost against the sun
    nodehelper::set(words)->name("label")->add(holder);
    // Rising takes 0.4 seconds, waiting 0.75 and fading 0.1, so the praise removes itself after
    // 1.25 seconds unless endPraise() comes first.
    actionhelper* rise = actionhelper::newaction()->sequence()->moveby(0.4f, engine::Vec2(0, 50))->easebackout();
    rise->delay(0.75f)->fadeout(0.1f)->removefromview()->end()->run(holder);
}

}  // namespace lumotrine
