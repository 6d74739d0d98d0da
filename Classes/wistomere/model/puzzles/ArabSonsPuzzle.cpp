/*
 * Tells a story as scenes laid one after another on the timeline. tell() hands one running time
 * through the scenes. Each opens its cast, colours it with dress() and advances the time with its
 * spoken lines, so the order of the calls is the order of the telling. A scene that can't be
 * opened ends the chain with false. Moves and changes of pose are tied to the lines by reading the
 * time before or after say() has advanced it.
 */
#include "wistomere/model/puzzles/ArabSonsPuzzle.h"

#include "wistomere/model/Builders.h"
#include "wistomere/model/timeline/Figure.h"

namespace wistomere {

namespace {

constexpr int CLOTH_GOLD = 0xDDC74A, CLOTH_RED = 0xBA4426, CLOTH_ORANGE = 0xF15C28;

void setPace(Node* node, float pace) {
    // A node that isn't a Figure is left as it is, and so is a null one, because the cast then
    // gives null.
    if (auto* figure = dynamic_cast<Figure*>(node)) figure->setTimeScale(pace);
}

}  // namespace

bool ArabSonsPuzzle::tell() {
    Unit time;
    // The solution leaves out the first two scenes, so the wise man then begins with a time that
    // no line has advanced.
    if (getMode() != Mode::Solution && !(fatherSetsTheRace(time) && sonsDawdle(time))) return false;
    return wiseManSpeaks(time) && sonsRace(time) && endStory(time);
}

bool ArabSonsPuzzle::fatherSetsTheRace(Unit& time) {
    auto* scene =
        openScene(1, time, {"cloudLeft", "cloudRight", "arabDad", "arabSon1", "arabSon2", "horse1", "horse2"});
    if (!scene) return false;
    dress(scene, "arabSon1", "arabSon2");
    move(scene->getNode("cloudLeft"), -visibleWidth() / 2, 10, time);
    move(scene->getNode("cloudRight"), -visibleWidth() / 2, 15, time);

    time += 1;
    // He is first put 200 to the left, so that the move by 200 ends at his own place in the scene.
    Node* father = nodehelper::set(scene->getNode("arabDad"))->addx(-200)->get();
    timeline_->addActionEntry(father, actionhelper::newaction()->moveby(1, Vec2(200, 0))->easeexpout()->getaction(),
                              time);
    say("1", time, 4, 2);
    say("2", time, 3, 2);

    addSoundEntry("3", time += 5, true);
    // One sound, two bubbles. The first gets three quarters of its 5 seconds, 3.75, and the second
    // what is left, 1.25, so that it ends with the sound's time.
    const float call = time.getPreviousValue();
    Unit share(call);
    addBubbleActionEntry("3-1", share += time.getDelta() * 0.75f, 1.5f);
    addBubbleActionEntry("3-2", share += time.getCurrentValue() - share.getCurrentValue(), 0.5f);

    addSoundEntry("4", time += 4, true);
    labelhelper::font(QUOTE_FONT);
    addBubbleActionEntry("4", time, 2);

    direct(father, "walk", {{1.35f, "standing"}, {call, "talk"}, {time.getPreviousValue(), "decree"}});
    for (Node* son : scene->getNodes({"arabSon1", "arabSon2"}))
        direct(son, "standing", {{time.getPreviousValue() + 2, "puzzled"}});
    return true;
}

bool ArabSonsPuzzle::sonsDawdle(Unit& time) {
    auto* scene = openScene(2, time, {"cloudLeft", "cloudRight", "arabSon1", "arabSon2", "horse1", "horse2"});
    if (!scene) return false;
    dress(scene, "arabSon1", "arabSon2");
    // Copied before the lines advance the time, so that the walk begins with the first of them.
    const Unit start = time;
    say("5", time, 4, 2);
    say("6", time, 5, 2);
    say("7", time, 6, 3);

    const float seconds = time.getCurrentValue() - start.getCurrentValue();
    for (Node* cloud : scene->getNodes({"cloudLeft", "cloudRight"})) move(cloud, -visibleWidth() / 2, seconds, start);
    // way is the distance for the whole scene: 300 in 15 seconds moves arabSon1 by 20 a second,
    // horse1 by only 10.
    constexpr struct {
        const char* name;
        float way;
        float pace;
    } WALKERS[] = {{"arabSon1", 300, 1}, {"arabSon2", 250, 0.9f}, {"horse1", 150, 1}, {"horse2", 200, 1}};
    for (const auto& walker : WALKERS) {
        move(scene->getNode(walker.name), walker.way, seconds, start);
        // Their steps are drawn for 15 seconds at full size.
        setPace(scene->getNode(walker.name), walker.pace * 15 / seconds / scene->scale);
    }
    return true;
}

bool ArabSonsPuzzle::wiseManSpeaks(Unit& time) {
    auto* scene = openScene(3, time, {"speechBubble", "arabSon1", "arabSon2", "horse1", "horse2"});
    if (!scene) return false;
    dress(scene, "arabSon1", "arabSon2");
    say(getMode() == Mode::Solution ? "1-solution" : "8", time, 5, 2);
    // The 1 and the 4 make up the 5 seconds of the line above, so they have to change with it.
    addSpeechBubble(scene->getNode("speechBubble"), Unit(time.getPreviousValue() + 1, 4));
    for (Node* son : scene->getNodes({"arabSon1", "arabSon2"}))
        direct(son, "puzzled", {{time.getCurrentValue() - 1.6f, "delighted"}});
    return true;
}

bool ArabSonsPuzzle::sonsRace(Unit& time) {
    auto* scene = openScene(4, time, {"horse1", "horse2"});
    if (!scene) return false;
    dress(scene, "horse2", "horse1");  // each rides his brother's horse
    const Unit start = time;
    say("9", time, 4, 2);
    // getDelta() still gives the 4 seconds of the line, so nothing may advance the time in
    // between. horse1 covers 125 a second, horse2 100.
    move(scene->getNode("horse1"), -500, time.getDelta(), start);
    move(scene->getNode("horse2"), -400, time.getDelta(), start);
    setPace(scene->getNode("horse1"), 1.2f);
    setPace(scene->getNode("horse2"), 1.1f);
    return true;
}

void ArabSonsPuzzle::say(const std::string& key, Unit& time, float seconds, float typing) {
    addBubbleAndAudioActionEntry(key, time += seconds, typing, true);
}

void ArabSonsPuzzle::move(Node* node, float x, float seconds, const Unit& at) {
    timeline_->addActionEntry(node, actionhelper::newaction()->moveby(seconds, Vec2(x, 0))->getaction(), at);
}

// In a hint, gold joins horse1 to the first son and red joins horse2 to the second. The race
// passes the names the other way round, so there the gold band is on horse2 and the gold saddle on
// horse1. In the other modes all saddles are red and all bands orange, which gives nothing away.
void ArabSonsPuzzle::dress(SceneLoadContext* scene, const char* firstSon, const char* secondSon) {
    const bool marked = getMode() == Mode::Hint;
    setSkeletonAttachementColor(scene->getNode("horse1"), "saddle_bottom", marked ? CLOTH_GOLD : CLOTH_RED);
    setSkeletonAttachementColor(scene->getNode("horse2"), "saddle_bottom", CLOTH_RED);
    setSkeletonAttachementColor(scene->getNode(firstSon), "head_band", marked ? CLOTH_GOLD : CLOTH_ORANGE);
    setSkeletonAttachementColor(scene->getNode(secondSon), "head_band", marked ? CLOTH_RED : CLOTH_ORANGE);
}

}  // namespace wistomere
