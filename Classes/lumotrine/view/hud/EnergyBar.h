#pragma once

#include "common/scene/LevelFile.h"
#include "engine/scene/Node.h"

namespace lumotrine {

// Shrinks towards its left end. When little is left it is red and throbs.
class EnergyBar : public engine::Node {
public:
    static EnergyBar* create(const common::LevelFile::Image& drawn);

    void setLevel(float level);  // 0 to 1

private:
    engine::Node* top_ = nullptr;  // a child
    float fullScale_ = 1;
};

}  // namespace lumotrine
