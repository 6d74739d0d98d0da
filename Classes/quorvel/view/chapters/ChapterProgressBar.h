#pragma once

#include "engine/scene/Node.h"

namespace quorvel {

// How much of a chapter is done: a thin bar that fills up with red.
class ChapterProgressBar : public engine::Node {
public:
    static ChapterProgressBar* create(float width);

    void setProgress(float share, float seconds);  // 0 to 1

private:
    engine::Node* fill_ = nullptr;  // a child
};

}  // namespace quorvel
