/*
 * Builds an arrow, a label and, on request, a ring in the world node. A timed switch fades the
 * arrow and the label together, while the ring asks its own condition. Vanishing and destruction
 * act on the shared node list, which holds all three.
 */
#include "dranbe/model/level/Hint.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// With pointsDown, up is 1: the label sits 20 above the arrow, which dips by 5 and returns.
// Otherwise both are mirrored.
Hint::Hint(const Settings& settings) : settings_(settings) {
    const float up = settings.pointsDown ? 1 : -1;
    Node* arrow = spritehelper::newsprite("arrow.png")
                      ->flipx(!settings.pointsDown)
                      ->stw(10)
                      ->rot(90)
                      ->pos(settings.position)
                      ->get();
    actionhelper::newaction()->forever()->sequence()->moveby(0.5f, Vec2(0, -5 * up))->easesinein();
    actionhelper::helper()->moveby(1, Vec2(0, 5 * up))->easesineout()->end()->end()->run(arrow);

    Node* label =
        labelhelper::newlabel(14, settings.text)->name("hint")->pos(settings.position + Vec2(0, 20 * up))->get();
    // World x is 0 in the middle, so this leaves a twentieth of the screen free at either side:
    // width 400 and a label of 100 give a reach of 130.
    const float reach = 0.45f * nodehelper::vs.width - nodehelper::width(label) / 2;
    label->setPositionX(std::clamp(label->getPositionX(), -reach, reach));

    for (Node* node : {arrow, label}) {
        nodehelper::set(node)
            ->color(settings.color)
            ->visible(settings.shown)
            ->zorder(settings.zOrder)
            ->add(display()->getWorldNode());
        nodes_.pushBack(node);
    }
    // Only switching off can wait; switching on starts to fade at once.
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
    // The fade function holds bare pointers to the nodes, so the switch stops before they go.
    switch_->stop();
    for (Node* node : nodes_) node->removeFromParent();
}

void Hint::vanish() {
    for (Node* node : nodes_) {
        // This also drops a fade that still waits out its delay, and the ring's endless loop.
        node->stopAllActions();
        actionhelper::newaction()->fadeout(0.25f)->run(node);
    }
}

void Hint::pulseAround(SausageSpike* spike, std::function<bool()> isWanted) {
    Node* ring =
        spritehelper::newsprite("borderCircle.png")->scale(0)->color(settings_.color)->zorder(settings_.zOrder)->get();
    display()->getWorldNode()->addChild(ring);
    nodes_.pushBack(ring);

    // The spike is kept alive for the action, but its body may be gone, hence the check.
    const auto follow = [ring, spike = RefPtr(spike)](float) {
        if (spike->body) ring->setPosition(b2::fromMeters(spike->body->GetPosition()));
    };
    actionhelper::newaction()->forever()->sequence()->delay(4)->func(
        [ring, isWanted] { nodehelper::set(ring)->scale(0)->opacity(1)->visible(isWanted()); });
    actionhelper::helper()->spawn()->scaleto(0.5f, 25 / ring->getContentSize().width)->easesineout();
    actionhelper::helper()->fadeout(0.5f)->easesineout()->updatefunc(0.5f, follow)->end()->end()->end()->run(ring);
}

}  // namespace dranbe::model
