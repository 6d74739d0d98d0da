#include "quorvel/view/character/SingleColorSprite.h"

#include "engine/input/InputDispatcher.h"
#include "engine/render/ShaderProgram.h"
#include "engine/render/SpriteFrame.h"

namespace quorvel {

SingleColorSprite* SingleColorSprite::create(const std::string& name) {
    auto* sprite = engine::autoreleased(new SingleColorSprite);
    return sprite->initWithSpriteFrame(engine::SpriteFrameCache::get().find(name)) ? sprite : nullptr;
}

bool SingleColorSprite::initWithTexture(engine::Texture* texture, const engine::Rect& rect) {
    if (!Sprite::initWithTexture(texture, rect)) return false;
    const auto renew = [this](engine::CustomEvent*) { initProgram(); };
    engine::InputDispatcher::get().add(engine::CustomListener::create("gl_context_recreated", renew), this);
    initProgram();
    return true;
}

void SingleColorSprite::initProgram() {
    auto* program = engine::ShaderProgram::create("shaders/singleColorShader.vsh", "shaders/singleColorShader.fsh");
    setProgramState(engine::ProgramState::create(program));
}

}  // namespace quorvel
