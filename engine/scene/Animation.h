#pragma once

#include "engine/base/Containers.h"
#include "engine/render/SpriteFrame.h"

#include <vector>

namespace engine {

// Pictures shown one after the other, each for the same time. May be used by several nodes.
class Animation : public Ref {
public:
    static Animation* create(const std::vector<SpriteFrame*>& frames = {}, float delay = 0, int loops = 1);

    void addFrame(SpriteFrame* frame) {
        if (frame) frames_.pushBack(frame);
    }
    const RefVector<SpriteFrame>& getFrames() const { return frames_; }
    void setDelayPerUnit(float seconds) { delay_ = seconds; }
    void setLoops(int loops) { loops_ = loops; }
    int getLoops() const { return loops_; }
    float getDuration() const { return delay_ * static_cast<float>(frames_.size()); }  // of one loop

private:
    RefVector<SpriteFrame> frames_;
    float delay_ = 0;
    int loops_ = 1;
};

}  // namespace engine
