#pragma once

#include "engine/math/Vec2.h"

#include <functional>
#include <string>

namespace engine {
class ProgramState;
class RenderTexture;
class Texture;
}  // namespace engine

namespace muvex {

// Blurs a picture on the graphics card and writes it to a file.
class TextureBlur {
public:
    static constexpr int MOST_WEIGHTS = 64;

    // How much a point counts at each distance from the middle. The middle and twice the others make 1.
    static void calculateGaussianWeights(int count, float* weights);
    // What a sprite needs for one pass, along one direction. There is a weight for each step of the radius.
    static engine::ProgramState* getBlurShader(const engine::Vec2& pixelSize, const engine::Vec2& direction, int radius,
                                               const float* weights);

    // Radius in pixels; each step-th pixel counts, at most MOST_WEIGHTS of them. The file goes below the writable
    // folder, as PNG. The picture lives to the end of the frame. The path is empty when the file can't be written.
    static void create(engine::Texture* texture, int radius, const std::string& fileName,
                       std::function<void(engine::RenderTexture* picture, const std::string& path)> onSaved,
                       int step = 1);
};

}  // namespace muvex
