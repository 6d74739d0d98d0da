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
    unsigned getReferenceCount() const { return isDying() ? 0 : count_; }
    // Its destructor runs: it may still be held for a moment there, but nothing keeps it alive any more.
    bool isDying() const { return count_ >= DYING / 2; }

private:
    static constexpr unsigned DYING = 1u << 31;
    unsigned count_ = 1;
};

// retain and autorelease: `object` lives at least to the end of this frame, whatever is released meanwhile.
void keepForFrame(Ref* object);

// Hands a fresh object out: unless somebody retains it, it lives to the end of the frame.
template <typename T>
T* autoreleased(T* fresh) {
    if (fresh) fresh->autorelease();
    return fresh;
}

}  // namespace engine
