/*
 * Builds the world layer, an overlay for the glare, and a background of sky and town that depends
 * on the level type. setLevelType has to come before resetRandomBg, which does nothing without a
 * sky. Choosing a sky picture by day also sets the theme.
 */
#include "wires/view/KVTGameplayView.h"

#include "engine/base/Random.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/render/view.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/view/Cloud.h"

namespace wires {

bool KVTGameplayView::init() {
    View::init();
    worldLayer_ = static_cast<muvex::WorldViewLayer*>(createLayer(muvex::viewlayer::WORLD));
    muvex::ViewLayer* overlay = createLayer(muvex::viewlayer::PLAIN);
    glare_ = muvex::spritehelper::newsprite("bg/glare.png")->anchor({0, 1})->visible(false)->add(overlay)->get();
    return true;
}

void KVTGameplayView::setLevelType(LevelType type) {
    // The new type is stored at once because getRandomBg reads it below. None is the initial
    // value, so asking for None first builds nothing.
    if (std::exchange(levelType_, type) == type) return;
    const bool first = !background_;
    if (background_) {
        background_->removeAllLayers();
        background_->removeFromParent();
    }
    background_ = muvex::MultiParallaxViewLayer::create();
    registerLayer(muvex::viewlayer::CENTRED, background_);
    addChild(background_, -1);

    sky_ = background_->addLayer(getRandomBg().c_str(), 0.2f, 0, 0.15f);
    sky_->setBlendFunc(engine::Blend::Opaque);
    sky_->setLocalZOrder(SKY_Z_ORDER);
    // The first sky alone has clouds.
    for (int i = 0; first && i < 8; ++i) Cloud::addTo(sky_);

    // Owls get the sky without a town.
    if (type == LevelType::NightOwls) return;
    const bool city = type == LevelType::RainyCity;
    engine::Node* town =
        background_->addLayer(city ? "bg/bgCity.png" : "bg/skyscrapers.png", 0.1f, city ? -0.5f : -1, 0);
    town->setLocalZOrder(SKY_Z_ORDER + 1);
}

std::string KVTGameplayView::getRandomBg() {
    if (levelType_ == LevelType::NightOwls && !running::settings().sky.night.empty())
        return running::settings().sky.night;
    const int number = engine::uniformInt(1, 4);
    // Skies 1 and 4 give theme 1, skies 2 and 3 theme 0.
    theme_ = number == 1 || number == 4;
    return "bg/sky" + std::to_string(number) + ".png";
}

void KVTGameplayView::resetRandomBg() {
    if (!sky_) return;
    const std::string picture = getRandomBg();
    muvex::ContentLoader::reinit(sky_, picture);
    sky_->setBlendFunc(engine::Blend::Opaque);
    // Three draws in ten pass, and only under theme 0; with skies 1 to 4 equally likely, that is
    // 15 in 100.
    glare_->setVisible(theme_ == 0 && engine::uniformInt(0, 9) <= 2 && picture != running::settings().sky.night);
    // The camera pushes the glare upwards as the player falls, so each new sky puts it back in the
    // top left corner.
    glare_->setPosition(muvex::view::getPositionRelativeVisible({0, 1}));
}

}  // namespace wires
