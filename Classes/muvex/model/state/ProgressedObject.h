#pragma once

namespace muvex {

// A part of the game that is some way through something, such as a bar that fills.
class ProgressedObject {
public:
    virtual ~ProgressedObject() = default;

    virtual void setProgress(float progress) = 0;  // 0 to 1
    virtual float getProgress() = 0;
};

}  // namespace muvex
