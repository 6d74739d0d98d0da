/*
 * Blurs a texture in two passes, first across and then down, each time drawing it through a shader
 * into an off-screen picture. A Gaussian blur can be split like this, which takes far fewer reads
 * than a whole square of points. The result is saved and handed to the callback before create()
 * returns.
 */
#include "muvex/view/effects/TextureBlur.h"

#include "engine/files/Files.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <cmath>

namespace muvex {

using engine::RenderTexture;
using engine::Vec2;

namespace {

RenderTexture* drawThrough(engine::ProgramState* program, engine::Texture* texture) {
    const engine::Size size = texture->getContentSize();
    auto* sprite = engine::Sprite::createWithTexture(texture);
    sprite->setPosition(Vec2(size) * 0.5f);
    sprite->setFlippedY(texture->isUpsideDown());
    sprite->setProgramState(program);
    auto* picture = RenderTexture::create(size.width, size.height);
    picture->beginWithClear(0, 0, 0, 0);
    sprite->visit();
    picture->end();
    return picture;
}

}  // namespace

// A normal distribution that reaches three standard deviations.
void TextureBlur::calculateGaussianWeights(int count, float* weights) {
    // The middle gets what the others leave of 1, each counted for both sides. For a count of 3
    // the others are about 0.130 and 0.004, so the middle is 0.732. A count of 1 skips the loop,
    // and with it a division by zero, and leaves the picture as it is.
    weights[0] = 1;
    for (int i = 1; i < count; ++i) {
        const float x = static_cast<float>(i) / static_cast<float>(count - 1);
        weights[i] = std::exp(-4.4999995f * x * x) / (0.8355428f * static_cast<float>(count));
        weights[0] -= 2 * weights[i];
    }
}

engine::ProgramState* TextureBlur::getBlurShader(const Vec2& pixelSize, const Vec2& direction, int radius,
                                                 const float* weights) {
    const std::string blur = engine::Files::get().readText("shaders/Blur.fsh");
    auto* state = engine::ProgramState::create(
        engine::ShaderProgram::createFromText(engine::ShaderProgram::standardVertexText(), blur));
    state->setUniform("pixelSize", pixelSize);
    state->setUniform("direction", direction);
    state->setUniform("radius", static_cast<float>(radius));
    state->setUniform("weights", std::vector<float>(weights, weights + radius));
    return state;
}

void TextureBlur::create(engine::Texture* texture, int radius, const std::string& fileName,
                         std::function<void(RenderTexture*, const std::string&)> onSaved, int step) {
    // A step of 0 would divide by zero below.
    if (!Assertion::make(step >= 1)) step = 1;
    Assertion::make(radius / step <= MOST_WEIGHTS);
    // At least the middle point counts, and never more than the array holds: radius 10 with step 4
    // gives 2 weights, radius 100 with step 1 gives 64.
    const int taps = std::clamp(radius / step, 1, MOST_WEIGHTS);
    float weights[MOST_WEIGHTS];
    calculateGaussianWeights(taps, weights);
    // One step in texture coordinates, where the whole picture measures 1: step 2 on 512 pixels is
    // about 0.0039.
    const Vec2 pixelSize(static_cast<float>(step) / static_cast<float>(texture->getPixelsWide()),
                         static_cast<float>(step) / static_cast<float>(texture->getPixelsHigh()));

    auto* across = drawThrough(getBlurShader(pixelSize, {1, 0}, taps, weights), texture);
    auto* picture = drawThrough(getBlurShader(pixelSize, {0, 1}, taps, weights), across->getTexture());
    const bool saved = picture->saveToFile(fileName);
    if (Assertion::make(onSaved != nullptr))
        onSaved(picture, saved ? engine::Files::get().getWritablePath() + fileName : "");
}

}  // namespace muvex
