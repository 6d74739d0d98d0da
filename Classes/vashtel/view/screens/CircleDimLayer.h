#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// Dims the screen and takes its touches. It opens from a point as a growing circle, and goes through a growing hole.
class CircleDimLayer : public engine::Layer {
public:
    static constexpr engine::ColorRgbaF WHITE{1, 1, 1, 0.75f};
    static engine::ColorRgbaF themeColor();

    static CircleDimLayer* create(const engine::ColorRgbaF& color);
    bool init() override;

    virtual void transitionIn(const Vec2& point);
    virtual void transitionOut(const Vec2& point);  // its children go at once, the layer half a second later
    bool isClosing() const { return closing_; }

protected:
    explicit CircleDimLayer(const engine::ColorRgbaF& color = themeColor()) : color_(color) {}

private:
    Node* createDim() const;
    Node* addGrowingCircle(const Vec2& point, float reach, bool hole);

    engine::ColorRgbaF color_;
    bool closing_ = false;
};

}  // namespace vashtel
