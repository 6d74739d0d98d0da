#pragma once

namespace engine {

// A finger on a button or an item of a list. Of several fingers and the back key, the first that acts wins: what the
// others still hold may lie behind another screen by then, and does nothing when they are lifted.
class Press {
public:
    void begin() { begun_ = acts_; }
    bool counts() const { return begun_ == acts_; }  // when the finger is lifted
    static void acted() { ++acts_; }                 // a button, an item, or the back key

private:
    inline static int acts_ = 0;
    int begun_ = 0;
};

}  // namespace engine
