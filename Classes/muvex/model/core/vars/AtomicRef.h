#pragma once

#include "engine/base/Ref.h"

#include <utility>

namespace muvex {

template <class Pointer>
class AtomicRef;

// Holds one shared object and keeps it alive: every member that owns another object is one of these.
// It behaves like the pointer that it holds. Despite the name nothing here is a thread matter: all of it
// runs on the main thread.
template <class T>
class AtomicRef<T*> {
public:
    AtomicRef() = default;
    AtomicRef(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    AtomicRef(const AtomicRef& other) : AtomicRef(other.object_) {}
    AtomicRef(AtomicRef&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    ~AtomicRef() { reset(); }

    AtomicRef& operator=(T* object) {
        set(object);
        return *this;
    }
    AtomicRef& operator=(const AtomicRef& other) {
        set(other.object_);
        return *this;
    }
    AtomicRef& operator=(AtomicRef&& other) noexcept {
        if (this != &other) release(std::exchange(object_, std::exchange(other.object_, nullptr)));
        return *this;
    }

    // The old object is released last: its destructor may look at this holder.
    void set(T* object) {
        if (object) object->retain();
        release(std::exchange(object_, object));
    }
    void reset() { release(std::exchange(object_, nullptr)); }

    T* get() const { return object_; }
    operator T*() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }

private:
    static void release(T* object) {
        if (object) object->release();
    }

    T* object_ = nullptr;
};

// Hands a fresh object out: unless somebody retains it, it lives to the end of the frame.
template <class T>
T* autoreleased(T* fresh) {
    if (fresh) fresh->autorelease();
    return fresh;
}

// Keeps an object that may lose its last owner alive to the end of the frame.
template <class T>
T* keptForThisFrame(T* object) {
    if (object) object->retain();
    return autoreleased(object);
}

}  // namespace muvex
