#pragma once

#include "engine/frame/Action.h"
#include "engine/math/Vec3.h"

namespace engine {

// The way of a value from here to there while others change it too: what they add is added to the way.
template <typename T>
struct SharedWay {
    T start{};
    T end{};
    T seen{};  // the value as this way left it

    void begin(const T& from, const T& to) {
        start = seen = from;
        end = to;
    }
    T at(const T& now, float progress) {
        if (now != seen) {
            start += now - seen;
            end += now - seen;
        }
        return progress == 1 ? end : start + (end - start) * progress;
    }
};

// Moves, turns and grows a node. Moves, and all turns and skews "by", add up when several run on one node or
// other code moves it meanwhile; scales and turns "to" set values. Targets are reached exactly.

class MoveBy : public IntervalAction {
public:
    static MoveBy* create(float seconds, const Vec2& delta);
    static MoveBy* create(float seconds, const Vec3& delta);
    MoveBy* clone() const override;
    MoveBy* reverse() const override;
    void startWithTarget(Node* target) override;
    void update(float progress) override;

protected:
    SharedWay<Vec2> way_;
    SharedWay<float> depth_;

private:
    Vec3 delta_;
};

class MoveTo : public MoveBy {
public:
    static MoveTo* create(float seconds, const Vec2& position);
    MoveTo* clone() const override;
    MoveTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;

private:
    Vec2 position_;
};

class ScaleTo : public IntervalAction {
public:
    static ScaleTo* create(float seconds, float scale);
    static ScaleTo* create(float seconds, float x, float y);
    ScaleTo* clone() const override;
    ScaleTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

protected:
    Vec2 start_;
    Vec2 end_;
};

// Multiplies the scale.
class ScaleBy : public ScaleTo {
public:
    static ScaleBy* create(float seconds, float factor);
    static ScaleBy* create(float seconds, float x, float y);
    ScaleBy* clone() const override;
    ScaleBy* reverse() const override;
    void startWithTarget(Node* target) override;

private:
    Vec2 factor_{1, 1};
};

// The short way round: the end may differ from the given angle by whole turns.
class RotateTo : public IntervalAction {
public:
    static RotateTo* create(float seconds, float degrees);
    RotateTo* clone() const override;
    RotateTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    float degrees_ = 0;
    float start_ = 0;
    float way_ = 0;
};

class RotateBy : public IntervalAction {
public:
    static RotateBy* create(float seconds, float degrees);
    static RotateBy* create(float seconds, const Vec3& degrees);  // about x, y and z
    RotateBy* clone() const override;
    RotateBy* reverse() const override;
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    Vec3 degrees_;
    SharedWay<float> way_;
    SharedWay<Vec2> tilt_;
};

class SkewTo : public IntervalAction {
public:
    static SkewTo* create(float seconds, float x, float y);
    SkewTo* clone() const override;
    SkewTo* reverse() const override { return nullptr; }
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    Vec2 start_;
    Vec2 end_;
};

class SkewBy : public IntervalAction {
public:
    static SkewBy* create(float seconds, float x, float y);
    SkewBy* clone() const override;
    SkewBy* reverse() const override;
    void startWithTarget(Node* target) override;
    void update(float progress) override;

private:
    Vec2 delta_;
    SharedWay<Vec2> way_;
};

}  // namespace engine
