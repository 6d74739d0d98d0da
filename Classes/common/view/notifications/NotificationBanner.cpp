/*
 * Builds a banner out of nested nodes: the layer holds the button, the button holds its darker
 * base or shadow, its coloured ends and its text. The constructor must have made the button before
 * ends or text can be added to it. All measures derive from size(), so they follow the width of
 * the screen.
 */
#include "common/view/notifications/NotificationBanner.h"

#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using engine::Node;
using muvex::nodehelper;

engine::Size NotificationBanner::size() { return {0.9f * nodehelper::vs.width, 38}; }

NotificationBanner::NotificationBanner(const Look& look, Node* layer, std::function<void()> onClick)
    : look_(look), button_(nodehelper::newscale9sprite(look.box)->size(size())->color(look.face)->get()) {
    auto* base = nodehelper::newscale9sprite(look.box)->size(size())->name("bottom");
    if (look.baseDarkerBy > 0) {
        base->color(muvex::colorhelper::from(look.face)->deltargb(-look.baseDarkerBy));
    } else {
        base->color(0, 0, 0)->opacity(0.25f);
    }
    // It shows 2 units below the face. The press effect finds it by its name "bottom" and is given
    // the same 2.
    base->zorder(-2)->add(button_)->center(nullptr)->addy(-2);

    muvex::buttonhelper::set(button_);
    if (look.liesOnPlay) muvex::buttonhelper::helper()->donotswallowtouches();
    // No wider than it looks, or its ends would cover the buttons in the corners.
    muvex::buttonhelper::callback(std::move(onClick))->touchareascale({1, 1.25f})->setverticalextrusion("bottom", 2);
    // The layer needs its size before the button can be centred in it.
    nodehelper::set(layer)->size(size());
    nodehelper::set(button_)->add(layer)->center(nullptr);
}

// The end is cut out of a second box, so that the round corners fit.
void NotificationBanner::addEnd(const End& end, bool right) {
    const engine::Size whole = size();
    // On a banner 300 wide, an end of 0.2 is 60 wide: the stencil spans 0 to 60 on the left, or
    // 240 to 300 on the right.
    const float width = end.width * whole.width;
    Node* stencil = muvex::primitivehelper::newprimitive()->get();
    muvex::primitivehelper::fillcolor({1, 1, 1, 1})
        ->drawfillsquare({right ? whole.width - width : 0, 0, width, whole.height});
    Node* clip = muvex::clipperhelper::newclip()->stencil(stencil)->size(whole)->add(button_)->get();
    nodehelper::newscale9sprite(look_.box)->size(whole)->color(end.color)->add(clip)->center(nullptr);

    nodehelper* icon = muvex::spritehelper::newsprite(end.icon)->stw(end.iconSize * width)->name("icon");
    if (look_.iconMaxHeight > 0) icon->scaleToMaxHeight(look_.iconMaxHeight * whole.height);
    // Slightly off the end's own middle, towards the banner's: 33 of those 60 units from the outer
    // edge.
    icon->add(clip)->center(nullptr)->x(right ? whole.width - 0.55f * width : 0.55f * width);
}

Node* NotificationBanner::addText(const std::string& text, float middle, float maxWidth) {
    auto* label = muvex::labelhelper::color(look_.text)->newlabel(14, text);
    return label->name("text")->add(button_)->posrparent({middle, 0.5f})->scaleToMaxWidth(maxWidth)->get();
}

}  // namespace common
