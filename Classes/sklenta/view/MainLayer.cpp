/*
 * Builds the nodes and cameras of the race and makes or removes what is seen in it. Polygons,
 * coins, bursts and scores go into the flat world, cars into the solid one, and the hint into the
 * interface's node, which belongs to the scene and not to this layer. lookAt moves both worlds by
 * the same amount, which keeps a car above its shadow. The rest relies on init, which in turn
 * needs a running scene.
 */
#include "sklenta/view/MainLayer.h"

#include "common/view/screens/Backdrops.h"
#include "engine/actions/EaseAction.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/actions/StepActions.h"
#include "engine/app/Director.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/FilledPolygon.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using common::WorldLayer;
using muvex::colorhelper;
using muvex::nodehelper;

bool MainLayer::init() {
    constexpr Vec3 CAMERA_TILT(30, 0, 0);
    constexpr float CLOUD_DELAY = 0.025f;
    Layer::init();
    Node* scene = Director::get().getRunningScene();
    const Rect screen = Director::get().getView()->getVisibleRect();
    setContentSize(screen.size);
    setPosition(screen.origin);

    background_ = common::addBackdrop(scene, {255, 255, 255, 255}, -1);
    for (RefPtr<Node>* world : {&flatWorld_, &solidWorld_}) {
        // Each world hangs below a node in the middle of the screen, so that its own position can
        // be the plain negative of the point looked at.
        Node* middle = nodehelper::set(Node::create())->pos(Vec2(screen.size) / 2)->add(this)->get();
        *world = nodehelper::set(Node::create())->add(middle)->get();
    }
    solidWorld_->getParent()->setLocalZOrder(-1);  // a coin that fades lies over the cars
    ui_ = nodehelper::set(Node::create())->size(scene->getContentSize())->zorder(1)->add(scene)->get();
    ui_->setCameraMask(INTERFACE);

    // Both cameras get the same tilt, or the cars would not stand where the road shows them.
    WorldLayer::create2dWorldCamera()->setRotation3D(CAMERA_TILT);
    WorldLayer::create3dWorldCamera()->setRotation3D(CAMERA_TILT);
    WorldLayer::createUICamera();
    effects_ = common::EffectManager::create(CLOUD_DELAY);
    return true;
}

void MainLayer::lookAt(const Vec2& point) {
    // For the point (300, 40) the world goes to (-300, -40), which brings that point onto the
    // middle node.
    flatWorld_->setPosition(-point);
    solidWorld_->setPosition(-point);
}

void MainLayer::refreshBackground(bool animated) {
    const ColorRgb color = rgb(WorldLayer::BACKGROUND_COLOR);
    // A tint still under way would otherwise go on and paint over the new colour.
    background_->stopAllActions();
    if (!animated) return background_->setColor(color);
    background_->runAction(EaseAction::create(EaseType::SineIn, TintTo::create(0.5f, color)));
}

void MainLayer::showPause(const PauseScreen::Levels& levels, std::function<void()> onTouch) {
    PauseScreen::show(levels, std::move(onTouch));
}

Node* MainLayer::createPolygonNode(const std::vector<Vec2>& points, bool excrusion, const ColorRgb& color) {
    // An excrusion is a little darker and lies beneath the other polygons. Either kind starts
    // hidden, so it has to be made visible later.
    return nodehelper::set(muvex::FilledPolygon::create(nodehelper::loadtexture("square128x128.png"), points, false))
        ->color(colorhelper::from(color)->deltargb(excrusion ? -10 : 0))
        ->zorder(excrusion ? -1 : 0)
        ->add(flatWorld_)
        ->visible(false)
        ->cameraMask(FLAT_WORLD)
        ->get();
}

Node* MainLayer::createCollectibleNode() {
    // The coin is a plain node with two parts for two cameras: a flattened dark circle on the road
    // as its shadow, and the solid disc above. They share one parent, so they move and go
    // together.
    Node* coin = nodehelper::set(Node::create())->zorder(3)->add(flatWorld_)->get();
    muvex::spritehelper::newsprite("circle.png")
        ->stw(20)
        ->yScaleBy(0.65f)
        ->color(0x000000)
        ->opacity(0.25f)
        ->add(coin)
        ->cameraMask(FLAT_WORLD);

    Sprite3D* disc = Sprite3D::create("3d/coin.mesh");
    disc->setTexture("3d/coin.png");
    disc->setScale(0.5f);
    disc->setPositionZ(15);
    disc->setRotation3D({90, 0, 0});
    disc->setForceDepthWrite(true);
    disc->setCameraMask(SOLID_WORLD);
    // A quarter turn each second, a full one in four.
    disc->runAction(RepeatForever::create(RotateBy::create(1, 90)));
    coin->addChild(disc);
    // removeCollectibleNode fades only this parent; the opacity has to reach both parts.
    coin->setCascadeOpacityEnabled(true);
    return coin;
}

void MainLayer::removeCollectibleNode(Node* coin) {
    // The node stays for a quarter of a second and then removes itself, so don't keep the pointer
    // after this call.
    coin->runAction(Sequence::create({FadeOut::create(0.25f), RemoveSelf::create()}));
}

CarSprite* MainLayer::createCharacterSprite(bool players) {
    // The car gets the flat world as its road, for shadow and streaks, but is itself added to the
    // solid one.
    CarSprite* car = CarSprite::create(players ? "3d/car/character1.mesh" : "3d/car/character2.mesh", flatWorld_);
    solidWorld_->addChild(car, 3);
    return car;
}

void MainLayer::burst(const Burst& burst, const Vec2& at) {
    constexpr int ABOVE_MARKS = 5;
    const common::Effect* effect = effects_->createEffect(burst.name, true);
    // Without an effect there is simply no burst.
    if (!effect) return;
    nodehelper::set(effect->getNode())->stw(burst.width)->pos(at)->color(burst.color)->zorder(ABOVE_MARKS);
    nodehelper::set(effect->getNode())->add(flatWorld_)->cameraMask(FLAT_WORLD);
}

void MainLayer::showScore(int score, const Vec2& at) {
    constexpr int ABOVE_BURSTS = 6;
    Node* label = muvex::labelhelper::newlabel(18, std::to_string(score))->pos(at)->zorder(ABOVE_BURSTS)->get();
    nodehelper::set(label)->add(flatWorld_)->cameraMask(FLAT_WORLD);
    auto* rise = muvex::actionhelper::newaction()->sequence();
    // Rises 40 units in 0.4 seconds, then fades for 0.3 and removes itself; nobody has to keep the
    // label.
    rise->moveby(0.4f, Vec2(0, 40))->easesineout()->fadeout(0.3f)->removeself()->end()->run(label);
}

Node* MainLayer::createHint() {
    // One hint at a time: destroyHint has to come before the next.
    muvex::Assertion::make(!finger_);
    constexpr Vec2 FINGERTIP(0.29f, 0.78f);
    constexpr float PRESSED = 0.9f;  // times the size of the lifted hand
    Node* hand = muvex::spritehelper::newsprite("hand.png")->anchor(FINGERTIP)->scale(PRESSED)->get();
    finger_ = common::PressingHand::create(hand, muvex::spritehelper::newsprite("fingerRing.png")->get(),
                                           {.scale = 1 / PRESSED});
    Node* hint = nodehelper::set(Node::create())->add(ui_)->posrparent({0.5f, 0.22f})->get();
    nodehelper::set(finger_)->name("finger")->add(hint);
    // After the finger is in place, since nodes don't inherit a mask.
    nodehelper::set(hint)->cameraMask(INTERFACE);
    return hint;
}

bool MainLayer::destroyHint() {
    // The member is emptied first, so hasHint is false from here on, while the local reference
    // keeps the finger alive until its parent, the whole hint, is gone. A second call returns
    // false.
    const RefPtr<Node> finger = std::exchange(finger_, nullptr);
    if (finger) finger->getParent()->removeFromParent();
    return bool(finger);
}

void MainLayer::setHintActive(bool active) {
    constexpr int PALE = 26;  // it stands still then
    // May be called without a hint; it does nothing then.
    if (!finger_) return;
    if (active)
        finger_->repeat({{.held = 1.45f, .pause = 0.25f}});
    else
        finger_->rest();
    finger_->fadeTo(active ? 255 : PALE, 0);
}

}  // namespace sklenta::view
