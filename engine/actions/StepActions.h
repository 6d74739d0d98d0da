#pragma once

#include "engine/frame/Action.h"

#include <functional>

namespace engine {

// The steps between movements.

class Delay : public IntervalAction {
public:
    static Delay* create(float seconds);
    Delay* clone() const override;
    Delay* reverse() const override;
    void update(float) override {}
};

class Call : public InstantAction {
public:
    static Call* create(std::function<void()> function);
    Call* clone() const override;
    Call* reverse() const override;  // calls the same
    void update(float progress) override;

private:
    std::function<void()> function_;
};

// Takes the node out of its parent.
class RemoveSelf : public InstantAction {
public:
    static RemoveSelf* create(bool cleanup = true);
    RemoveSelf* clone() const override;
    RemoveSelf* reverse() const override;
    void update(float progress) override;

private:
    bool cleanup_ = true;
};

// Hands a number that runs from one value to another to a function. The last call gets exactly the end.
class FloatAction : public IntervalAction {
public:
    static FloatAction* create(float seconds, float from, float to, std::function<void(float)> function);
    FloatAction* clone() const override;
    FloatAction* reverse() const override;
    void update(float progress) override;

private:
    float from_ = 0;
    float to_ = 0;
    std::function<void(float)> function_;
};

}  // namespace engine
