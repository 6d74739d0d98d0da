#pragma once

#include "engine/base/Ref.h"

#include <utility>

namespace engine {

// Holds one shared object and keeps it alive: retains on set, releases on change and destruction.
template <typename T>
class RefPtr {
public:
    RefPtr() = default;
    RefPtr(std::nullptr_t) {}
    RefPtr(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    RefPtr(const RefPtr& other) : RefPtr(other.object_) {}
    RefPtr(RefPtr&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <typename U>
    RefPtr(const RefPtr<U>& other) : RefPtr(other.get()) {}
    ~RefPtr() {
        if (object_) object_->release();
    }

    // The old object goes last: its destructor may look at this holder.
    RefPtr& operator=(RefPtr other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }
    void reset() { *this = RefPtr(); }

    // Takes over the share that the caller holds, as after `new`.
    static RefPtr adopt(T* object) {
        RefPtr holder;
        holder.object_ = object;
        return holder;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    operator T*() const { return object_; }

private:
    T* object_ = nullptr;
};

}  // namespace engine
