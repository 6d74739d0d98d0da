#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <utility>
#include <vector>

namespace muvex {

// A pool of objects that are used again and again: clouds that drift by, links of a wire.
// It makes a new one only when all others are in use, and never gives one back. T is a pointer type.
template <class T>
class ExpandingObjectCache : public engine::Ref {
public:
    static ExpandingObjectCache* create(std::function<T()> factory, std::function<bool(T)> isInUse) {
        return autoreleased(new ExpandingObjectCache(std::move(factory), std::move(isInUse)));
    }
    ExpandingObjectCache(std::function<T()> factory, std::function<bool(T)> isInUse)
        : factory_(std::move(factory)), isInUse_(std::move(isInUse)) {}

    // The earliest free object, else a new one; null when `maximumCount` objects are all in use.
    T get() {
        for (const auto& object : objects_) {
            if (!isInUse_(object)) return object;
        }
        if (maximumCount > 0 && objects_.size() >= static_cast<size_t>(maximumCount)) return nullptr;
        T object = factory_();
        if (object) objects_.emplace_back(object);
        return object;
    }

    // Every object that was ever made, in order.
    const std::vector<AtomicRef<T>>& objects() const { return objects_; }

    int maximumCount = 0;  // 0: no limit

private:
    std::function<T()> factory_;
    std::function<bool(T)> isInUse_;
    std::vector<AtomicRef<T>> objects_;
};

}  // namespace muvex
