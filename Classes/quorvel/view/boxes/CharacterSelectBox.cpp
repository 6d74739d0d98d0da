/*
 * Builds a panel around a layer of characters and opens it, unless the panel may not open now. The
 * layer supplies both the content and its own extra button, which is placed in the box beside
 * Back.
 */
#include "quorvel/view/boxes/CharacterSelectBox.h"

#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/screens/characters/CharacterSelectLayer.h"

namespace quorvel {

using engine::autoreleased;
using engine::Size;
using muvex::nodehelper;
using muvex::stringhelper;

void CharacterSelectBox::show() {
    Panel panel("select-character");
    if (!panel.mayOpen()) return;
    auto* picker = autoreleased(new CharacterSelectLayer);
    // The size is read right after this, so init() has to come first.
    picker->init(Size(nodehelper::vs.width * 0.9f, nodehelper::vs.height * 0.4f));
    const Size size = picker->getContentSize();
    panel.addContent(size)->addChild(picker);
    // Moves the layer back by half its size to centre it on the content's origin: 300 by 200 gives
    // -150, -100.
    picker->setPosition(engine::Vec2(size) * -0.5f);

    panel.box->addButton(ButtonType::Back, [] {});
    panel.box->addCustomNode(picker->getButtonNode());
    panel.setFrameHeight(Panel::TALL_FRAME);
    panel.open(stringhelper::get("misc", "select-character"));
}

}  // namespace quorvel
