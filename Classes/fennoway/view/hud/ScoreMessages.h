#pragma once

#include "engine/scene/Node.h"

#include <deque>

namespace fennoway {

struct ScoreEffectMessage {
    std::string text{};  // before the points
    int points = 0;
    engine::ColorRgb color;
    engine::Vec2 position;
    engine::Vec2 moveBy;
    bool queued = false;  // these come one after the other
    bool banner = false;  // white on a band across the screen
};

// Points that float up from where they were earned, each for a second and a half.
class ScoreMessages : public engine::Node {
public:
    static ScoreMessages* create(const engine::Size& screen);

    void show(const ScoreEffectMessage& message);
    void refreshScoreEffectMessages();  // shows the next queued one, unless one is on the screen

private:
    void doShowScoreEffectMessage(const ScoreEffectMessage& message);
    void showBand(const engine::Vec2& center, float height, const engine::ColorRgb& color);

    std::deque<ScoreEffectMessage> queue_;  // those that wait
    bool showsQueued_ = false;
};

}  // namespace fennoway
