#pragma once

#include "engine/skeleton/SkeletonNode.h"

#include <map>

namespace wistomere {

class Timeline;

// A person or an animal in a story. Its pose is worked out from the story's time, so it is the same whether the story
// was played or dragged there.
class Figure : public engine::SkeletonNode {
public:
    struct Cue {
        std::string animation;
        bool loop = true;
    };

    // From PATH.json and PATH.atlas, as large as its pose. Its own time begins at the story's `entrance`.
    static Figure* create(const std::string& path, const Timeline* timeline, float entrance);

    // Times are those of the story.
    void setFirstAnimation(const std::string& name) { addCue(entrance_, {name}); }
    void addCue(float time, const Cue& cue);
    void removeCue(float time);
    void setPaceFrom(float time, float pace) { paces_[time] = pace; }  // multiplied with the time scale

    // While the player acts, people move by the clock of the day: so many seconds after the animation has begun.
    void perform(const std::string& animation, float seconds);
    void followStory();  // again
    // Draws it beside its node, which is in its place already. In the node's own space.
    void setAside(const engine::Vec2& offset) { aside_ = offset; }

    void update(float) override;
    void draw(engine::Renderer* renderer, const engine::Mat4& transform, std::uint32_t flags) override;

private:
    float secondsActed(float from, float to) const;

    const Timeline* timeline_ = nullptr;  // steps it, and so outlasts its updates
    float entrance_ = 0;
    std::map<float, Cue> cues_;
    std::map<float, float> paces_;
    engine::Vec2 aside_;
    bool performs_ = false;
};

}  // namespace wistomere
