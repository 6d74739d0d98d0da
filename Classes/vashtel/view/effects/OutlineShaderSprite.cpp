#include "vashtel/view/effects/OutlineShaderSprite.h"

#include "engine/input/InputDispatcher.h"
#include "engine/render/ShaderProgram.h"

namespace vashtel {

OutlineShaderSprite* OutlineShaderSprite::create(engine::Texture* texture) {
    auto* sprite = new OutlineShaderSprite;
    return engine::created(sprite, sprite->initWithTexture(texture));
}

bool OutlineShaderSprite::initWithTexture(engine::Texture* texture, const engine::Rect& rect) {
    if (!Sprite::initWithTexture(texture, rect)) return false;
    const auto renew = [this](engine::CustomEvent*) { initProgram(); };
    engine::InputDispatcher::get().add(engine::CustomListener::create("gl_context_recreated", renew), this);
    initProgram();
    return true;
}

void OutlineShaderSprite::initProgram() {
    setProgramState(
        engine::ProgramState::create(engine::ShaderProgram::create("shaders/outline.vsh", "shaders/outline.fsh")));
    setOutlineColor({255, 255, 255, 255});
    setOutlineRadius(0.03f);
}

void OutlineShaderSprite::setOutlineColor(const engine::ColorRgba& color) {
    const engine::ColorRgbaF shares(color);
    getProgramState()->setUniform("u_outlineColor", engine::Vec4{shares.r, shares.g, shares.b, shares.a});
}

void OutlineShaderSprite::setOutlineRadius(float radius) { getProgramState()->setUniform("u_radius", radius); }

}  // namespace vashtel
