/*
 * Shows a puzzle's answer and asks whether the player had found it. Creating the page pauses
 * touches and the puzzle's timeline in the running model. A reply is logged, stored in the puzzle
 * as its outcome and followed by a page turn, in which the feedback page and this one move left
 * together by a screen's width before this one is removed. The buttons hold the bare puzzle
 * pointer, so the puzzle has to outlive the page.
 */
#include "wistomere/view/screens/SolutionLayer.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "engine/services/Social.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/Scenery.h"
#include "wistomere/view/story/PaperRain.h"

namespace wistomere {

SolutionLayer* SolutionLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new SolutionLayer);
    page->initPage("solution");
    running::model().setTouchPaused(true);
    running::model().setPuzzleTimelinePaused(true);

    Scenery::addTo(page, puzzle->getPuzzleIndex(), Scenery::Mood::Answering)->appearAfter(0.8f);
    muvex::backkey::closes(page, [] { flow()->returnToList(); });
    Node* answer = page->addText(puzzle->getSolution(), 16, INK, {0.5f, 0.5f}, safeRect().size.width * 0.9f);
    Node* asked = page->addText(stringhelper::get("solution", "did-you-guess"), 12, SOFT_INK, {0.5f, 0.3f});
    // A long answer grows upwards, and on a low screen it shrinks, to stay between the menu button and what is asked.
    const float floor = asked->getPositionY() + 14;
    // On a page 300 high with the question at 90, the floor is 104 and the answer may be 300 - 38
    // - 104 = 158 high.
    nodehelper::set(answer)->scaleToMaxHeight(page->getContentSize().height - 38 - floor);
    // The height is measured after the scaling. An answer 158 high needs its middle at 104 + 79 =
    // 183 or more, so it is lifted from 150; a short one stays where it was.
    answer->setPositionY(std::max(answer->getPositionY(), floor + nodehelper::height(answer) / 2));
    slideIn(answer, 200);

    constexpr struct {
        const char* key;
        float x;
        int color;
        const char* event;
        bool solved;
    } REPLIES[] = {{"yes", -55, 0xF68F75, "YES Solved Puzzle-", true},
                   {"no", 55, GO_GREEN, "NOT Solved Puzzle-", false}};
    for (const auto& reply : REPLIES) {
        // Plates 100 wide, set 55 to either side of the question's middle, leave a gap of 10.
        Node* button =
            newPlate({100, 28}, reply.color)->add(page)->x(asked)->addx(reply.x)->offsetfromy(asked, -10, -1)->get();
        addCaption(button, stringhelper::get("ui", reply.key), 12, 0xFFFFFF);
        makeButton(button, reply.key, [page, puzzle, reply] {
            engine::Social::get().logEvent(reply.event + std::to_string(puzzle->getPuzzleIndex()));
            // The outcome is set before the puzzle is handed on to the feedback page.
            puzzle->setOutcome(reply.solved ? Puzzle::Outcome::WorkedOut : Puzzle::Outcome::Told);
            // The paper falls on the parent, since this page moves away and is removed after half
            // a second, while the rain lasts longer.
            if (reply.solved) rainPaper(page->getParent());
            page->goOnToFeedback(puzzle);
        });
    }
    // Opacity has to cascade, or the texts and buttons would not fade in with the page.
    nodehelper::set(page)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(page);
    return page;
}

// The new page is turned over the old one: it has a bent edge, which is flat again when it lies.
void SolutionLayer::addTurningEdge(Node* next) {
    // As a child of the new page the edge travels with it. It has faded after 0.35 + 0.15 = 0.5
    // seconds, just when the turn ends.
    Node* edge = spritehelper::newsprite("pages/edge.png")
                     ->anchor({0.6f, 0})
                     ->scaleYToHeight(visibleHeight())
                     ->pos(visibleRect().origin - safeRect().origin)
                     ->zorder(20)
                     ->add(next)
                     ->get();
    actionhelper::newaction()->sequence()->delay(0.35f)->fadeout(0.15f)->removeself()->end()->run(edge);
}

void SolutionLayer::goOnToFeedback(Puzzle* puzzle) {
    // This comes first because the page stays on the stage during the turn, when a second reply
    // would add another feedback page.
    common::stopInput(this);
    const Vec2 way(-visibleWidth(), 0);
    // Moved one width to the right of its place, the new page ends exactly there after the move by
    // `way`.
    Node* next = nodehelper::set(flow()->addFeedbackLayer(puzzle))->addpos(-way)->get();
    common::answerAfter(next, 0.5f);
    addTurningEdge(next);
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
