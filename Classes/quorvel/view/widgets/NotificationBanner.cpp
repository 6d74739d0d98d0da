/*
 * Assembles a banner from stretched boxes, a label and icons. create makes the button and its
 * darker underside; the ends and the text are then added to the node that it returns, and the ends
 * take their measures from its size. The helpers remember the node they handled last, and several
 * statements carry on from it, so their order matters.
 */
#include "quorvel/view/widgets/NotificationBanner.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

Node* NotificationBanner::create(Node* layer, std::function<void()> onClick) {
    constexpr int color = 0x617281;
    const Size size(0.9f * nodehelper::vs.width, 38);
    nodehelper::set(layer)->size(size);
    Node* button = nodehelper::newscale9sprite("big")->size(size)->color(color)->get();
    // The same box in a darker shade, behind the button and 2 units lower, so that an edge shows
    // beneath it. The extrusion below refers to it by its name.
    nodehelper::newscale9sprite("big")->size(size)->color(colorhelper::from(color)->deltargb(-40))->name("bottom");
    nodehelper::helper()->zorder(-1)->add(button)->center(nullptr)->addy(-2);
    buttonhelper::set(button);
    buttonhelper::callback(std::move(onClick))->setverticalextrusion("bottom", 2);
    nodehelper::set(button)->add(layer)->center(nullptr);
    return button;
}

// The end is cut out of a second box, so that the round corners fit.
void NotificationBanner::addEnd(Node* button, const End& end, bool right) {
    const Size size = button->getContentSize();
    const float width = end.width * size.width;
    Node* stencil = primitivehelper::newprimitive()->get();
    // The stencil covers only the end: on a button 300 wide, a share of 0.18 makes it 54 wide,
    // starting at x = 0 on the left or at 246 on the right.
    primitivehelper::fillcolor({1, 1, 1, 1})->drawfillsquare({right ? size.width - width : 0, 0, width, size.height});
    Node* clip = clipperhelper::newclip()->stencil(stencil)->size(size)->add(button)->get();
    nodehelper::newscale9sprite("big")->size(size)->color(end.color)->add(clip)->center(nullptr);
    spritehelper::newsprite(end.icon)->stw(end.iconSize * width)->add(clip)->center(nullptr);
    // Only x is replaced here; the height comes from the centring above. The icon sits a little
    // towards the middle of the banner: in an end 54 wide it is 29.7 from the outer edge, not 27.
    nodehelper::set(spritehelper::helper()->get())->x(right ? size.width - 0.55f * width : 0.55f * width);
}

Node* NotificationBanner::addText(Node* button, const std::string& text, float middle, float maxWidth) {
    return labelhelper::newlabel(14, text)->add(button)->posrparent({middle, 0.5f})->scaleToMaxWidth(maxWidth)->get();
}

}  // namespace quorvel
