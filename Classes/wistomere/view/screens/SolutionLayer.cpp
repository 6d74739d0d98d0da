#include "wistomere/view/screens/SolutionLayer.h"

#include "common/view/OnStage.h"
#include "engine/services/Social.h"
#include "wistomere/Builders.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

SolutionLayer* SolutionLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new SolutionLayer);
    page->initPage("solution");
    model().setTouchPaused(true);
    model().setPuzzleTimelinePaused(true);

    Node* answer = page->addText(puzzle->getSolution(), 16, INK, {0.5f, 0.5f}, safeRect().size.width * 0.9f);
    Node* asked = page->addText(stringhelper::get("solution", "did-you-guess"), 12, SOFT_INK, {0.5f, 0.3f});
    // A long answer grows upwards, and on a low screen it shrinks, to stay between the menu button and what is asked.
    const float floor = asked->getPositionY() + 14;
    nodehelper::set(answer)->scaleToMaxHeight(page->getContentSize().height - 38 - floor);
    answer->setPositionY(std::max(answer->getPositionY(), floor + nodehelper::height(answer) / 2));
    slideIn(answer, 200);

    constexpr struct {
        const char* key;
        float x;
        int color;
        const char* event;
    } REPLIES[] = {{"yes", -55, 0xE8775A, "YES Solved Puzzle-"}, {"no", 55, GO_GREEN, "NOT Solved Puzzle-"}};
    for (const auto& reply : REPLIES) {
        Node* button =
            newPlate({100, 28}, reply.color)->add(page)->x(asked)->addx(reply.x)->offsetfromy(asked, -10, -1)->get();
        addCaption(button, stringhelper::get("ui", reply.key), 12, 0xFFFFFF);
        makeButton(button, reply.key, [page, puzzle, event = reply.event] {
            engine::Social::get().logEvent(event + std::to_string(puzzle->getPuzzleIndex()));
            page->goOnToFeedback(puzzle);
        });
    }
    nodehelper::set(page)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(page);
    return page;
}

void SolutionLayer::goOnToFeedback(Puzzle* puzzle) {
    common::stopInput(this);
    const Vec2 way(-visibleWidth(), 0);
    Node* next = nodehelper::set(flow()->addFeedbackLayer(puzzle))->addpos(-way)->get();
    actionhelper::newaction()->moveby(0.5f, way)->easeexpout()->run(next);
    actionhelper::newaction()
        ->sequence()
        ->moveby(0.5f, way)
        ->easeexpout()
        ->func([] { flow()->removeSolutionLayer(false); })
        ->end()
        ->run(this);
}

}  // namespace wistomere
