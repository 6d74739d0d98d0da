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
    bool banner = false;  // white on a band across the screen; these come one after the other
};

// Points that float up from where they were earned, each for a second and a half.
class ScoreMessages : public engine::Node {
public:
    static ScoreMessages* create(const engine::Size& screen);

    void show(const ScoreEffectMessage& message);
    void refreshScoreEffectMessages();  // shows the next banner, unless one is on the screen

private:
    void doShowScoreEffectMessage(const ScoreEffectMessage& message);
    void showBand(const engine::Vec2& center, float height, const engine::ColorRgb& color);

    std::deque<ScoreEffectMessage> banners_;  // those that wait
    bool showsBanner_ = false;
};

}  // namespace fennoway
