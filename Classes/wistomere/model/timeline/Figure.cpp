/*
 * Works out a figure's pose from the story's time instead of adding up frames. Cues say which
 * animation begins when, paces how fast it runs, and update() replays from the last two cues on
 * every call. perform() suspends this for an animation of its own until followStory() is called.
 */
#include "wistomere/model/timeline/Figure.h"

#include "wistomere/model/timeline/Timeline.h"

#include <algorithm>

namespace wistomere {

Figure* Figure::create(const std::string& path, const Timeline* timeline, float entrance) {
    auto* figure = engine::autoreleased(new Figure);
    figure->timeline_ = timeline;
    figure->entrance_ = entrance;
    figure->initWithFiles(path + ".json", path + ".atlas");
    figure->setContentSize(figure->getPoseBounds().size);
    return figure;
}

void Figure::addCue(float time, const Cue& cue) {
    cues_[time] = cue;
    update(0);
}

void Figure::removeCue(float time) {
    cues_.erase(time);
    update(0);
}

// Starts from pace 1 and corrects for each change: from 1 to 4 with pace 0.5 since 2, it is 3 -
// 0.5 * 2 = 2. Changes before the span count for all of it, later ones not at all.
float Figure::secondsActed(float from, float to) const {
    float seconds = to - from;
    float pace = 1;
    for (const auto& [time, next] : paces_) {
        seconds += (next - pace) * (to - std::clamp(time, from, to));
        pace = next;
    }
    return seconds;
}

void Figure::perform(const std::string& animation, float seconds) {
    performs_ = true;
    setAnimation(animation, true);
    setAnimation(animation, true);  // twice, so that it doesn't blend with itself
    // The base class is called directly, as the figure's own update() now does nothing.
    SkeletonNode::update(seconds);
}

void Figure::followStory() {
    performs_ = false;
    aside_ = {};
    update(0);
}

void Figure::draw(engine::Renderer* renderer, const engine::Mat4& transform, std::uint32_t flags) {
    SkeletonNode::draw(renderer, transform * engine::Mat4::translation(aside_.x, aside_.y), flags);
}

// Plays the last two cues anew: the one before may still be turning into the present one.
void Figure::update(float) {
    if (cues_.empty() || performs_) return;
    // Never earlier than the first cue, so there is always a present one to step back to.
    const float now = std::max(timeline_->getCurrentTime(), cues_.begin()->first);
    const auto present = std::prev(cues_.upper_bound(now));
    const auto before = present == cues_.begin() ? present : std::prev(present);

    // Begun twice, it doesn't blend with whatever was shown last.
    setAnimation(before->second.animation, before->second.loop);
    setAnimation(before->second.animation, before->second.loop);
    if (before != present) {
        SkeletonNode::update(secondsActed(before->first, present->first));
        setAnimation(present->second.animation, present->second.loop);
    }
    SkeletonNode::update(secondsActed(present->first, now));
}

}  // namespace wistomere
