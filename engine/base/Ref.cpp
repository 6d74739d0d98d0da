#include "engine/base/Ref.h"

#include "engine/base/AutoreleasePool.h"

namespace engine {

Ref::~Ref() = default;

void Ref::release() {
    if (--count_ > 0) return;
    // Holders made inside the destructor count far above 0, so that letting go doesn't end the object twice.
    count_ = DYING;
    delete this;
}

Ref* Ref::autorelease() {
    if (isDying())
        release();
    else
        AutoreleasePool::add(this);
    return this;
}

void keepForFrame(Ref* object) {
    if (!object) return;
    object->retain();
    object->autorelease();
}

}  // namespace engine
