#pragma once

#include "engine/scene/Sprite.h"

namespace engine {

// Shows a part of a sprite, growing clockwise from the top like a clock's hand.
class ProgressTimer : public Node {
public:
    static ProgressTimer* create(Sprite* sprite);
    bool initWithSprite(Sprite* sprite);

    void setPercentage(float percent);  // 0 to 100, clamped
    float getPercentage() const { return percent_; }
    void setReverseDirection(bool reverse) { reverse_ = reverse; }
    void setSprite(Sprite* sprite);
    Sprite* getSprite() const { return sprite_; }
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    RefPtr<Sprite> sprite_;
    float percent_ = 0;
    bool reverse_ = false;
};

}  // namespace engine
