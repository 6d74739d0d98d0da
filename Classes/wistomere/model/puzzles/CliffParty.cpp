/*
 * Animates the people while the player is solving. Frame by frame, live() asks actOf() for each
 * one's pose and adds the offset of a hop, while separate clocks run for cheer and fright. People
 * are known by the order in which they joined, which has to be their order in crossing_.
 * followStory() clears hops and fright and gives the figures back to the story.
 */
#include "wistomere/model/puzzles/CliffParty.h"

#include <algorithm>
#include <cmath>

namespace wistomere {

using engine::Vec2;

namespace {

constexpr float HOP_SECONDS = 0.35f;
constexpr float HOP_HEIGHT = 26;
constexpr float CATCHES_ON = 0.08f;  // seconds that the cheer takes from each to the next
constexpr float JUMP_SECONDS = 0.55f;
constexpr int JUMPS = 3;

}  // namespace

void CliffParty::join(Figure* figure) { members_.push_back({.figure = figure}); }

void CliffParty::live(float dt) {
    secondsAlive_ += dt;
    // Below 0 nobody is cheering, and the clock stands still until cheer() sets it to 0.
    if (cheering_ >= 0) cheering_ += dt;
    for (int person = 0; person < std::ssize(members_); ++person) {
        // Binds the fields of Member by position, so their order matters.
        auto& [figure, hopFrom, hopSeconds] = members_[person];
        const auto [animation, seconds] = actOf(person);
        figure->perform(animation, seconds);
        hopSeconds = std::max(0.0f, hopSeconds - dt);
        const float left = hopSeconds / HOP_SECONDS;
        // left falls from 1 to 0, so the offset shrinks to nothing while the arc rises to 26
        // halfway and is 0 at both ends.
        figure->setAside(hopFrom * left + Vec2(0, 4 * HOP_HEIGHT * left * (1 - left)));
    }
    alarmSeconds_ = std::max(0.0f, alarmSeconds_ - dt);
}

void CliffParty::followStory() {
    calmDown();
    for (Member& member : members_) {
        member.hopSeconds = 0;
        member.figure->followStory();
    }
}

void CliffParty::hop(int person, const Vec2& fromOnScreen) {
    Member& member = members_[person];
    // Needs the figure at its new place already, because the old spot is expressed relative to it.
    member.hopFrom = member.figure->convertToNodeSpace(fromOnScreen);
    member.hopSeconds = HOP_SECONDS;
}

void CliffParty::frighten(int refused, float seconds) {
    refused_ = refused;
    alarmSeconds_ = seconds;
}

void CliffParty::cheer(int last) {
    lastAcross_ = last;
    cheering_ = 0;
}

std::pair<const char*, float> CliffParty::actOf(int person) const {
    if (isAlarmed(person)) return {crossing_.people[person].isRescuer ? "calm" : "panic", secondsAlive_};
    const int distance = std::abs(person - lastAcross_);
    // The last one across starts when his hop is over, at 0.35 seconds, and somebody two places
    // away at 0.51.
    const float cheering = cheering_ - HOP_SECONDS - CATCHES_ON * static_cast<float>(distance);
    // The 0.7 for each person keeps them from standing in step.
    if (cheering_ < 0 || cheering < 0) return {"standing", secondsAlive_ + 0.7f * static_cast<float>(person)};
    if (cheering < JUMPS * JUMP_SECONDS) return {"cheer", cheering};
    return {"wave", cheering};
}

// Those who would stand together on the basket's cliff, if the move hadn't been refused.
bool CliffParty::isAlarmed(int person) const {
    if (alarmSeconds_ <= 0) return false;
    const bool isAshore = crossing_.seatOf(person) == Crossing::EMPTY;
    // If he is seated, he was about to step ashore among the others; if he is ashore, he was about
    // to leave them.
    if (person == refused_) return !isAshore;
    return isAshore && crossing_.people[person].onStartSide == crossing_.basketAtStartSide;
}

}  // namespace wistomere
