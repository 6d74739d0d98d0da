/*
 * Lays a bar story on the timeline: four guests are served one after another, the bartender
 * reports a poisoned bottle, and the antidote goes round until the question about the last guest.
 * tell() opens the scene and hands one time cursor through the chapters. Each of them moves it on,
 * so their order is the order of the story, and a longer chapter pushes back what follows. The
 * animations link up as well: a chapter names as the old animation the one in which the chapter
 * before left the figure.
 */
#include "wistomere/model/puzzles/DrinkBarPuzzle.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

namespace {

// All that moves when the view turns to the door.
const std::vector<std::string> BAR_ROOM = {"door",   "bartender", "bottle1", "bottle2", "glass1",
                                           "glass2", "glass3",    "glass4",  "curtain", "counter",
                                           "bg",     "guest1",    "guest2",  "guest3",  "guest4"};

// One row for each guest, in the order of serving. The second row of a bottle starts from the
// picture that the first one left, so rows can't be swapped without breaking that chain.
constexpr struct {
    const char* bottle;
    const char* before;
    const char* after;
} POURINGS[] = {
    {"bottle1", "puzzles/puzzle3/bottleFull1.png", "puzzles/puzzle3/bottleMedium1.png"},
    {"bottle1", "puzzles/puzzle3/bottleMedium1.png", "puzzles/puzzle3/bottleLow1.png"},
    {"bottle2", "puzzles/puzzle3/bottleFull2.png", "puzzles/puzzle3/bottleMedium2.png"},
    {"bottle2", "puzzles/puzzle3/bottleMedium2.png", "puzzles/puzzle3/bottleLow2.png"},
};

// One row for each guest, from the first to the last. A wayToNext of 0 ends the round in
// handOutAntidote(), so it belongs in the last row alone; the third gap is 1.5 times as wide as
// the first.
constexpr struct {
    const char* text;
    const char* animation;
    float wayToNext;  // in distances of the first two guests
} FATES[] = {
    {"First guest takes the antidote and survives", "survive", 1},
    {"Second guest takes the antidote and survives", "survive", 1},
    {"Third guest takes the antidote and dies", "die", 1.5f},
    {"Question: Should the last guest take the antidote?", "hesitate", 0},
};

Node* guestOf(SceneLoadContext* scene, int number) { return scene->getNode("guest" + std::to_string(number)); }

}  // namespace

bool DrinkBarPuzzle::tell() {
    Unit time;
    auto cast = BAR_ROOM;
    cast.emplace_back("speechBubble1");
    SceneLoadContext* scene = openScene(1, time, cast);
    if (!scene) return false;

    addBubbleActionEntry("There are two bottles on the counter, one with whiskey and another with scotch.", Unit(1, 4),
                         2);
    time = 4;
    for (int guest = 1; guest <= 4; ++guest) serveGuest(scene, guest, time);
    bringBadNews(scene, time);
    handOutAntidote(scene, time);
    return endStory(time);
}

// Moves the cursor on by 6.5 seconds, 1.5 for the turn to the door and 5 for the rest. With the
// start at 4, the guests begin at 4, 10.5, 17 and 23.5, and the bad news at 30.
void DrinkBarPuzzle::serveGuest(SceneLoadContext* scene, int number, Unit& time) {
    const auto room = scene->getNodes(BAR_ROOM);
    engine::Action* pan =
        actionhelper::newaction()->moveby(1.5f, Vec2(0.4f * visibleWidth(), 0))->easeexpinout()->getaction();
    timeline_->addActionEntry(room, pan, time, true);

    // The drink is poured while everybody looks at the door.
    const auto& pouring = POURINGS[number - 1];
    timeline_->addSpriteImageSwapEntry(scene->getNode(pouring.bottle), pouring.before, pouring.after, time);
    addBubbleActionEntry(
        number == 1 ? "A guest comes and orders one drink." : "Another guest comes and orders one drink.", time + 4, 1);

    const float way = 1.2f * visibleWidth();
    // Guest and glass are first put away from their drawn places by just as much as their actions
    // move them later, so they end up where the drawing has them. The two distances of each pair
    // must stay equal.
    Node* guest = nodehelper::set(guestOf(scene, number))->addx(-way)->get();
    Node* glass = nodehelper::set(scene->getNode("glass" + std::to_string(number)))->addx(150)->get();
    const Unit entrance = time - 0.5f;
    timeline_->addNodeVisibilityEntry(guest, true, entrance);
    timeline_->addNodeVisibilityEntry(glass, true, entrance);
    timeline_->addActionEntry(glass, actionhelper::newaction()->moveby(1, Vec2(-150, 0))->easesineout()->getaction(),
                              entrance);
    timeline_->addActionEntry(guest, actionhelper::newaction()->moveby(2, Vec2(way, 0))->getaction(), entrance);
    timeline_->addChangeAnimationEntry(guest, "walk", "standing", time + 1.4f, true);  // he stands as he arrives
    Unit back = time + 0.5f;
    // The same move backwards, so the room is at its drawn place again before the next guest's
    // turn to the door. The cursor stays, as the following times count from the end of the first
    // turn.
    timeline_->addActionEntry(room, pan->reverse(), back, false);

    const float now = time.getCurrentValue();
    timeline_->addGradientFadeIn(Unit(now + 3, 0.25f));
    addCenterLabelActionEntry(stringhelper::get("captions", "later"), Unit(now + 3, 2));
    // The glass empties between the fade in at 3 seconds and the fade out at 4.75, so nobody is
    // seen drinking.
    timeline_->addSpriteImageSwapEntry(glass, "puzzles/puzzle3/glassFull.png", "puzzles/puzzle3/glassEmpty.png",
                                       time + 4);
    timeline_->addGradientFadeOut(Unit(now + 4.75f, 0.25f));
    time += 5;
}

void DrinkBarPuzzle::bringBadNews(SceneLoadContext* scene, Unit& time) {
    Node* bartender = scene->getNode("bartender");
    // Falls into the last guest's fade, a second before this chapter starts.
    timeline_->addActionEntry(bartender, actionhelper::newaction()->moveby(0.25f, Vec2(150, 0))->getaction(), time - 1);
    addBubbleActionEntry("All of a sudden, the bartender storms in with bad news.", time += 4, 2);
    const float storms = time.getCurrentValue();
    timeline_->addActionEntry(
        bartender, actionhelper::newaction()->moveby(0.75f, Vec2(-150, 0))->easeexpinout()->getaction(), time, true);
    // Counted from the moment he storms in: with the chapter's start at 30 that is 34, so he is
    // alarmed from 29, when he steps aside, walks from 34 and talks from 34.55. The guests take
    // fright one after another, from 35.8 to 36.4.
    direct(bartender, "standing", {{storms - 5, "alarmed"}, {storms, "walk"}, {storms + 0.55f, "talk"}});
    for (int number = 1; number <= 4; ++number) {
        direct(guestOf(scene, number), "standing", {{storms + 1.6f + 0.2f * static_cast<float>(number), "worried"}});
    }

    addSpeechBubble(scene->getNode("speechBubble1"), time + 9);
    labelhelper::font(QUOTE_FONT);
    addBubbleActionEntry("Sorry, one of the bottles was poisoned! You will die unless you take the antidote...",
                         time += 5, 1.5f);
    labelhelper::font(QUOTE_FONT);
    addBubbleActionEntry("...however if you were not poisoned and take it you will also die!", time += 5, 1);
}

void DrinkBarPuzzle::handOutAntidote(SceneLoadContext* scene, Unit& time) {
    Node* bartender = scene->getNode("bartender");
    // serveGuest() has shifted both guests by the same way already, so the difference is still
    // that of their drawn places.
    const float distance = guestOf(scene, 2)->getPositionX() - guestOf(scene, 1)->getPositionX();
    direct(bartender, "talk", {{time.getCurrentValue(), "offer", false}});
    for (int number = 1; const auto& fate : FATES) {
        time += 1;
        timeline_->addChangeAnimationEntry(guestOf(scene, number++), "worried", fate.animation, time - 0.3f, false);
        addBubbleActionEntry(fate.text, time += 3, 1);
        if (fate.wayToNext == 0) break;

        // He walks for the half second that the move takes and then offers again, which is the
        // state that the next round expects as the old one.
        direct(bartender, "offer", {{time.getCurrentValue(), "walk"}, {time.getCurrentValue() + 0.5f, "offer", false}});
        timeline_->addActionEntry(
            bartender,
            actionhelper::newaction()->moveby(0.5f, Vec2(fate.wayToNext * distance, 0))->easeexpinout()->getaction(),
            time, true);
    }
}

}  // namespace wistomere
