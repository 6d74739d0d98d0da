#pragma once

#include "engine/render/RenderTarget.h"
#include "engine/render/Renderer.h"

#include <GLES2/gl2.h>

#include <vector>

namespace engine {

// What the renderer holds between two pictures. Known to this room alone.
struct Renderer::State {
    // Corners that go out in one call.
    struct Batch {
        RefPtr<Texture> texture;
        Blend blend = Blend::Normal;
        RefPtr<ProgramState> program;
        Depth depth = Depth::Flat;
        int firstVertex = 0;
        int vertexCount = 0;
        int firstIndex = 0;
        int indexCount = 0;

        bool fits(const DrawState& state) const {
            return texture.get() == state.texture && blend == state.blend && program.get() == state.program &&
                   depth == state.depth;
        }
    };

    // One bit of the stencil buffer.
    struct Clip {
        bool inverted = false;
        float alphaThreshold = 1;
        bool beingDrawn = true;
    };

    // What is drawn into, with everything that belongs to it.
    struct Target {
        RefPtr<RenderTarget> picture;  // null: the screen
        unsigned frameBuffer = 0;
        int width = 0;
        int height = 0;
        Mat4 projection;
        std::vector<Clip> clips;  // from the outside in
        bool holdsDepth = false;  // the depth buffer is cleared only when something solid comes
    };

    std::vector<Vertex> vertices;  // as large as ever needed; the first `vertexCount` are in use
    std::vector<std::uint16_t> indices;
    int vertexCount = 0;
    int indexCount = 0;
    std::vector<Batch> batches;
    std::vector<Target> targets{1};  // the screen, then those begun and not ended
    RefPtr<Texture> white;
    unsigned buffers[2] = {};
    int drawCalls = 0;
    int drawnCorners = 0;
    bool skipsScreen = false;

    Target& target() { return targets.back(); }
    bool discards() const { return skipsScreen && targets.size() == 1; }
    Vertex* add(const DrawState& state, int shapes, int corners);
    void beginDepth();
    void send();
    bool coversAll(const Batch& batch) const;
    void sendBatch(const Batch& batch, const Batch* former);
    bool isCutting() const;  // shapes of a clip, of which only what is opaque enough counts
    ShaderProgram* programOf(const Batch& batch) const;
    void bindTarget();
    void applyClips();
    void push(Target target);
    void pop();
};

// Top row first.
Image readPixels(unsigned frameBuffer, int width, int height);

}  // namespace engine
