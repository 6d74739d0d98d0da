#include "dranbe/model/level/Hint.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

constexpr float RING_PAUSE = 4;  // seconds between two rings
constexpr int REMINDER = 1;      // the tag of its action

}  // namespace

Hint::Hint(const Settings& settings) : settings_(settings) {
    const float up = settings.pointsDown ? 1 : -1;
    Node* arrow = spritehelper::newsprite("arrow.png")->flipx(!settings.pointsDown)->stw(10)->rot(90)->get();
    actionhelper::newaction()->forever()->sequence()->moveby(0.5f, Vec2(0, -5 * up))->easesinein();
    actionhelper::helper()->moveby(1, Vec2(0, 5 * up))->easesineout()->end()->end()->run(arrow);

    Node* label = label_ = labelhelper::newlabel(14, settings.text)->name("hint")->get();
    arrowPlace_ = Node::create();
    for (Node* node : {arrowPlace_, label})
        nodehelper::set(node)->zorder(settings.zOrder)->add(display()->getWorldNode());
    arrowPlace_->addChild(arrow);
    pointAt(settings.position);

    for (Node* node : {arrow, label}) {
        nodehelper::set(node)->color(settings.color)->visible(settings.shown);
        nodes_.pushBack(node);
    }
    const auto fade = [arrow, label, lingers = settings.lingers](bool on) {
        for (Node* node : {arrow, label}) {
            actionhelper::newaction()
                ->sequence()
                ->delay(!on && lingers ? 3 : 0)
                ->fadeto(0.5f, on ? 255 : 0)
                ->end()
                ->run(node);
        }
    };
    switch_ = TimedSwitch<bool>::create(arrow, fade, 0.5f, true);
    switch_->nodes.emplace_back(label);
}

Hint::~Hint() {
    switch_->stop();
    for (Node* node : nodes_) node->removeFromParent();
    arrowPlace_->removeFromParent();
}

void Hint::pointAt(const Vec2& position) {
    const float reach = 0.45f * nodehelper::vs.width - nodehelper::width(label_) / 2;
    arrowPlace_->setPosition(position);
    label_->setPosition({std::clamp(position.x, -reach, reach), position.y + (settings_.pointsDown ? 20 : -20)});
}

void Hint::follow(Node* target) {
    const Node* world = display()->getWorldNode();
    const Vec2 grip = target->convertToNodeSpace(world->convertToWorldSpace(settings_.position));
    everyFrame(arrowPlace_, [this, world, grip, target = RefPtr(target)](float) {
        pointAt(world->convertToNodeSpace(target->convertToWorldSpace(grip)));
    });
}

void Hint::remind() {
    if (isOn()) return;
    for (Node* node : nodes_) {
        if (node == ring_) continue;
        node->stopActionByTag(REMINDER);
        actionhelper::newaction()->sequence()->fadein(0.25f)->delay(2.5f)->fadeout(0.5f)->end()->tag(REMINDER)->run(
            node);
    }
}

void Hint::vanish() {
    for (Node* node : nodes_) {
        node->stopAllActions();
        actionhelper::newaction()->fadeout(0.25f)->run(node);
    }
}

void Hint::pulseAround(SausageSpike* spike, std::function<bool()> isWanted) {
    ringed_ = spike;
    isRingWanted_ = std::move(isWanted);
    ring_ =
        spritehelper::newsprite("borderCircle.png")->scale(0)->color(settings_.color)->zorder(settings_.zOrder)->get();
    display()->getWorldNode()->addChild(ring_);
    nodes_.pushBack(ring_);
    pulseAfter(RING_PAUSE);
}

void Hint::pulseNow() {
    if (!ring_) return;
    ring_->stopAllActions();
    pulseAfter(0);
}

void Hint::pulseAfter(float seconds) {
    const auto follow = [ring = ring_, spike = ringed_](float) {
        if (spike->body) ring->setPosition(b2::fromMeters(spike->body->GetPosition()));
    };
    actionhelper::newaction()->forever()->sequence()->delay(seconds)->func(
        [ring = ring_, isWanted = isRingWanted_] { nodehelper::set(ring)->scale(0)->opacity(1)->visible(isWanted()); });
    actionhelper::helper()->spawn()->scaleto(0.5f, 25 / ring_->getContentSize().width)->easesineout();
    actionhelper::helper()->fadeout(0.5f)->easesineout()->updatefunc(0.5f, follow)->end();
    actionhelper::helper()->delay(RING_PAUSE - seconds)->end()->end()->run(ring_);
}

}  // namespace dranbe::model
