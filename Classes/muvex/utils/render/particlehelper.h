#pragma once

#include "muvex/utils/render/nodehelper.h"

namespace muvex::particle {

// Builds particle effects. The duration comes before the file, the source after it:
//
//     particle::Helper::create()->duration(2)->init("confetti.plist")->sourcePosition({0, 40})->add(scene);
class Helper : public nodehelper {
public:
    constexpr Helper() = default;

    static Helper instance;

    static Helper* create();
    Helper* duration(float seconds);
    Helper* forever();
    Helper* init(const std::string& file);
    Helper* sourcePosition(const engine::Vec2& position);
    Helper* sourcePositionVariance(const engine::Vec2& variance);

    engine::Node* getNode() override;
    void clearNode() override { particle_ = nullptr; }

private:
    Particle* particle_ = nullptr;
};

}  // namespace muvex::particle
