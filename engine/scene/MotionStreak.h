#pragma once

#include "engine/render/Texture.h"
#include "engine/scene/Node.h"

#include <vector>

namespace engine {

// The fading trail behind something quick. Give it the thing's position in every frame: the head goes there, and what
// it has left behind stays where it is in the parent. It begins at the first position that it is given.
class MotionStreak : public Node {
public:
    // A new point is laid down each `minSegment` units and has faded after `fadeSeconds`. The picture's width lies
    // across the trail and its top at the head.
    static MotionStreak* create(float fadeSeconds, float minSegment, float stroke, const ColorRgb& color,
                                const std::string& file);
    static MotionStreak* create(float fadeSeconds, float minSegment, float stroke, const ColorRgb& color,
                                Texture* texture);  // null: plain colour

    using Node::setPosition;
    void setPosition(const Vec2& position) override;
    void reset();  // wipes the trail; it begins afresh at the next position
    // The thing has gone: its trail narrows to a point there, and has faded after so many seconds.
    void runDry(float seconds);

    void update(float dt) override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    struct Point {
        Vec2 position;  // in the parent
        float age = 0;  // seconds
    };

    RefPtr<Texture> texture_;
    float fadeSeconds_ = 1;
    float minSegment_ = 1;
    float stroke_ = 1;
    float drySeconds_ = 0;  // 0 while it is fed
    float dryFor_ = 0;
    std::vector<Point> points_;  // from the tail to the head, which is the last; empty before it begins
};

}  // namespace engine
