#pragma once

#include "engine/scene/Sprite.h"

namespace engine {

// A picture that grows to any size while its corners keep their shape. Smaller than its corners it shrinks them.
class NineSlice : public Sprite {
public:
    // `middle`: the part that stretches, in units from the top left of `rect`.
    static NineSlice* create(const std::string& file, const Rect& rect, const Rect& middle);
    static NineSlice* create(const std::string& file);  // a third of each side is corner
    static NineSlice* createWithSpriteFrameName(const std::string& name, const Rect& middle = Rect());

    bool initWithFile(const std::string& file, const Rect& rect, const Rect& middle);
    void setMiddle(const Rect& middle) { middle_ = middle; }
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    Rect middle_;
};

}  // namespace engine
