#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace vashtel {

// One reel of the slot machine: a strip of pictures that runs down behind a window.
class SlotMachineRoll : public engine::Node {
public:
    static SlotMachineRoll* create(const engine::Size& size, const std::vector<std::string>& icons);  // standing still
    void update(float dt) override;

    // Starts from a position, or stops on it. Below 0 it starts anywhere, and stops on the nearest.
    void setStopped(bool stopped, int position);
    bool isStopped() const { return stopped_; }
    // From 0 to the number of icons, which shows the first again. Of a reel that is coming to rest: where it will.
    int getPositionIndex() const;
    int getIconIndex() const { return getPositionIndex() % iconCount_; }

private:
    float wrapHeight() const { return getContentSize().height * static_cast<float>(iconCount_); }

    Node* strip_ = nullptr;  // below the reel
    int iconCount_ = 1;
    int restPosition_ = 0;
    bool stopped_ = true;
};

}  // namespace vashtel
