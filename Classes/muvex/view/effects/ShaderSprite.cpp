/*
 * Sets up a textured sprite and lets the subclass choose its shader in initProgram(). A listener
 * calls that again whenever the graphics context is recreated, because shader programs are lost
 * with the old context.
 */
#include "muvex/view/effects/ShaderSprite.h"

#include "engine/input/InputDispatcher.h"
#include "engine/render/ShaderProgram.h"

namespace muvex {

using namespace engine;

bool ShaderSprite::initWithTexture(Texture* texture, const Rect& rect) {
    if (!Sprite::initWithTexture(texture, rect)) return false;
    const auto renew = [this](CustomEvent*) { initProgram(); };
    InputDispatcher::get().add(CustomListener::create("gl_context_recreated", renew), this);
    initProgram();
    return true;
}

void ShaderSprite::useShader(const std::string& name) {
    setProgramState(
        ProgramState::create(ShaderProgram::create("shaders/" + name + ".vsh", "shaders/" + name + ".fsh")));
}

}  // namespace muvex
