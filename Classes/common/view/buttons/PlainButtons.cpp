/*
 * Three small helpers for round picture buttons and for pictures that are to be pressed through a
 * wrapper. The last one sets touch reactions on the shared button helper, not on a node that it is
 * given.
 */
#include "common/view/buttons/PlainButtons.h"

#include "engine/scene/Node.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using engine::Node;
using muvex::buttonhelper;
using muvex::nodehelper;
using muvex::spritehelper;

Node* createPaleButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    Node* button = spritehelper::newsprite(image)->color(200, 200, 200)->stw(30)->get();
    spritehelper::newsprite(icon)->color(169, 169, 169)->add(button)->sthparentaware(15)->center(nullptr);
    buttonhelper::set(button)->callback(std::move(onClick))->touchareascale(1.5f)->setsimplepopout();
    return button;
}

// Size and position are read before the picture moves inside. The position is taken over as it is,
// so it must be meant in the coordinates of `parent`.
Node* wrapPicture(Node* picture, Node* parent) {
    Node* wrapper = nodehelper::set(Node::create())->size(nodehelper::getscaledsize(picture))->centerAnchor()->get();
    nodehelper::set(wrapper)->pos(picture->getPosition())->add(parent);
    nodehelper::set(picture)->moveInside(wrapper);
    return wrapper;
}

// At a scale of 0.8 it goes to 0.72 under the finger and returns to 0.8, not to 1.
void shrinkWhilePressed(float scale) {
    const auto springTo = [](float to) {
        return [to](Node* node) { muvex::actionhelper::newaction()->scaleto(0.15f, to)->easebackout()->run(node); };
    };
    buttonhelper::helper()->settouchstartfunc(springTo(0.9f * scale))->settouchendfunc(springTo(scale));
}

}  // namespace common
