/*
 * Keeps the pictures in the world node in step with the things of the model. Hand and handle have
 * a member each, sausages have a view each, and obstacles, forks and holes share the map shown_,
 * keyed by the thing itself. Things with a body are followed in every frame through followBody.
 * Adding something a second time takes the old picture away first, and the effects for a sausage
 * do nothing if it has no view.
 */
#include "dranbe/view/world/WorldView.h"

#include "common/view/speech/SpeechLabel.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Choices.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/physics/Thing.h"
#include "dranbe/view/MainLayer.h"
#include "engine/base/Random.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <utility>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

// The reference keeps the thing alive as long as the callback, but its body may go earlier, so
// that is tested in every frame. The first sync makes no such test: the thing needs a body when it
// comes in.
void followBody(Node* node, model::Thing* thing) {
    b2::sync(thing->body, node);
    model::everyFrame(node, [node, thing = RefPtr(thing)](float) {
        if (thing->body) b2::sync(thing->body, node);
    });
}

void takeOff(RefPtr<Node>& node) {
    // The member is emptied before the node leaves its parent. An empty one is left alone, so
    // taking off twice does no harm.
    if (node) std::exchange(node, nullptr)->removeFromParent();
}

Node* popUp(common::SpeechLabel* bubble) {
    bubble->popUp(2.5f, EaseType::SineInOut);
    return bubble;
}

}  // namespace

Node* WorldView::getMainLayer() { return Mvc::layer(); }
Node* WorldView::getWorldNode() { return Mvc::layer()->getWorldNode(); }
Node* WorldView::getBackground() { return Mvc::layer()->getBackground(); }

// --- Hand and spatula ---

void WorldView::addSausagePinToView(model::SausagePin* pin, bool forceLongHand) {
    // Only one hand is expected. If there is one already, the assertion fails and the old one
    // makes way for the new.
    if (!Assertion::make(!hand_)) takeOff(hand_);
    // A sausage 19.2 wide gets a hand 350 wide, and others in proportion. On a screen of 400 the
    // limit below is 340: a width of 18 gives 328 and so the long hand, drawn 492 wide, while 19.2
    // gives the short one.
    const float width = pin->getSausageSize().width * 350 / 19.2f;
    if (forceLongHand || width < 0.85f * nodehelper::vs.width) {
        hand_ = spritehelper::newsprite("longHand.png")->stw(1.5f * width)->anchor({0.91f, 0.09f})->get();
    } else {
        hand_ = spritehelper::newsprite("hand.png")->stw(width)->anchor({0.84f, 0.12f})->get();
    }
    nodehelper::set(hand_)->name("hand")->color(model::getSkinTone())->zorder(200)->add(getWorldNode());
    followBody(hand_, pin);
}

void WorldView::addSausageSurfaceToView(model::SausageSurface* surface) {
    if (!Assertion::make(!handle_)) takeOff(handle_);
    handle_ = spritehelper::newsprite("handle2.png")->stw(2 * surface->getSize().width)->anchor({0.75f, 0.5f})->get();
    getWorldNode()->addChild(handle_, surface->zOrder);
    followBody(handle_, surface);
}

void WorldView::removeSausagePinFromView() { takeOff(hand_); }
void WorldView::removeSausageSurfaceFromView() { takeOff(handle_); }

// --- Sausages ---

void WorldView::addSausageToView(model::Sausage* sausage) {
    removeSausageFromView(sausage, false);
    // The trail goes behind both the sausage and the handle: orders 5 and 3 give 2, and without a
    // handle 5 gives 4.
    const int streakZ = std::min(sausage->zOrder, handle_ ? handle_->getLocalZOrder() : sausage->zOrder) - 1;
    // getNode() gives null if no hole is shown for the spawn point, and the sausage then appears
    // without coming out of one.
    sausages_.insert(sausage, SausageView::create(getWorldNode(), sausage, streakZ, getNode(sausage->getSpawnPoint())));
}

void WorldView::removeSausageFromView(model::Sausage* sausage, bool animated) {
    // The view has to clean up before the map lets go of it. When animated, its container stays in
    // the world until it has shrunk.
    if (SausageView* view = getControllerSausage(sausage)) view->remove(animated);
    sausages_.erase(sausage);
}

Node* WorldView::getSausageContainerNode(model::Sausage* sausage) {
    const SausageView* view = getControllerSausage(sausage);
    return view ? view->getContainer() : nullptr;
}

void WorldView::setSausageNodeZOrder(model::Sausage* sausage, int z) {
    if (SausageView* view = getControllerSausage(sausage)) view->setZOrder(z);
}

// --- Obstacles, forks and holes ---

void WorldView::show(Ref* thing, Node* node, int zOrder) {
    hide(thing);
    shown_[thing] = {thing, node};
    getWorldNode()->addChild(node, zOrder);
}

void WorldView::hide(const Ref* thing) {
    // extract() takes the entry out of the map but keeps its node at hand for the removal. A thing
    // that isn't shown changes nothing.
    if (const auto entry = shown_.extract(thing)) entry.mapped().node->removeFromParent();
}

const WorldView::Shown* WorldView::find(const Ref* thing) const {
    const auto found = shown_.find(thing);
    return found == shown_.end() ? nullptr : &found->second;
}

Node* WorldView::getNode(const Ref* thing) const {
    const Shown* shown = find(thing);
    return shown ? shown->node.get() : nullptr;
}

void WorldView::addObstacleToView(model::Obstacle* obstacle, Node* node) {
    if (!node) node = spritehelper::newsprite(obstacle->getImagePath())->get();
    // A width of 0 leaves the picture at its own size, and a node without a width can't be scaled
    // to one.
    if (obstacle->getSize().width > 0 && node->getContentSize().width > 0)
        nodehelper::set(node)->stw(obstacle->getSize().width);
    node->setPosition(obstacle->position);
    show(obstacle, node, obstacle->zOrder);
    // Obstacles without a body stay at the position set above.
    if (obstacle->body) followBody(node, obstacle);
}

void WorldView::addForkToView(model::Fork* fork) {
    show(fork, spritehelper::newsprite(fork->getImagePath())->stw(fork->getSize().width)->get(), 0);
    followBody(getNode(fork), fork);
}

void WorldView::addSausageSpawnPointToView(model::SausageSpawnPoint* point) {
    Node* hole = spritehelper::newsprite("circle.png")->stw(80)->color(0x666666)->get();
    // The black disc lies behind the grey one and 10 to its left, so only a dark rim of it shows.
    spritehelper::newsprite("circle.png")->color(0x000000)->zorder(-1)->add(hole)->center(nullptr)->addx(-10);
    // The point gives metres and radians, the node takes points and degrees, and the turn changes
    // its sign.
    nodehelper::set(hole)
        ->pos(b2::fromMeters(point->getPosition()))
        ->rot(-MathUtils::fromRad(point->getAngleRadians()));
    show(point, hole, 0);
    // The action takes the full scale as its goal before the next line sets the hole to 0; the
    // other way round it would grow to nothing.
    actionhelper::newaction()->scaleto(0.35f, hole->getScale())->easebackout()->run(hole);
    hole->setScale(0);
}

void WorldView::removeSausageSpawnPointFromView(model::SausageSpawnPoint* point) {
    // The hole leaves the map at once, so a new sausage no longer finds it while its picture is
    // still shrinking.
    if (const auto entry = shown_.extract(point)) {
        actionhelper::newaction()->sequence()->scaleto(0.35f, 0)->easebackin()->removeself()->end()->run(
            entry.mapped().node);
    }
}

// --- Effects ---

void WorldView::createSausageSurfacePuffEffect() {
    if (!handle_) return;
    Node* puff = spritehelper::newsprite(uniformInt(0, 3) == 0 ? "puff1.png" : "puff2.png")->color(0xE6E7E8)->get();
    nodehelper::set(puff)->opacity(uniformFloat(0.1f, 0.3f))->stw(uniformFloat(10, 25))->rot(uniformFloat(0, 360));
    puff->setPosition(handle_->getPosition() + Vec2{uniformFloat(0, 20), uniformFloat(-10, 0)});
    getWorldNode()->addChild(puff, handle_->getLocalZOrder() - 1);  // in front of the backdrop
    actionhelper::newaction()
        ->spawn()
        ->moveby(0.4f, Vec2(0, -uniformFloat(20, 50)))
        ->rotateby(0.4f, uniformFloat(-100, 100));
    // The wait of 0.15 and the shrinking of 0.25 add up to the 0.4 of the fall.
    actionhelper::helper()->sequence()->delay(0.15f)->scaleto(0.25f, 0)->removeself()->end()->end()->run(puff);
}

void WorldView::showPinchEffect(model::Sausage* sausage) {
    if (SausageView* view = getControllerSausage(sausage)) view->pinch();
}

void WorldView::setSausageOnFire(model::Sausage* sausage) {
    if (SausageView* view = getControllerSausage(sausage)) view->setOnFire();
}

void WorldView::freezeSausage(model::Sausage* sausage) {
    SausageView* view = getControllerSausage(sausage);
    // Freezing twice would take the frozen damping and gravity for the normal ones and restore
    // those at the thaw. The view also reads the first body, so there has to be one.
    if (!view || sausage->isFrozen() || sausage->getBodies().empty()) return;
    view->freeze();
    if (model::Level* level = Mvc::model()->getLevel()) level->showSnowEffect();
}

Node* WorldView::createSpeechBubbleWithImage(const std::string& path) {
    auto* bubble = autoreleased(new common::SpeechLabel);
    bubble->initWithImage(path);
    return popUp(bubble);
}

Node* WorldView::createSpeechBubbleWithText(const std::string& text) {
    auto* bubble = autoreleased(new common::SpeechLabel);
    bubble->initWithText(text);
    return popUp(bubble);
}

// Sideways it follows only what is about to leave the screen.
void WorldView::setCameraCenter(const Vec2& target) {
    const Vec2 way = target - cameraCenter_;
    const float slack = 0.4f * nodehelper::vs.width;
    // On a screen 400 wide the slack is 160. A target 200 to the side moves the camera by half of
    // the 40 beyond it, so 20 for each call, and one 100 away not at all. Upwards and downwards it
    // closes a twentieth of the gap each time.
    cameraCenter_ += {0.5f * (way.x - std::clamp(way.x, -slack, slack)), 0.05f * way.y};
    // The camera is only a number; the world moves the opposite way to bring its centre into view.
    getWorldNode()->setPosition(-cameraCenter_);
}

void WorldView::addB2DebugDrawToView() {
    if (Node* drawing = b2::world()->createDebugDrawNode()) getWorldNode()->addChild(drawing, 100);
}

}  // namespace dranbe::view
