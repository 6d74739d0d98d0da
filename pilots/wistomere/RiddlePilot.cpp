/*
 * Plays the puzzles one after the other, each from the list and back to it, since open() can only
 * start there. A step taps or drags, then mostly waits for a named node, and the first step that
 * fails makes the whole chain false. Buttons go through press(), which waits out wipes, while
 * cards, people and stars are tapped at a point worked out from their size.
 */
#include "pilots/wistomere/RiddlePilot.h"

#include "wistomere/controller/Running.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/puzzles/CliffHangerPuzzle.h"
#include "wistomere/view/screens/StarRatingComponent.h"

#include <sstream>

namespace wistomere {

namespace {

// Puzzle numbers, counted from 1, whose way to the question differs from the others' in
// playThrough().
constexpr int GATES = 2, GORGE = 4;
// As the answer has it. Tourists never outnumber the rescuers, not even where there are none.
constexpr const char* SHORTEST_CROSSING =
    "toursit-male rescuer1 > rescuer1 > toursit-female1 > toursit-female1 > rescuer2 > rescuer2 > "
    "tourist-female2 > tourist-female2 > rescuer3 > rescuer3 toursit-male";

// The share runs over the node's own size: {0.4, 0.35} of a node 200 wide and 100 high is the
// point (80, 35) in it.
Vec2 pointOf(const Node* node, const Vec2& share) {
    return node->convertToWorldSpace(Vec2(node->getContentSize()) * share);
}

const pilots::Licence<RiddlePilot> LICENCE("wistomere");

}  // namespace

bool RiddlePilot::reachGoal() {
    for (int puzzle = 1; puzzle <= AppSession::PUZZLE_COUNT; ++puzzle) {
        if (!playThrough(puzzle)) return false;
    }
    return true;
}

bool RiddlePilot::playOn() {
    return open(1) && player.untilShown("question", 45) && press("menu") && player.untilShown("puzzleList");
}

// Nothing is kept of the puzzles, but whoever knows how to wind a story isn't told again.
bool RiddlePilot::findsProgress() {
    if (!open(1, true)) return false;
    const auto* stars = static_cast<StarRatingComponent*>(player.find("how-like"));
    if (stars->getRating() != 80 || !press("continue") || !open(1)) return false;
    player.tap(player.middle());
    return player.untilShown("pause", 1);
}

bool RiddlePilot::beginPlay() { return player.start() && open(1) && player.untilUncovered(); }

bool RiddlePilot::open(int puzzle, bool ratingsOnly) {
    if (!player.untilShown("puzzleList")) return false;
    const Rect screen = safeRect();
    const Vec2 middle = screen.origin + Vec2(screen.size) / 2;
    player.seconds(2.5f);  // the list rises, and a banner may lie on it
    for (int tries = 0; tries < 12; ++tries) {
        const auto cardOf = [&](int number) { return player.find("puzzle" + std::to_string(number)); };
        // Needs at least one card to exist, which is why the list is awaited first.
        int highest = 1;  // that exists: a list makes only the cards near its middle
        while (!cardOf(highest)) ++highest;
        const Node* card = cardOf(puzzle);
        // A card that isn't made yet gets a height far off the screen, on the side where it must
        // lie. With cards 4 to 6 there, puzzle 2 counts as above (1000) and puzzle 8 as below
        // (-1000).
        const Vec2 at =
            card ? pointOf(card, {ratingsOnly ? 0.9f : 0.4f, 0.35f}) : Vec2(0, puzzle < highest ? 1000 : -1000);
        if (at.y > screen.getMinY() + 10 && at.y < screen.getMaxY() - 30) {
            player.tap(at);
            return player.untilShown(ratingsOnly ? "feedback" : "menu", 2);
        }
        // The finger goes from middle - half to middle + half, 90 units up for a card that is too
        // low and 90 down for one too high. The next try looks the cards up anew, as scrolling
        // changes which ones exist.
        const Vec2 half(0, at.y < middle.y ? 45 : -45);
        player.drag(middle - half, middle + half, 30);
        player.seconds(1.5f);
    }
    return false;
}

bool RiddlePilot::windTo(const std::string& screen) {
    const Rect area = safeRect();
    for (int drags = 0; drags < 30 && !player.find(screen); ++drags) {
        player.drag({area.getMaxX() - 60, area.getMidY()}, {area.getMinX() + 60, area.getMidY()}, 12);
        player.seconds(1);
    }
    // Looks once more, because the thirtieth drag may be the one that brings it.
    return player.find(screen);
}

bool RiddlePilot::playThrough(int puzzle) {
    if (!open(puzzle)) return false;
    // Each branch is true when it fails. The gorge needs no winding to the question, as the second
    // hint tap in askForHelp() leads there.
    if (puzzle == GORGE   ? !crossTheGorge() || !askForHelp()
        : puzzle == GATES ? !press("facts/back")
                          : !windTo("question"))
        return false;
    if (!press("summary") || !player.untilShown("facts") || !press("facts/back")) return false;
    if (puzzle == 1) {
        if (!press("hint") || !player.untilShown("hintTour") || !player.untilGone("hintTour")) return false;
        if (!windTo("question")) return false;
    }
    // Odd puzzles answer yes and even ones no, whatever is right: the solution has already been
    // shown.
    return press("show-solution") && player.untilShown("solution", 12) && press(puzzle % 2 ? "yes" : "no") && rate();
}

bool RiddlePilot::crossTheGorge() {
    if (!windTo("undo")) return false;
    player.seconds(1);
    const Crossing& crossing = static_cast<CliffHangerPuzzle*>(running::model().getPuzzle())->getCrossing();
    // A trial boarding that is taken back. The first seat must be empty again before the real
    // crossing starts.
    if (!ferry("tourist-female2") || !press("undo") || crossing.seats[0] != Crossing::EMPTY) return false;
    return ferry(SHORTEST_CROSSING) && crossing.isEverybodyAcross();
}

// At first the hint tells the rule. The second tap leads to the question.
bool RiddlePilot::askForHelp() {
    player.seconds(1);
    if (!press("show-hint")) return false;
    player.seconds(1);
    return press("show-hint") && player.untilShown("question");
}

bool RiddlePilot::ferry(const std::string& taps) {
    std::istringstream names(taps);
    for (std::string name; names >> name;) {
        const bool basket = name == ">";
        // The names must be spelled just as the nodes are, or nothing is found and the ferry
        // stops. Each node is looked up right before its tap, since earlier taps may have moved
        // it.
        const Node* node = player.find(basket ? "backset" : name);
        if (!node) return false;
        const Vec2 at = pointOf(node, {0.5f, basket ? 0.25f : 0.8f});
        if (!visibleRect().containsPoint(at)) return false;
        player.tap(at);
        player.seconds(basket ? 1.1f : 0.1f);
    }
    return true;
}

bool RiddlePilot::rate() {
    if (!player.untilShown("feedback")) return false;
    player.seconds(0.6f);
    // findsProgress() reads the first of these ratings back for puzzle 1, so moving this point can
    // change the value it expects.
    for (const char* stars : {"how-like", "how-hard"}) player.tap(pointOf(player.find(stars), {0.45f, 0.5f}));
    return press("continue") && player.untilShown("puzzleList");
}

bool RiddlePilot::press(const std::string& button) {
    return player.until([this] { return !running::controller().isWiping() && !player.find("arriving"); }) &&
           player.tap(button);
}

}  // namespace wistomere
