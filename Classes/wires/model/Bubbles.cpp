/*
 * Draws the bubbles around things on the path and the signs beside it. A node is enclosed in a
 * skin that wobbles along with it, and boards with a label are raised next to a point on a wire.
 * pop() lets them all go with a splash and short animations, keeping hold of the pieces as they
 * leave; clear() takes everything away at once, those pieces included.
 */
#include "wires/model/Bubbles.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"

namespace wires {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::labelhelper;
using muvex::nodehelper;
using muvex::ScreenObject;

namespace {

// Marks the endless wobble, so that it can be stopped without touching the node's other actions.
constexpr int WOBBLE_TAG = 10;

void leaveAfterASecond(Node* object) {
    actionhelper::newaction()->sequence()->delay(1)->removefromview()->end()->run(object);
}

ScreenObject* burstAt(const Vec2& place, common::EffectManager& effects) {
    const common::Effect* splash = effects.createEffect(common::EffectDefinition::Name::Splash, true);
    // Without an effect there is no splash, and pop() then keeps nothing for it.
    if (!splash) return nullptr;
    ScreenObject* holder = ScreenObject::create();
    // The holder carries the position, and the half transparent effect hangs on it, so both leave
    // together.
    holder->hook().pos(place).view();
    nodehelper::set(splash->getNode())->opacity(0.5f)->stw(130)->add(holder);
    leaveAfterASecond(holder);
    return holder;
}

}  // namespace

ScreenObject* Bubbles::enclose(Node* node, int zOrder) {
    ScreenObject* bubble = ScreenObject::create();
    const Vec2 home = node->getPosition();
    nodehelper::set(bubble)->init("bubble.png")->name("bubble")->zorder(zOrder)->pos(home)->view();
    // Half as wide again as what it holds: 60 around a node of 40.
    nodehelper::set(bubble)->stw(1.5f * nodehelper::width(node));

    // A wobble left from before would pull the node against the new one.
    node->stopActionByTag(WOBBLE_TAG);
    // Ten spots within 2.5 of home in each direction, drawn once and used for both nodes, so that
    // the skin and its content drift together. A round takes ten times half a second.
    std::vector<Vec2> places(10);
    for (Vec2& place : places) {
        place.x = home.x + engine::uniformFloat(-2.5f, 2.5f);
        place.y = home.y + engine::uniformFloat(-2.5f, 2.5f);
    }
    for (Node* drifter : std::initializer_list<Node*>{bubble, node}) {
        actionhelper* wobble = actionhelper::newaction()->forever()->sequence();
        for (const Vec2& place : places) wobble->moveto(0.5f, place);
        // The first end closes the sequence, the second the endless repeat.
        wobble->end()->end()->tag(WOBBLE_TAG)->run(drifter);
    }
    return bubble;
}

void Bubbles::add(Node* node, int zOrder) { bubbles_.push_back({enclose(node, zOrder), node}); }

void Bubbles::raise(const Sign& sign, const Vec2& at, const Vec2& normal, float distance) {
    raise(labelhelper::color({100, 100, 100})->newlabel(16, sign.text)->get(), sign, at + normal * distance, normal);
}

void Bubbles::raiseNameTag(const std::string& name, const Vec2& at, const Vec2& normal) {
    Node* label = labelhelper::color({255, 100, 100})->newlabel(16, name)->get();
    // It stands a fifth of the screen beside the middle, and has to end before the edge.
    const float width = std::min(label->getContentSize().width + 20, 0.55f * nodehelper::vs.width);
    // Against the normal, so on the other side from the signs: at (100, 200) with a normal of (0,
    // -1) the tag stands at (100, 255).
    raise(label, {name, {width, 20}, {0.08f, 0.15f, 0.84f, 0.7f}}, at - normal * 55, normal);
}

void Bubbles::raise(Node* label, const Sign& sign, const Vec2& at, const Vec2& normal) {
    ScreenObject* board = ScreenObject::create();
    // A normal of (0, -1) has an angle of -90 degrees, which gives a turn of 0 and an upright
    // board. Any other normal tilts the board with the wire.
    const float turn = -(muvex::MathUtils::fromRad(normal.angle()) + 90);
    nodehelper::set(board)->name("sign")->zorder(100)->size(sign.size)->pos(at)->rot(turn)->view();
    nodehelper::newscale9sprite("very-small")
        ->name("scale9")
        ->centerAnchor()
        ->size(sign.size)
        ->add(board)
        ->center(board);
    nodehelper::set(label)->name("label")->add(board)->box(nodehelper::getBox(sign.size, sign.textBox), {0.5f, 0.5f});
    signs_.emplace_back(board);
}

void Bubbles::pop(common::EffectManager& effects) {
    // Signs and skins are kept here while their animations run, so that clear() can still cut them
    // short.
    leaving_ = signs_;
    // The list is emptied as it is walked, so a second pop finds no bubble to burst again.
    for (const Bubble& bubble : std::exchange(bubbles_, {})) {
        // The node stays where the wobble had taken it, at most 2.5 from home each way.
        bubble.inside->stopActionByTag(WOBBLE_TAG);
        leaving_.emplace_back(bubble.skin);
        if (ScreenObject* splash = burstAt(bubble.skin->getPosition(), effects)) leaving_.emplace_back(splash);
        actionhelper::newaction()->sequence()->scaleto(0.2f, 0)->removefromview()->end()->run(bubble.skin);
    }
    for (const auto& sign : std::exchange(signs_, {})) {
        actionhelper::newaction()->fadeout(0.25f)->run(sign->getChildByName("label"));
        // The plate shrinks to 20 by 20 in 0.3 seconds and to nothing in another 0.1, while the
        // label fades in 0.25. The board under both leaves after a full second, when they are
        // done.
        actionhelper* fold = actionhelper::newaction()->sequence()->resizeto(0.3f, 20, 20)->easebackin();
        fold->scaleto(0.1f, 0)->end()->run(sign->getChildByName("scale9"));
        leaveAfterASecond(sign);
    }
}

void Bubbles::clear() {
    for (const Bubble& bubble : std::exchange(bubbles_, {})) {
        // The node itself stays; only its wobble and its skin go.
        bubble.inside->stopActionByTag(WOBBLE_TAG);
        bubble.skin->removeFromView();
    }
    for (const auto& sign : std::exchange(signs_, {})) sign->removeFromView();
    // Some of these may have left the view already at the end of their own animation.
    for (const auto& piece : std::exchange(leaving_, {})) piece->removeFromView();
}

}  // namespace wires
