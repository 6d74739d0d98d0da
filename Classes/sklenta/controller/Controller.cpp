#include "sklenta/controller/Controller.h"

#include "common/view/screens/AnyTouch.h"
#include "engine/app/Director.h"
#include "engine/input/InputListener.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/colorhelper.h"
#include "sklenta/view/Masks.h"
#include "sklenta/view/RoadMarks.h"
#include "sklenta/view/screens/GameOverLayer.h"
#include "sklenta/view/screens/StartMessage.h"

namespace sklenta::controller {

using namespace engine;
using muvex::colorhelper;

namespace {

template <class Thing, class Picture>
Picture* pictureOf(const std::map<const Thing*, RefPtr<Picture>>& pictures, const Thing* thing) {
    const auto found = pictures.find(thing);
    return found == pictures.end() ? nullptr : found->second.get();
}

}  // namespace

void Controller::init(model::Model* model, view::MainLayer* layer) {
    model_ = model;
    layer_ = layer;
    addB2DebugDrawToView();
    model_->createWorld();
    layer_->showMenu();
    layer_->refreshBackground(false);

    // A driver that has never had to brake would wait for ever.
    common::hearTouches(layer_, [model] { model->tapToContinue(); })->setTakesHeldFingers(true);
    muvex::backkey::pauses(layer_, [this] { setGamePaused(true); });

    view::StartMessage::show(layer_->getUiNode());
    // The wipe of the loading screen is still clearing, and must not lie under the road.
    if (Node* wipe = Director::get().getRunningScene()->getChildByName("transition"))
        wipe->setCameraMask(view::INTERFACE);
}

void Controller::addB2DebugDrawToView() {
    Node* shapes = model_->getCollisionWorld()->createDebugDrawNode();
    if (!shapes) return;
    layer_->getRoadNode()->addChild(shapes, 100);
    shapes->setCameraMask(view::FLAT_WORLD);
}

void Controller::setGamePaused(bool paused) {
    constexpr float RESUME_SECONDS = 0.5f;
    model_->setGamePaused(paused);
    if (!paused) return;
    const auto resumeSoon = [this] {
        calls_.schedule(
            nullptr, [this] { setGamePaused(false); }, RESUME_SECONDS);
    };
    layer_->showPause([this] { model_->undoLevel(); }, resumeSoon);
}

Node* Controller::createGameOverLayer() { return view::GameOverLayer::create(); }

void Controller::setCameraCenter(const Vec2& target) {
    cameraCenter_ = cameraCenter_.lerp(target, 0.95f);
    layer_->lookAt(cameraCenter_);
}

void Controller::addCharacterToView(model::Character* car) {
    view::CarSprite* sprite = cars_[car] = layer_->createCharacterSprite();
    const auto follow = [this, car, sprite](float) {
        sprite->sync3d(car->getBody());
        setCharacterTilted(car, car->getTiltDirection(), -15, 0.3f, false);
        if (car == model_->getPlayer()) setCameraCenter(sprite->getPosition());
    };
    follow(0);
    model_->getLoop()->addUpdatable(sprite, follow, [sprite] { return sprite->getParent() != nullptr; });
}

view::CarSprite* Controller::getControllerCharacter(const model::Character* car) const { return pictureOf(cars_, car); }
Node* Controller::getControllerPolygon(const model::Polygon* polygon) const { return pictureOf(polygons_, polygon); }
Node* Controller::getControllerCollectible(const model::Collectible* coin) const { return pictureOf(coins_, coin); }

void Controller::setCharacterTilted(const model::Character* car, int direction, float angle, float seconds,
                                    bool force) {
    getControllerCharacter(car)->setTilted(direction, angle, seconds, force);
}

void Controller::fadeOutCharacter(model::Character* car) { getControllerCharacter(car)->fadeOut(); }

void Controller::removeCharacterFromView(model::Character* car) {
    setBreaking(car, false);
    if (const auto gone = cars_.extract(car)) layer_->removeCharacterSprite(gone.mapped());
}

void Controller::setBreaking(model::Character* car, bool braking) {
    if (const auto earlier = braking_.extract(car)) earlier.mapped()->cancel();
    if (braking) braking_[car] = startStreak(car);
}

muvex::Cancellable* Controller::startStreak(const model::Character* car) {
    const RefPtr<view::CarSprite> sprite = getControllerCharacter(car);
    layer_->startStreak(sprite, colorhelper::from(car->getActiveLevel()->getForegroundColor())->deltargb(-20)->get3B());
    return muvex::Cancellable::create([layer = layer_, sprite] { layer->stopStreak(sprite); });
}

void Controller::addPolygonToView(model::Polygon* polygon) { polygons_[polygon] = nullptr; }

void Controller::setPolygonActive(model::Polygon* polygon, bool active) {
    const auto found = polygons_.find(polygon);
    if (found == polygons_.end()) return;  // a wall
    auto& node = found->second;
    if (!node && active)
        node = layer_->createPolygonNode(polygon->getPoints(), polygon->isExcrusion(),
                                         colorhelper::from(polygon->level->getForegroundColor())->get3B());
    if (node) node->setVisible(active);
}

void Controller::removePolygonFromView(model::Polygon* polygon) {
    const auto gone = polygons_.extract(polygon);
    if (gone && gone.mapped()) layer_->removePolygonNode(gone.mapped());
}

void Controller::addCollectibleToView(model::Collectible* coin) { coins_[coin] = nullptr; }

void Controller::setCollectibleActive(model::Collectible* coin, bool active) {
    const auto found = coins_.find(coin);
    if (found == coins_.end()) return;
    auto& node = found->second;
    if (!node && active) {
        node = layer_->createCollectibleNode();
        model::SCALE.sync(coin->getBody(), node);
    }
    if (node) node->setVisible(active);
}

void Controller::removeCollectibleFromView(model::Collectible* coin) {
    const auto gone = coins_.extract(coin);
    if (gone && gone.mapped()) layer_->removeCollectibleNode(gone.mapped());
}

void Controller::addPathText(model::Level* level, const std::string& text) {
    view::paintText(layer_->getRoadNode(), level, text, false);
}

void Controller::addBouncePathText(model::Level* level, const std::string& text) {
    view::paintText(layer_->getRoadNode(), level, text, true);
}

void Controller::addFinishLine(model::Level* level) { view::paintFinishLine(layer_->getRoadNode(), level); }

}  // namespace sklenta::controller
