/*
 * Renders the scene's present children into a reduced picture and shows that through a blur
 * shader. init() builds the chain of target, camera and sprite, and the shader's program state
 * hangs on the sprite. setResolutionPercent() reaches the shader through that sprite, so it needs
 * init() to have run.
 */
#include "muvex/view/effects/Blur.h"

#include "engine/app/Director.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/ShaderProgram.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Sprite.h"

namespace muvex::effect::blur {

using namespace engine;

bool Blur::init(const Range<float>& samples, float scale, float percent, const Vec2&,
                const std::string& fragmentShader) {
    Assertion::make(percent >= 0 && percent <= 1);
    samples_ = samples;

    Director& director = Director::get();
    const Size window = director.getWinSizeInPixels();
    target_ = RenderTarget::create(static_cast<int>(window.width * scale), static_cast<int>(window.height * scale));
    camera_ = Camera::create();
    camera_->setCameraFlag(Camera::USER1);
    camera_->setTarget(target_);
    camera_->setClearColor({0, 0, 0, 0});
    camera_->setLocalZOrder(15);
    camera_->setGlobalZOrder(15);

    // What a target holds is upside down.
    sprite_ = Sprite::createWithTexture(target_->getTexture());
    sprite_->setFlippedY(true);
    // Undoes the reduction: a scale of 0.25 makes the picture a quarter as wide and high, and the
    // sprite is enlarged 4 times.
    sprite_->setScale(1 / scale);
    sprite_->setPosition(Vec2(director.getWinSize()) * 0.5f);
    sprite_->setLocalZOrder(1);

    if (Scene* scene = director.getRunningScene()) {
        // Only children present now get the mask. Nodes added later, such as the blurred sprite,
        // keep their own and are not moved to this camera.
        for (Node* child : scene->getChildren()) child->setCameraMask(Camera::USER1);
    }

    ProgramState* state = ProgramState::create(ShaderProgram::create("shaders/testBlur2.vsh", fragmentShader));
    state->setUniform("texelWidthOffset", 1 / window.width);
    state->setUniform("texelHeightOffset", 1 / window.height);
    sprite_->setProgramState(state);
    return true;
}

void Blur::setResolutionPercent(float percent) {
    // Runs backwards from max to min: for samples from 4 to 20, a percent of 0.25 gives 4 + 0.75 *
    // 16 = 16.
    sprite_->getProgramState()->setUniform("sampleNum", samples_.min + (1 - percent) * (samples_.max - samples_.min));
}

}  // namespace muvex::effect::blur
