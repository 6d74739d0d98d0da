#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace muvex {

// A ring of shared objects that can be added and taken at both ends.
class RotatingQueue : public engine::Ref {
public:
    enum class Policy {
        Replace = 0,  // a full ring loses the object at the other end
        Expand = 1,   // a full ring doubles
    };

    RotatingQueue(int capacity, Policy policy);  // at least 1

    virtual void push(engine::Ref* object);     // at the back
    virtual engine::Ref* pop();                 // from the back; null when empty
    virtual void unshift(engine::Ref* object);  // at the front
    virtual engine::Ref* shift();               // from the front

    virtual engine::Ref* getLast() const;  // the one at the back
    virtual engine::Ref* getNext() const;  // the one that the next push replaces; null unless the ring is full
    virtual bool isEmpty() const { return count_ == 0; }

    int getPrevIndex(int i) const { return (i + capacity() - 1) % capacity(); }
    int getNextIndex(int i) const { return (i + 1) % capacity(); }
    void expand();

private:
    int capacity() const { return static_cast<int>(slots_.size()); }
    engine::Ref* take(int slot);

    std::vector<AtomicRef<engine::Ref*>> slots_;
    int front_ = 0;  // the slot of the first object
    int count_ = 0;
    Policy policy_;
};

}  // namespace muvex
