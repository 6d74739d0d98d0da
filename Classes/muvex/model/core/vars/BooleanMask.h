#pragma once

#include "muvex/model/core/vars/IntPoint.h"

#include <initializer_list>
#include <string>

namespace muvex {

// Up to 31 flags in one number. Flags are only ever set, never cleared one by one.
class BooleanMask {
public:
    BooleanMask() = default;
    virtual ~BooleanMask() = default;

    static int getKey(int n);  // the key of the n-th flag, from 0
    int createKey();           // the next free flag

    virtual bool set(int key, bool = true);  // whether the mask has changed
    virtual bool get(int key) const { return (mask_ & key) == key; }
    virtual void invert();  // among the keys made so far

    int getMaskValue() const { return mask_; }

protected:
    explicit BooleanMask(int keyCount) : keyCount_(keyCount) {}

private:
    int mask_ = 0;
    int keyCount_ = 0;
};

// Which of the nine cells around and at a cell are meant: offsets from −1 to 1 in x and y.
class Pivot9x9BooleanMask : public BooleanMask {
public:
    Pivot9x9BooleanMask() : BooleanMask(9) {}
    Pivot9x9BooleanMask(std::initializer_list<IntPoint> offsets);

    using BooleanMask::get;
    using BooleanMask::set;
    virtual bool set(IntPoint offset, bool = true);
    virtual bool get(IntPoint offset) const;

    static int getKeyIndex(IntPoint offset);

    bool equals(const Pivot9x9BooleanMask& other) const { return getMaskValue() == other.getMaskValue(); }
    bool contains(const Pivot9x9BooleanMask& other) const { return equals(other) && getMaskValue() != 0; }
    std::string toString() const;  // three lines, the top row first
};

}  // namespace muvex
