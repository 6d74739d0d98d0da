#include "engine/base/AutoreleasePool.h"

#include "engine/base/Ref.h"

#include <vector>

namespace engine {

namespace {

// Never destroyed: objects made before main() and released after it come here too.
std::vector<Ref*>& pool() {
    static auto& objects = *new std::vector<Ref*>;
    return objects;
}

bool draining = false;

}  // namespace

void AutoreleasePool::add(Ref* object) { pool().push_back(object); }

void AutoreleasePool::drain() {
    if (draining) return;  // called by a destructor: the loop below gets there
    draining = true;
    for (std::size_t i = 0; i < pool().size(); ++i) pool()[i]->release();
    pool().clear();
    draining = false;
}

}  // namespace engine
