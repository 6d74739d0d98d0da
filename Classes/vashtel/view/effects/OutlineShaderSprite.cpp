/*
 * Hands the rim's colour and width to the outline shader as uniforms, so either can be changed
 * later without loading the shader again.
 */
#include "vashtel/view/effects/OutlineShaderSprite.h"

#include "engine/render/ShaderProgram.h"

namespace vashtel {

OutlineShaderSprite* OutlineShaderSprite::create(engine::Texture* texture) {
    auto* sprite = new OutlineShaderSprite;
    return engine::created(sprite, sprite->initWithTexture(texture));
}

void OutlineShaderSprite::initProgram() {
    // The shader comes first, as both setters write to the state of the program in use.
    useShader("outline");
    setOutlineColor({255, 255, 255, 255});
    setOutlineRadius(0.03f);
}

void OutlineShaderSprite::setOutlineColor(const engine::ColorRgba& color) {
    // The shader gets shares instead of bytes: 255 becomes 1.
    const engine::ColorRgbaF shares(color);
    getProgramState()->setUniform("u_outlineColor", engine::Vec4{shares.r, shares.g, shares.b, shares.a});
}

void OutlineShaderSprite::setOutlineRadius(float radius) { getProgramState()->setUniform("u_radius", radius); }

}  // namespace vashtel
