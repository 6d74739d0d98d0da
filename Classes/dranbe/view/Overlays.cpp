#include "dranbe/view/Overlays.h"

#include "common/view/OnStage.h"
#include "common/view/buttons/Allure.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/view/MainLayer.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/ButtonData.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"

#include <memory>
#include <utility>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

Node* addOverlay(int zOrder, const std::string& name) {
    return nodehelper::set(Node::create())
        ->size(Mvc::layer()->getContentSize())
        ->name(name)
        ->zorder(zOrder)
        ->add(Mvc::layer())
        ->get();
}

void fadeAway(Node* node, float seconds) {
    if (!node || !node->isRunning()) return;
    common::stopInput(node);
    nodehelper::set(node)->name("")->cascadeOpacity(true);
    actionhelper::newaction()->sequence()->fadeout(seconds)->removeself()->end()->run(node);
}

void catchSecondTap(Node* leaving) {
    if (!leaving || !leaving->isRunning()) return;
    const Rect place = leaving->getBoundingBox();
    Node* shield = nodehelper::set(Node::create())->size(place.size)->pos(place.origin)->get();
    leaving->getParent()->addChild(shield, leaving->getLocalZOrder());
    // As large as the button was. That of a message is no wider than it looks, and leaves the corners free.
    const ButtonData* button = ButtonData::of(leaving);
    buttonhelper::set(shield)->touchareascale(button ? button->areaScale : Vec2(1, 1.25f))->registertouch();
    actionhelper::newaction()->sequence()->delay(0.25f)->removeself()->end()->run(shield);
}

bool isCovered(const Node* node) {
    return InputDispatcher::get().isCovered(node, node->convertToWorldSpace(Vec2(node->getContentSize()) / 2));
}

void removeWithLevel(std::function<void()> remove) {
    if (model::Level* level = Mvc::model()->getLevel())
        level->addLevelCancallable(Cancellable::create(std::move(remove)));
}

Node* addGradient(Node* parent, const ColorRgba& from, const ColorRgba& bottom, const ColorRgba& top, float seconds) {
    auto* gradient =
        seconds > 0 ? GradientLayer::create(from, from, {0, 1}) : GradientLayer::create(bottom, top, {0, 1});
    nodehelper::set(gradient)->size(Mvc::layer()->getContentSize())->zorder(-2)->add(parent);
    if (seconds > 0) actionhelper::newaction()->gradientto(seconds, gradient, bottom, top)->run(gradient);
    return gradient;
}

void addBandTitle(Node* overlay, const std::string& text) {
    Node* title = labelhelper::newlabel(28, text)->wrapWords(0.85f * nodehelper::vs.width)->add(overlay)->get();
    nodehelper::set(title)->name("title")->color(0xFFFFFF)->anchor({0.5f, 0})->opacity(0)->posrparent({0.5f, 0.15f});
    nodehelper::helper()->addy(muvex::view::getSafeAreaBottomHeight());
    actionhelper::newaction()->sequence()->delay(0.2f)->spawn()->fadein(0.5f)->easesinein();
    actionhelper::helper()->moveby(0.5f, Vec2(0, -15))->easesinein()->end()->end()->run(title);

    common::beat(title, 2.5f);
}

Node* addCross(Node* parent) {
    return spritehelper::newsprite("crossIcon.png")
        ->name("cross")
        ->stw(12)
        ->anchor({1, 1})
        ->add(parent)
        ->posrparent({0.95f, 0.98f})
        ->addy(-muvex::view::getSafeAreaTopHeight())
        ->get();
}

void wipeToLevel(Node* screen, const model::LevelMetaData& meta) {
    const auto load = [meta] { Mvc::model()->loadLevel(meta); };
    pelkin::LoadingScene::transitionOutAndCallFunc(screen, load, 0.6f, ColorRgb::WHITE, {0, 1});
}

}  // namespace dranbe::view
