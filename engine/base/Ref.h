#pragma once

namespace engine {

// An object that several owners share. It begins with a count of 1, which belongs to whoever made
// it; `create` functions hand that share to the autorelease pool, so their result lives to the end
// of the frame unless somebody retains it. Main thread only.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref();

    void retain() { ++count_; }
    void release();
    // Gives up one share at the end of this frame.
    Ref* autorelease();
    unsigned getReferenceCount() const { return count_; }

private:
    unsigned count_ = 1;
};

// retain and autorelease: `object` lives at least to the end of this frame, whatever is released meanwhile.
void keepForFrame(Ref* object);

}  // namespace engine
