/*
 * Scrolls two copies of a picture and the sky objects to the left by the camera's horizontal
 * movement, driven by the game loop. moveBy() shifts both and slants the snow from the same pace,
 * and passes over whatever is absent.
 */
#include "dreskel/view/BackgroundLayer.h"

#include "dreskel/DRKGameplaySession.h"
#include "dreskel/model/camera/DRKGameplayCamera.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/render/view.h"

namespace dreskel {

using namespace muvex;

BackgroundLayer* BackgroundLayer::create() {
    auto* layer = new BackgroundLayer;
    return engine::created(layer, layer->init());
}

bool BackgroundLayer::init() {
    DRKGameplaySession::getInstance()->getLoop()->addUpdatable(
        this, [this](float) { moveBy(DRKGameplaySession::getInstance()->getCamera()->getPositionDelta()); });
    return ViewLayer::init();
}

void BackgroundLayer::setBgTexture(const std::string& path) {
    for (engine::Sprite*& picture : backgrounds_) {
        if (picture) {
            // The old picture is lifted over the new one and fades to uncover it, then removes
            // itself; its slot is free at once.
            picture->setLocalZOrder(1);
            actionhelper::newaction()->sequence()->fadeout(0.5f)->removeself()->end()->run(picture);
        }
        picture = spritehelper::newsprite(path)->anchor({0, 0})->add(this)->getsprite();
    }
    // Puts the second copy beside the first, as both were added at the same place.
    moveBy({});
}

void BackgroundLayer::moveBy(const engine::Vec2& cameraDelta) {
    const float pace = std::abs(cameraDelta.x);
    // -90 is straight down; at a pace of 5 the angle is -110, slanting left.
    if (snow_) snow_->getEmitter()->settings().angle.middle = -90 - 4 * pace;

    if (const auto [first, second] = backgrounds_; first) {
        const float width = first->getContentSize().width;
        // With a width of 1000, -1000.5 becomes -0.5, which shows the same view, and the second
        // copy follows at 999.5.
        first->setPositionX(std::fmod(first->getPositionX() - 0.125f * pace, width));
        second->setPositionX(first->getPositionX() + width);
    }

    for (const auto& [object, factor] : skyObjects_) {
        const float x = object->getPositionX() - factor * pace;
        // Past -100 an object comes back at 580, and past 600 at -80; both lie inside the limits,
        // so it doesn't jump again at once.
        object->setPositionX(x < -100 ? 580 : x > 600 ? -80 : x);
    }
}

std::vector<ScreenObject*> BackgroundLayer::getSkyScreenObjects() const {
    std::vector<ScreenObject*> objects;
    for (const auto& entry : skyObjects_) objects.push_back(entry.object);
    return objects;
}

void BackgroundLayer::addSnow() {
    if (snow_) snow_->removeFromParent();
    snow_ = Particle::create("Particles/snow.plist", 0);
    snow_->setPosition(view::getPositionRelativeVisible({0.5f, 1}) + engine::Vec2(30, 0));
    addChild(snow_, 2, "snow");
}

void BackgroundLayer::removeSnow() {
    // snow_ stays set, so a later addSnow() can take away what is left.
    if (snow_) snow_->end();
}

}  // namespace dreskel
