/*
 * Stores shared objects in a fixed row of slots whose used part may wrap past the end. The front
 * slot and the count say where the objects lie, so adding and taking move no others; only growing
 * does. Null objects are ignored.
 */
#include "muvex/utils/collections/RotatingQueue.h"

#include "muvex/utils/Assertion.h"

namespace muvex {

using engine::Ref;

// The index arithmetic divides by the capacity, so there has to be at least one slot.
RotatingQueue::RotatingQueue(int capacity, Policy policy)
    : slots_(static_cast<size_t>(Assertion::make(capacity >= 1) ? capacity : 1)), policy_(policy) {}

void RotatingQueue::push(Ref* object) {
    if (!object) return;
    const AtomicRef<Ref*> alive(object);  // it may be the very one that makes room
    if (count_ == capacity()) policy_ == Policy::Expand ? expand() : static_cast<void>(shift());
    // With 4 slots, front 3 and count 2, the object goes to (3 + 2) % 4 = 1.
    slots_[static_cast<size_t>((front_ + count_++) % capacity())] = object;
}

void RotatingQueue::unshift(Ref* object) {
    if (!object) return;
    const AtomicRef<Ref*> alive(object);
    if (count_ == capacity()) policy_ == Policy::Expand ? expand() : static_cast<void>(pop());
    front_ = getPrevIndex(front_);
    ++count_;
    slots_[static_cast<size_t>(front_)] = object;
}

Ref* RotatingQueue::pop() {
    if (isEmpty()) return nullptr;
    return take((front_ + --count_) % capacity());
}

Ref* RotatingQueue::shift() {
    if (isEmpty()) return nullptr;
    --count_;
    return take(std::exchange(front_, getNextIndex(front_)));
}

// Out of the ring, and alive to the end of the frame.
Ref* RotatingQueue::take(int slot) {
    const AtomicRef<Ref*> object = std::move(slots_[static_cast<size_t>(slot)]);
    // The caller gets a plain pointer, and the reference held here ends with this method.
    engine::keepForFrame(object);
    return object;
}

Ref* RotatingQueue::getLast() const {
    return isEmpty() ? nullptr : slots_[static_cast<size_t>((front_ + count_ - 1) % capacity())].get();
}

Ref* RotatingQueue::getNext() const {
    return count_ == capacity() ? slots_[static_cast<size_t>(front_)].get() : nullptr;
}

void RotatingQueue::expand() {
    std::vector<AtomicRef<Ref*>> larger(slots_.size() * 2);
    for (int i = 0; i < count_; ++i) {
        // Unrolls the ring: with 4 slots and front 3, slots 3, 0, 1, 2 become 0, 1, 2, 3.
        larger[static_cast<size_t>(i)] = std::move(slots_[static_cast<size_t>((front_ + i) % capacity())]);
    }
    slots_ = std::move(larger);
    front_ = 0;
}

}  // namespace muvex
