#pragma once

#include "wistomere/model/puzzles/Crossing.h"
#include "wistomere/model/timeline/Figure.h"

#include <vector>

namespace wistomere {

// The six at the gorge, who are alive while the player thinks: they hop into the basket and out of it, take fright when
// a move would leave rescuers outnumbered, and cheer when all are across.
class CliffParty {
public:
    explicit CliffParty(const Crossing& crossing) : crossing_(crossing) {}

    void join(Figure* figure);  // in the order of the people of the crossing; the story holds it
    void live(float dt);
    void followStory();  // until they live again

    // The figure is in its new place already, so that the next tap finds it. Only what is drawn takes its time.
    void hop(int person, const engine::Vec2& fromOnScreen);
    void frighten(int refused, float seconds);  // those who would stand together without the refused move
    void calmDown() { alarmSeconds_ = 0; }
    void cheer(int last);  // it begins with the last one who has come across
    void stopCheering() { cheering_ = -1; }
    float getCheering() const { return cheering_; }  // seconds; below 0 while they don't

private:
    struct Member {
        Figure* figure = nullptr;
        engine::Vec2 hopFrom{};  // in the figure's own space
        float hopSeconds = 0;    // that are left of a hop
    };

    std::pair<const char*, float> actOf(int person) const;  // an animation, and the seconds since it began
    bool isAlarmed(int person) const;

    const Crossing& crossing_;
    std::vector<Member> members_;
    float secondsAlive_ = 0;
    float cheering_ = -1;
    int lastAcross_ = 0;
    int refused_ = Crossing::EMPTY;
    float alarmSeconds_ = 0;  // that are left of their fright
};

}  // namespace wistomere
