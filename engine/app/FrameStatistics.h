#pragma once

#include "engine/scene/Label.h"

#include <cstdint>

namespace engine {

// For developers, in the lower left corner: pictures a second, and the calls and corners that the last one took.
class FrameStatistics {
public:
    FrameStatistics();

    // After everything else of a picture has been sent.
    void draw(Renderer& renderer);
    const std::string& getText() const { return label_->getString(); }

private:
    RefPtr<Label> label_;
    std::int64_t countedSince_;  // microseconds
    int pictures_ = 0;           // since then
    float rate_ = 0;
};

}  // namespace engine
