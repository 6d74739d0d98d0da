/*
 * Lays a puzzle's question over a panel that lists its facts. A white rectangle behind them covers
 * the screen and swallows touches, and the list is clipped to the panel. The facts are moved into
 * a function that builds a row for an index, counted from the bottom. The back button and the back
 * key take the same way out, through the flow.
 */
#include "wistomere/view/screens/SummaryLayer.h"

#include "engine/scene/ClippingNode.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/Scenery.h"

#include <cmath>

namespace wistomere {

namespace {

constexpr float ROW_HEIGHT = 60;
constexpr float ROOM_ABOVE = 80;  // of the foot of the first row

void goToQuestion() {
    flow()->transitionOutAndCallFunc(
        nullptr, [] { flow()->removeSummaryLayer(); }, 0.2f);
}

}  // namespace

SummaryLayer* SummaryLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new SummaryLayer);
    page->initPage("facts");
    const Size size = page->getContentSize();
    // The 76 taken off the height leave 38 above and 38 below the centred panel, and the question
    // sits 19 from the top, in the middle of the upper strip.
    const Size panel(size.width * 0.9f, size.height - 76);
    newRectangle({visibleRect().origin - page->getPosition(), visibleRect().size}, 0xFFFFFF)
        ->zorder(-2)
        ->swallowalltouches()
        ->add(page);
    Node* question = page->addText(puzzle->getQuestion(), 14, 0x808285, {0.5f, 1});
    nodehelper::set(question)->addy(-19)->scaleToMaxWidth(size.width - 100);  // it keeps clear of the menu button
    // The end of the question is read after it was scaled, since the onlookers are fitted in
    // beside it.
    Scenery::addOnlookers(page, puzzle->getPuzzleIndex(), {Vec2(size - panel) / 2, panel},
                          question->getBoundingBox().getMaxX());
    newPlate(panel, 0xA7A9AC)->zorder(-1)->add(page)->center(nullptr);
    page->addFacts(panel, puzzle->getSummary());
    addBackButton(page, goToQuestion);
    muvex::backkey::closes(page, goToQuestion);
    return page;
}

// Blank rows at the bottom fill a panel that the facts don't.
void SummaryLayer::addFacts(const Size& panel, std::vector<std::string> facts) {
    const Size row(panel.width * 0.95f, ROW_HEIGHT);
    // A panel 224 high needs ceil(224 / 60) = 4 rows even for two facts; nine facts get nine rows.
    const int count = std::max(static_cast<int>(facts.size()), static_cast<int>(std::ceil(panel.height / row.height)));
    // The function owns the facts, so it can build rows after addFacts has returned. Their number
    // had to be taken before this move.
    const auto createRow = [row, count, facts = std::move(facts)](int index) {
        Node* item = nodehelper::set(Node::create())->size(row)->anchor({0.5f, 0})->get();
        // Turns the order round, as index 0 is the lowest row. With four rows and two facts, index
        // 3 shows fact 0, index 2 shows fact 1, and the other two stay blank.
        const int line = count - 1 - index;
        if (line >= std::ssize(facts)) return item;
        Node* plate = nodehelper::newscale9sprite()
                          ->size({row.width, 50})
                          ->color(0xE6E7E8)
                          ->anchor({0, 0})
                          ->y(4)
                          ->name("bg")
                          ->add(item)
                          ->get();
        labelhelper::newlabel(13, facts[line])
            ->maxLineWidth(row.width * 0.9f)
            ->add(item)
            ->color(0x6D6E71)
            ->tag(123)
            ->center(plate)
            ->addy(4);
        return item;
    };
    // This plate is just the stencil; the one that is seen was added by create.
    auto* window = engine::ClippingNode::create(newPlate(panel, 0xFFFFFF)->center(this)->get());
    addChild(window);
    addList(window, {row, count, panel.height, ROOM_ABOVE}, createRow, nullptr);
}

}  // namespace wistomere
