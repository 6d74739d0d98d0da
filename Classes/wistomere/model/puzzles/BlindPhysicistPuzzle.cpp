/*
 * Tells a story in two scenes. tell() lays the spoken lines end to end on a running time, while
 * getBitten() sets the action of the first scene at fixed seconds. The two don't adjust to each
 * other, so a change in the length of a line leaves the bite where it was.
 */
#include "wistomere/model/puzzles/BlindPhysicistPuzzle.h"

#include "wistomere/model/Builders.h"
#include "wistomere/model/timeline/Figure.h"

namespace wistomere {

bool BlindPhysicistPuzzle::tell() {
    Unit time;
    int line = 0;
    // The recordings are numbered from 2.
    const auto say = [&](float seconds, float typing) {
        ++line;
        addBubbleAndAudioActionEntry(std::to_string(line), std::to_string(line + 1), time += seconds, typing);
    };

    SceneLoadContext* scene =
        openScene(1, time,
                  {"physicist", "snake", "physicistWhenBitten", "angerLightening1", "angerLightening2",
                   "angerLightening3", "angerLightening4", "angerLightening5"});
    if (!scene || !getBitten(scene)) return false;
    say(5, 1);
    say(3, 1);
    say(7, 2);

    scene = openScene(2, time, {"physicist"});
    if (!scene) return false;
    for (const float seconds : {8.0f, 6.5f, 8.0f, 3.5f}) say(seconds, 2);
    // The previous value is where the last line begins, so he starts to think with it.
    direct(scene->getNode("physicist"), "fret", {{time.getPreviousValue(), "think"}});
    return endStory(time);
}

bool BlindPhysicistPuzzle::getBitten(SceneLoadContext* scene) {
    auto* physicist = dynamic_cast<Figure*>(scene->getNode("physicist"));
    const auto* spot = scene->getIllustratorNodeDefinition("physicistWhenBitten");
    if (!Assertion::make(physicist && spot)) return false;
    // The spot is only a mark to read a position from. He stops a quarter of his width to the
    // right of it.
    const Vec2 way = spot->getPosition() + Vec2(nodehelper::width(physicist) / 4, 0) - physicist->getPosition();

    // Sets off at 2 and arrives at 6.75, the moment of the bite: the snake's attack ends, the
    // lightning starts and his pose changes then.
    timeline_->addActionEntry(physicist, actionhelper::newaction()->moveby(4.75f, way)->getaction(), Unit(2));
    direct(scene->getNode("snake"), "idle", {{6.25f, "attack"}, {6.75f, "idle"}});
    addLightnings(scene, Unit(6.75f), 3);

    // He turns round and runs back, twice as fast until he is nearly there.
    timeline_->addFunctionEntry([physicist](bool reverse) { physicist->setFlippedX(reverse); }, Unit(8.05f));
    physicist->setPaceFrom(8.05f, 2);
    physicist->setPaceFrom(9.3f, 1);
    // The same way back in 1.5 seconds, so he arrives at 9.55, when he is winded.
    timeline_->addActionEntry(physicist, actionhelper::newaction()->moveby(1.5f, -way)->getaction(), Unit(8.05f));
    direct(physicist, "standing",
           {{2, "walk"}, {6.75f, "bitten"}, {8.05f, "run"}, {9.55f, "winded"}, {9.8f, "knee", false}});
    return true;
}

}  // namespace wistomere
