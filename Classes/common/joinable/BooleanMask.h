#pragma once

#include "muvex/utils/Assertion.h"

namespace common {

// Flags in one number. A key has one bit set.
class BooleanMask {
public:
    // Each call gives the next bit, from 2 on. There are thirty.
    static int createKey() {
        static int bit = 0;
        muvex::Assertion::make(++bit <= 30);
        return static_cast<int>(1u << bit % 32);
    }

    // Whether the mask has changed.
    bool set(int key, bool value) {
        const int before = bits_;
        bits_ = value ? bits_ | key : bits_ & ~key;
        return bits_ != before;
    }
    bool get(int key) const { return (bits_ & key) == key; }
    void clear() { bits_ = 0; }
    int getMaskValue() const { return bits_; }

private:
    int bits_ = 0;
};

}  // namespace common
