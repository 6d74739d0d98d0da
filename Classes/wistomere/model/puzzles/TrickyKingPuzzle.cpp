/*
 * Lays out a whole story on the timeline before it plays. tell() moves one running time forward
 * from sentence to sentence and hangs effects, entrances and exits on it, while the poses of the
 * figures are given at the end in fixed seconds. The helpers take the moment from tell() and only
 * add entries, so the order of the calls decides what falls together with which sentence.
 */
#include "wistomere/model/puzzles/TrickyKingPuzzle.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

bool TrickyKingPuzzle::tell() {
    Unit time;
    SceneLoadContext* scene = openScene(1, time,
                                        {"knight2", "knight7", "knight5", "knight6", "knight8", "king", "kingOnBalcony",
                                         "princess", "knight", "ideaBulb", "angerLightening1", "angerLightening2",
                                         "angerLightening3", "angerLightening4", "angerLightening5"});
    if (!scene) return false;
    // Moves the time on by 5 seconds before it adds the sentence, so what is added after a call
    // starts together with that sentence.
    const auto say = [&](const char* sentence) { addBubbleActionEntry(sentence, time += 5, 2); };
    Node* king = nodehelper::set(scene->getNode("king"))->visible(false)->get();
    Node* knight = scene->getNode("knight");
    Node* bulb = scene->getNode("ideaBulb");

    say("There was a king who was known to be a tricky logician and had a beautiful daughter.");
    showSuitors(scene, time);
    say("When the time came for her to get married, the king invited many knights to the Castle.");

    // The effect starts a quarter of a second before the two pictures of the king change places.
    // That quarter stays in the time and shifts all that follows, unlike the one for the bulb
    // below.
    addEffect(scene, "effect1", time, king);
    timeline_->addNodeVisibilityEntry(king, true, time += 0.25f);
    timeline_->addNodeVisibilityEntry(scene->getNode("kingOnBalcony"), false, time);
    bringKnight(knight, time + 1);
    say("After a difficult tournament one candidate remained to become the princess' husband and said...");
    say("The wedding will happen on one of the days next week but no later than next Saturday.");

    addEffect(scene, "effect2", time, bulb);
    timeline_->addNodeVisibilityEntry(bulb, true, time + 0.25f);
    say("The king gave one condition: the knight cannot know about the day of the wedding before the morning of the "
        "wedding and...");
    addLightnings(scene, time, 7);
    say("each morning of the week the king shall meet with the knight and inform him whether the wedding will happen "
        "on that same day");
    const Unit departure = time + 2;
    sendKnightAway(knight, departure);
    say("After hearing that the knight immediately hopped on this horse and rode off from the castle without a "
        "farewell.");

    // These seconds don't move with the time above: 15.25 is the third sentence, after 5 + 5 +
    // 0.25 + 5. Whoever shifts a sentence must shift its cues too.
    direct(king, "standing",
           {{15.25f, "talk"}, {20.25f, "sly"}, {25.25f, "talk"}, {30.25f, "standing"}, {34.25f, "gloat"}});
    direct(knight, "gallop", {{12, "standing"}, {21.5f, "ponder"}, {25.25f, "angry"}, {32.25f, "gallop"}});
    direct(scene->getNode("princess"), "standing", {{5, "wave"}, {15.25f, "standing"}, {33, "weep"}});
    return endStory(departure + 12);
}

// Four look up over the lower edge, one after the other; the fifth comes down on a rope.
void TrickyKingPuzzle::showSuitors(SceneLoadContext* scene, Unit time) {
    constexpr std::pair<const char*, float> SUITORS[] = {
        {"knight2", 1}, {"knight7", 1}, {"knight5", 1}, {"knight6", 1}, {"knight8", -1}};
    for (const auto& [name, upwards] : SUITORS) {
        Node* suitor = scene->getNode(name);
        // A suitor 200 high with upwards 1 is put 200 below its place in the drawing and rises by
        // 200 to reach it; with -1 it starts 200 above. The reversed action takes it back out.
        const Vec2 way(0, upwards * nodehelper::height(suitor));
        nodehelper::set(suitor)->addpos(-way);
        engine::Action* appear = actionhelper::newaction()->moveby(0.5f, way)->easesineinout()->getaction();
        timeline_->addActionEntry(suitor, appear, time, true);
        timeline_->addActionEntry(suitor, appear->reverse(), time + 4);
    }
}

void TrickyKingPuzzle::bringKnight(Node* knight, const Unit& at) {
    // Set back by as much as the move brings it forward, so it comes to rest where the drawing has
    // it.
    nodehelper::set(knight)->addx(-200);
    timeline_->addNodeVisibilityEntry(knight, true, at);
    timeline_->addActionEntry(knight, actionhelper::newaction()->moveby(1, Vec2(200, 0))->easecubicout()->getaction(),
                              at);
}

void TrickyKingPuzzle::sendKnightAway(Node* knight, const Unit& at) {
    timeline_->addActionEntry(knight, actionhelper::newaction()->moveby(2, Vec2(300, -200))->easecubicin()->getaction(),
                              at);
    // The scale is read now, while the story is built: a knight at 0.5 grows to 0.55. Move, growth
    // and hiding share the 2 seconds.
    timeline_->addActionEntry(
        knight, actionhelper::newaction()->scaleto(2, knight->getScale() * 1.1f)->easecubicin()->getaction(), at);
    timeline_->addNodeVisibilityEntry(knight, false, at + 2);
}

}  // namespace wistomere
