#pragma once

#include "engine/base/RefPtr.h"
#include "engine/math/Color.h"
#include "engine/math/Mat4.h"
#include "engine/render/Texture.h"

namespace engine {

// A picture that the game draws itself. begin() sends what is pending and turns drawing into the target;
// end() restores the former target, viewport and matrices. May be nested, and used at any time.
class RenderTarget : public Ref {
public:
    static RenderTarget* create(int pixelsWide, int pixelsHigh);  // null when the card can't hold it
    ~RenderTarget() override;

    Texture* getTexture() const { return texture_; }
    void begin(const Mat4& projection);
    void clear(const ColorRgbaF& color);
    void end();
    Image read();  // slow: for saving and tests

    void needStencil();  // for clips and solid things; most targets never need one

private:
    RenderTarget() = default;
    RefPtr<Texture> texture_;
    unsigned frameBuffer_ = 0;
    unsigned stencil_ = 0;
};

}  // namespace engine
