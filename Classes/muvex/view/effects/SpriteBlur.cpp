#include "muvex/view/effects/SpriteBlur.h"

#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

using namespace engine;

SpriteBlur* SpriteBlur::create(const std::string& file) {
    auto* sprite = autoreleased(new SpriteBlur);
    return sprite->initWithFile(file) ? sprite : nullptr;
}

}  // namespace muvex
