#pragma once

#include "muvex/model/core/loop/Loopable.h"

namespace muvex {

// Calls back every frame with the frame time in seconds.
class Updatable : public ExistanceLoopable<float> {
public:
    Updatable(engine::Ref* owner, std::function<void(float)> callback, std::function<bool()> existenceTest)
        : ExistanceLoopable(owner, std::move(existenceTest)), callback_(std::move(callback)) {}

    bool loop(float dt) override;

private:
    std::function<void(float)> callback_;
};

// Calls back whenever an interval has passed, also with the frame time. A long frame gives one call, not several.
class PeriodicUpdatable : public Updatable {
public:
    PeriodicUpdatable(engine::Ref* owner, std::function<void(float)> callback, std::function<bool()> existenceTest,
                      float interval)
        : Updatable(owner, std::move(callback), std::move(existenceTest)), interval_(interval) {}

    bool loop(float dt) override;

private:
    float interval_;  // seconds, above 0
    float elapsed_ = 0;
};

}  // namespace muvex
