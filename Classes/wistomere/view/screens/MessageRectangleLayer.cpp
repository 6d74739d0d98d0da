/*
 * Adapts the common message box: full scale, a touch-blocking dim layer over the visible screen,
 * and buttons only for entries that bring a node.
 */
#include "wistomere/view/screens/MessageRectangleLayer.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

bool MessageRectangleLayer::init() {
    common::MessageRectangleLayer::init();
    // Comes after the base's init(), so that it holds whatever scale was set there.
    setScale(1);
    return true;
}

void MessageRectangleLayer::addDimLayer(Node* stage) {
    Node* holder = createDimLayer();
    if (!holder) return;
    stage->addChild(holder, getLocalZOrder());
    nodehelper::set(holder->getChildren().front())
        ->pos(visibleRect().origin)
        ->size(visibleRect().size)
        ->swallowalltouches();
}

Node* MessageRectangleLayer::createButton(common::ButtonTypeAndFunction* entry) {
    stringhelper::set("message-buttons");
    return entry->node ? common::MessageRectangleLayer::createButton(entry) : nullptr;
}

}  // namespace wistomere
