/*
 * Stacks the help texts in a panel, with a thin line between one paragraph and the next. It takes
 * two passes, because the panel needs its height before anything can be placed: the first makes
 * the labels and adds up their heights, the second places them from the top down.
 */
#include "quorvel/view/boxes/options/HelpBox.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"

namespace quorvel {

using engine::Node;
using muvex::labelhelper;
using muvex::nodehelper;
using muvex::stringhelper;

void HelpBox::show() {
    Panel panel("help");
    if (!panel.mayOpen()) return;

    constexpr float GAP = 10;  // with a line in its middle
    std::vector<Node*> paragraphs;
    // One gap fewer than paragraphs: heights of 40, 30, 50 and 40 give 160 + 30 = 190.
    float height = -GAP;
    for (const char* key : {"help1", "help2", "help3", "help4"}) {
        labelhelper::color(Buttons::usualColor());
        Node* paragraph = labelhelper::newlabel(13, stringhelper::get("help", key))
                              ->maxLineWidth(0.85f * nodehelper::vs.width)
                              ->get();
        paragraphs.push_back(paragraph);
        height += nodehelper::height(paragraph) + GAP;
    }

    Node* content = panel.addContent({0.95f * nodehelper::vs.width, height});
    // The content's origin is its middle, so a height of 190 starts at 95.
    float top = height / 2;
    for (Node* paragraph : paragraphs) {
        if (paragraph != paragraphs.front()) {
            const float length = 0.8f * 0.95f * nodehelper::vs.width;
            muvex::primitivehelper::newprimitive()->fillcolor(muvex::colorhelper::from(Buttons::usualColor()));
            muvex::primitivehelper::helper()->drawfillsquare({-length / 2, -0.5f, length, 1})->add(content);
            // The top has already moved past the gap, so half a gap back up is its middle. After a
            // first paragraph of 40 the top is 45 and the line lies at 50.
            muvex::primitivehelper::helper()->pos({0, top + GAP / 2});
        }
        const float tall = nodehelper::height(paragraph);
        nodehelper::set(paragraph)->add(content)->pos({0, top - tall / 2});
        top -= tall + GAP;
    }
    panel.setFrameHeight(Panel::TALL_FRAME);
    panel.open(muvex::stringhelper::get("paused", "help"));
}

}  // namespace quorvel
