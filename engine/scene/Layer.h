#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Node.h"

namespace engine {

// A sheet as large as the screen. Its position is its lower-left corner; the anchor is the pivot only.
class Layer : public Node {
public:
    static Layer* create();
    Layer();
    bool init() override;

    // Notes that screens keep for one another; they handle nothing.
    void setTouchEnabled(bool on) { touchEnabled_ = on; }
    bool isTouchEnabled() const { return touchEnabled_; }
    void setSwallowsTouches(bool on) { swallowsTouches_ = on; }
    void setAccelerometerEnabled(bool on) { accelerometerEnabled_ = on; }

    // Delivers released keys to onKeyReleased.
    void setKeyboardEnabled(bool on);
    virtual void onKeyReleased(int) {}

private:
    bool touchEnabled_ = false;
    bool swallowsTouches_ = true;
    bool accelerometerEnabled_ = false;
    bool keyboardEnabled_ = false;
};

// A layer of one colour; without a colour it is black and clear.
class ColorLayer : public Layer {
public:
    static ColorLayer* create();
    static ColorLayer* create(const ColorRgba& color);
    static ColorLayer* create(const ColorRgba& color, float width, float height);
    bool init() override;
    bool initWithColor(const ColorRgba& color);
    bool initWithColor(const ColorRgba& color, float width, float height);
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;
};

// A layer whose colour runs from start to end along a direction: the start lies where the vector comes from.
class GradientLayer : public ColorLayer {
public:
    static GradientLayer* create();
    static GradientLayer* create(const ColorRgba& start, const ColorRgba& end, const Vec2& along = Vec2(0, -1));
    bool init() override;
    bool initWithColor(const ColorRgba& start, const ColorRgba& end, const Vec2& along = Vec2(0, -1));

    void setStartColor(const ColorRgb& color) { setColor(color); }
    const ColorRgb& getStartColor() const { return getColor(); }
    void setEndColor(const ColorRgb& color) { endColor_ = color; }
    const ColorRgb& getEndColor() const { return endColor_; }
    void setStartOpacity(int opacity) { startOpacity_ = opacity; }
    int getStartOpacity() const { return startOpacity_; }
    void setEndOpacity(int opacity) { endOpacity_ = opacity; }
    int getEndOpacity() const { return endOpacity_; }
    void setVector(const Vec2& along) { along_ = along; }
    const Vec2& getVector() const { return along_; }
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    ColorRgb endColor_;
    int startOpacity_ = 255;
    int endOpacity_ = 255;
    Vec2 along_{0, -1};
};

}  // namespace engine
