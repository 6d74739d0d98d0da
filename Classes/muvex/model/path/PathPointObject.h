#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <utility>

namespace muvex {

// Something that stands on a point of the path and wants to know when the path leaves the point behind.
class PathPointAware {
public:
    virtual ~PathPointAware() = default;

    virtual void removeFromPath() = 0;
};

// The usual one: an owner, kept alive meanwhile, and what to do when the path drops the point.
class PathPointObject : public PathPointAware, public engine::Ref {
public:
    static PathPointObject* create(engine::Ref* owner, std::function<void()> onRemove) {
        auto* object = autoreleased(new PathPointObject);
        object->owner_ = owner;
        object->onRemove_ = std::move(onRemove);
        return object;
    }

    void removeFromPath() override {
        if (onRemove_) onRemove_();
    }

private:
    AtomicRef<engine::Ref*> owner_;
    std::function<void()> onRemove_;
};

}  // namespace muvex
