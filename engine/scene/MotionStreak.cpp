#include "engine/scene/MotionStreak.h"

#include "engine/render/Quad.h"
#include "engine/render/TextureCache.h"

#include <algorithm>

namespace engine {

MotionStreak* MotionStreak::create(float fadeSeconds, float minSegment, float stroke, const ColorRgb& color,
                                   const std::string& file) {
    return create(fadeSeconds, minSegment, stroke, color, TextureCache::get().add(file));
}

MotionStreak* MotionStreak::create(float fadeSeconds, float minSegment, float stroke, const ColorRgb& color,
                                   Texture* texture) {
    auto* streak = new MotionStreak;
    streak->texture_ = texture;
    streak->fadeSeconds_ = std::max(0.001f, fadeSeconds);
    streak->minSegment_ = minSegment;
    streak->stroke_ = stroke;
    streak->setColor(color);
    streak->scheduleUpdate();
    return created(streak, streak->init());
}

void MotionStreak::setPosition(const Vec2& position) {
    Node::setPosition(position);
    if (!points_.empty() && points_.back().position == getPosition()) return;
    // The head glides on until it is a whole segment from the point before. Of several positions between two updates
    // only the last counts: a streak is often made in one place and then put in another.
    const std::size_t count = points_.size();
    const bool glides =
        count > 0 && (points_.back().age == 0 ||
                      (count > 1 && points_.back().position.distance(points_[count - 2].position) < minSegment_));
    if (glides) points_.pop_back();
    points_.push_back({getPosition(), 0});
}

void MotionStreak::reset() {
    points_.clear();
    drySeconds_ = 0;
}

void MotionStreak::runDry(float seconds) {
    drySeconds_ = std::max(0.001f, seconds);
    dryFor_ = 0;
}

void MotionStreak::update(float dt) {
    if (drySeconds_ > 0 && (dryFor_ += dt) >= drySeconds_) reset();
    for (Point& point : points_) point.age += dt;
    // One point that has faded stays: the trail runs out towards it.
    auto tail = points_.begin();
    while (points_.end() - tail > 1 && tail[1].age >= fadeSeconds_) ++tail;
    points_.erase(points_.begin(), tail);
}

void MotionStreak::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const std::size_t count = points_.size();
    if (count < 2 || !renderer->isWorthDrawing(getDisplayedOpacity())) return;
    Vertex* quad = renderer->addQuads({texture_, Blend::Normal, getProgramState()}, static_cast<int>(count) - 1);
    Vec2 side;
    std::array<Vertex, 2> before;
    const float dry = drySeconds_ > 0 ? dryFor_ / drySeconds_ : 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 way = points_[std::min(i + 1, count - 1)].position - points_[i > 0 ? i - 1 : 0].position;
        const Vec2 left = way.normalized().perpendicular() * (stroke_ / 2);
        if (left != Vec2()) side = left.dot(side) < 0 ? -left : left;  // no twist where the trail turns back

        // The point reaches further back the longer the trail has been dry.
        const float beforeHead = points_[i].age - points_.back().age;
        const float width = dry > 0 ? std::min(beforeHead / (2 * dryFor_), 1.0f) : 1;
        const float faded = std::min(points_[i].age / fadeSeconds_ + dry, 1.0f);
        const ColorRgba color = premultiplied(getDisplayedColor(), int(float(getDisplayedOpacity()) * (1 - faded)));
        const auto corner = [&](const Vec2& offset, float u) {
            const Vec2 own = points_[i].position - getPosition() + offset;
            const Vec3 at = transform.transformPoint(Vec3(own.x, own.y, 0));
            return Vertex{at.x, at.y, at.z, color, u, faded};
        };
        const std::array edge = {corner(side * width, 0), corner(-side * width, 1)};
        if (i > 0) quad = std::ranges::copy(edge, std::ranges::copy(before, quad).out).out;
        before = edge;
    }
}

}  // namespace engine
