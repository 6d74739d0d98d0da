#include "muvex/view/effects/SpriteBlur.h"

#include "engine/input/InputDispatcher.h"
#include "engine/render/ShaderProgram.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace muvex {

using namespace engine;

SpriteBlur* SpriteBlur::create(const std::string& file) {
    auto* sprite = autoreleased(new SpriteBlur);
    return sprite->initWithFile(file) ? sprite : nullptr;
}

bool SpriteBlur::initWithTexture(Texture* texture, const Rect& rect) {
    if (!Sprite::initWithTexture(texture, rect)) return false;
    InputDispatcher::get().add(CustomListener::create("gl_context_recreated", [this](CustomEvent*) { initProgram(); }),
                               this);
    initProgram();
    return true;
}

void SpriteBlur::initProgram() {
    setProgramState(ProgramState::create(ShaderProgram::create("shaders/gray.vsh", "shaders/gray.fsh")));
}

}  // namespace muvex
