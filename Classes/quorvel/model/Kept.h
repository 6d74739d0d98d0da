#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace quorvel {

// Something of the controller that the model keeps alive and hands on, knowing no more of it than its name.
template <class T>
class Kept {
public:
    Kept() = default;
    explicit Kept(T* object) : object_(object), alive_(object) {}

    operator T*() const { return object_; }

private:
    T* object_ = nullptr;
    engine::RefPtr<engine::Ref> alive_;
};

}  // namespace quorvel
