/*
 * Sets up the nodes of a game with a world: a centre node in the layer holds the background and
 * the world node, while the interface's node hangs in the running scene next to the cameras. A
 * scene must therefore be running before the layer is initialised. Moving the world node leaves
 * the background where it is, as the two are siblings.
 */
#include "common/view/WorldLayer.h"

#include "engine/app/Director.h"
#include "engine/scene/Camera.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

namespace {

engine::Camera* addCamera(unsigned short flag) {
    auto* camera = engine::Camera::create();
    camera->setCameraFlag(flag);
    engine::Director::get().getRunningScene()->addChild(camera);
    return camera;
}

}  // namespace

bool WorldLayer::initWithLift(float lift) {
    using muvex::nodehelper;
    Layer::init();
    create2dWorldCamera();
    createUICamera();

    const engine::Rect screen = muvex::view::getVisibleRect(true);
    const engine::Vec2 middle = engine::Vec2(screen.size) / 2;
    setContentSize(screen.size);
    setPosition(screen.origin);

    centreNode_ = nodehelper::set(Node::create())->pos(middle + engine::Vec2(0, lift))->add(this)->get();
    worldNode_ = nodehelper::set(Node::create())->add(centreNode_)->get();
    worldNode_->setCameraMask(get2dWorldCameraMask());
    // With a lift of 100 on a screen of 400 by 800, the centre is at (200, 500) and this node at
    // (0, 100) in the layer. The square starts 100 lower and is 1000 high, so it reaches from 0 to
    // 1000 and covers the screen.
    background_ = muvex::primitivehelper::newprimitive()
                      ->fillcolor({1, 1, 1, 1})
                      ->drawfillsquare({0, -lift, screen.size.width, screen.size.height + 2 * lift})
                      ->pos(-middle)
                      ->zorder(-1)
                      ->add(centreNode_)
                      ->get();

    uiNode_ = nodehelper::set(Node::create())->size(nodehelper::vs)->pos(nodehelper::vo)->get();
    uiNode_->setCameraMask(getUiCameraMask());
    engine::Director::get().getRunningScene()->addChild(uiNode_);
    return true;
}

void WorldLayer::refreshBackground(bool animated) {
    const engine::ColorRgb color = engine::rgb(BACKGROUND_COLOR);
    if (!animated) return background_->setColor(color);
    muvex::actionhelper::newaction()->tintto(0.5f, color)->easesinein()->run(background_);
}

engine::Camera* WorldLayer::create2dWorldCamera() { return addCamera(engine::Camera::USER1); }
engine::Camera* WorldLayer::create3dWorldCamera() { return addCamera(get3dWorldCameraMask()); }
engine::Camera* WorldLayer::createUICamera() { return addCamera(getUiCameraMask()); }

}  // namespace common
