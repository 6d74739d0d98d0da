/*
 * Lets the game draw into a texture through a framebuffer of its own. The texture is attached at
 * creation; a buffer for depth and stencil joins at first need. begin and end push and pop an
 * entry on the renderer's stack of targets, so they must be paired. Methods that bind the
 * framebuffer themselves finish with bindTarget, which puts back the target in use.
 */
#include "engine/render/RenderTarget.h"

#include "engine/render/RendererState.h"

#include <GLES2/gl2ext.h>

namespace engine {

RenderTarget* RenderTarget::create(int pixelsWide, int pixelsHigh) {
    const RefPtr<Texture> texture = Texture::createEmpty(pixelsWide, pixelsHigh);
    if (!texture) return nullptr;
    auto* target = new RenderTarget;
    target->texture_ = texture;
    texture->upsideDown_ = true;
    target->autorelease();

    glGenFramebuffers(1, &target->frameBuffer_);
    glBindFramebuffer(GL_FRAMEBUFFER, target->frameBuffer_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->getHandle(), 0);
    Renderer::get().state().bindTarget();
    return target;
}

RenderTarget::~RenderTarget() {
    glDeleteFramebuffers(1, &frameBuffer_);
    if (stencil_) glDeleteRenderbuffers(1, &stencil_);
}

void RenderTarget::begin(const Mat4& projection) {
    // The new entry has no clips, so those of the outer target don't cut here; they apply again
    // after end().
    Renderer::get().state().push(
        {this, frameBuffer_, texture_->getPixelsWide(), texture_->getPixelsHigh(), projection, {}});
}

void RenderTarget::end() { Renderer::get().state().pop(); }

void RenderTarget::clear(const ColorRgbaF& color) {
    auto& renderer = Renderer::get();
    // Pending pictures go out first, or they would land on top of the cleared surface.
    renderer.flush();
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer_);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
    renderer.state().bindTarget();
}

Image RenderTarget::read() {
    auto& renderer = Renderer::get();
    renderer.flush();
    Image image = readPixels(frameBuffer_, texture_->getPixelsWide(), texture_->getPixelsHigh());
    renderer.state().bindTarget();
    return image;
}

void RenderTarget::needStencil() {
    if (stencil_) return;
    glGenRenderbuffers(1, &stencil_);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, texture_->getPixelsWide(),
                          texture_->getPixelsHigh());
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer_);
    // OpenGL ES 2 has no joint attachment point, so the one buffer is attached twice.
    for (GLenum part : {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT})
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part, GL_RENDERBUFFER, stencil_);
    Renderer::get().state().bindTarget();
}

}  // namespace engine
