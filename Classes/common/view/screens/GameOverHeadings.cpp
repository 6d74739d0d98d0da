/*
 * Lays out the headings from the page's size: the title first, then the score below it, the best
 * to its right and a thin rule between them.
 */
#include "common/view/screens/GameOverHeadings.h"

#include "engine/scene/Layer.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

using muvex::labelhelper;
using muvex::nodehelper;

GameOverHeadings::GameOverHeadings(engine::Node* page, const Words& words) {
    constexpr float GAP = 5, RULE = 1;
    const engine::Size size = page->getContentSize();
    title = labelhelper::newlabel(words.titleFontSize, words.title)->stw(0.5f * size.width)->add(page)->get();
    nodehelper::set(title)->posrparent({0.5f, 0.75f});

    score = labelhelper::newlabel(words.rowFontSize, words.score)->stw(0.15f * size.width)->add(page)->get();
    // Takes over the score's scale, so that both words have the same letter size.
    best = labelhelper::newlabel(words.rowFontSize, words.best)->scale(score->getScale())->add(page)->get();
    nodehelper::set(score)->offsetfrom(title, {0, -0.05f * size.height}, {0, -1});
    // Moves the score left by half of what follows it. With a best 60 wide that is (10 + 1 + 60) /
    // 2 = 35.5, which centres the row.
    nodehelper::set(score)->addx(-(2 * GAP + RULE + nodehelper::width(best)) / 2);
    nodehelper::set(best)->offsetfrom(score, {2 * GAP + RULE, 0}, {1, 0});

    const engine::Rect box = score->getBoundingBox();
    engine::Node* rule = engine::ColorLayer::create({255, 255, 255, 255}, RULE, box.size.height);
    nodehelper::set(rule)->pos({box.getMaxX() + GAP, box.getMinY()})->add(page);
}

}  // namespace common
