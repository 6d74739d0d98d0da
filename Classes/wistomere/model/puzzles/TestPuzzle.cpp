/*
 * Plays a small story of its own: a node moves while a short update action reports its progress,
 * and reports above zero are checked against the timeline's clock. tell() sets lastSeen_ before
 * the story runs, because check() compares each such report with the one before.
 */
#include "wistomere/model/puzzles/TestPuzzle.h"

#include "wistomere/model/Builders.h"

#include <cmath>

namespace wistomere {

bool almostEqual(float a, float b) { return std::abs(a - b) <= 1e-6f; }

bool TestPuzzle::tell() {
    timeline_->setGradientLayerVisible(false);
    Unit time;
    SceneLoadContext* scene = timeline_->createScene(false, false);
    if (!addNodeDefinition("definitions/puzzle-test-1-1.txt", scene, time)) return false;
    Node* man = scene->getNode("arab");
    if (!man) return false;

    timeline_->addActionEntry(man, actionhelper::newaction()->moveby(1, Vec2(100, 0))->easeexpin()->getaction(),
                              time += 1);
    lastSeen_ = 1;
    timeline_->addActionEntry(
        man, actionhelper::newaction()->updatefunc(0.1f, [this](float progress) { check(progress); })->getaction(),
        time, true);
    return endStory(time += 10);
}

void TestPuzzle::check(float progress) {
    if (progress <= 0) return;
    // The update starts at second 1 and lasts 0.1, so a progress of 0.5 stands for second 1.05.
    const float seen = 1 + 0.1f * progress;
    Assertion::make(seen == 1 || progress == 1 || almostEqual(seen, timeline_->getCurrentTime()) ||
                    IntervalTimelineEntry::isChangedBetween(1, 1.1f, lastSeen_, seen));
    lastSeen_ = seen;
}

}  // namespace wistomere
