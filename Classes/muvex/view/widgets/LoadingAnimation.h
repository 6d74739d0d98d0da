#pragma once

#include "muvex/view/widgets/Widget.h"

#include <string>

namespace muvex {

// Which figure to show, and its pictures.
class LoadingAnimationPathsDefinition : public engine::Ref {
public:
    int type = 0;  // 0, 4, 8, 12 or 16: see LoadingAnimation::create
    std::string circle;
    std::string line;
    std::string smallDiamond;
};

// A small figure that moves for as long as the player has to wait. Tinting, scaling or fading it takes all its parts
// along.
class LoadingAnimation : public Widget {
public:
    static LoadingAnimation* create(const LoadingAnimationPathsDefinition* definition);  // null for an unknown type

    bool init() override;

protected:
    engine::Sprite* addPart(const std::string& image, engine::Node* parent, const engine::Vec2& position);
};

// Three lines bob out of step.
class VerticalLinesLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& line);
};

// One line turns and folds.
class RotatingLineLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& line);
};

// Four small diamonds step round a pulsing one.
class QuorviLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& smallDiamond);

    float distance = 16;
    float scale = 0.25f;
    float stepTime = 0.5f;

private:
    void addSmallDiamond(const std::string& image, int index);
};

// Two circles spin into a point and out again.
class RotatingCirclesLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& circle);
};

// A circle dives below a line.
class DivingCircleLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& circle, const std::string& line);
};

// A line grows and shrinks away.
class ShrinkingLineLoadingAnimation : public LoadingAnimation {
public:
    virtual bool initAnimation(const std::string& line);
};

}  // namespace muvex
