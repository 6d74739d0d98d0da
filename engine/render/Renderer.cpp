/*
 * Gathers corners and indices into batches of equal draw state and hands them to OpenGL ES when
 * something forces it. addQuads and addTriangles end in State::add, which extends the last batch
 * or opens a new one; send uploads the lists, draws batch by batch and empties them. A stack of
 * targets holds projection, clips and the depth flag, with the screen as its first entry. GL state
 * acts on what is sent, not on what is collected, so changes of clip or target flush first.
 */
#include "engine/render/Renderer.h"

#include "engine/base/Log.h"
#include "engine/render/RendererState.h"
#include "engine/render/Screen.h"

#include <algorithm>
#include <cstddef>

namespace engine {

namespace {

constexpr int REACH = 65536;      // corners that an index can tell apart
constexpr int PLENTY = 10000;     // corners; with so many the card begins while the game still collects
constexpr std::size_t CLIPS = 8;  // bits of the stencil buffer

// For stencils: leaves out what is too faint to cut.
ShaderProgram* cuttingProgram() {
    static const RefPtr<ShaderProgram> program = ShaderProgram::createFromText(ShaderProgram::standardVertexText(), R"(
        precision mediump float;
        varying vec4 v_color;
        varying vec2 v_texCoord;
        uniform sampler2D u_texture;
        uniform float u_threshold;
        void main() {
            vec4 color = texture2D(u_texture, v_texCoord) * v_color;
            if (color.a <= u_threshold) discard;
            gl_FragColor = color;
        })");
    return program;
}

// For shapes without a picture: far quicker than a white one where drawing is done in software.
ShaderProgram* colorProgram() {
    static const RefPtr<ShaderProgram> program = ShaderProgram::createFromText(ShaderProgram::standardVertexText(), R"(
        precision mediump float;
        varying vec4 v_color;
        void main() { gl_FragColor = v_color; })");
    return program;
}

const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void applyDepth(Depth depth) {
    if (depth == Depth::Flat)
        glDisable(GL_DEPTH_TEST);
    else
        glEnable(GL_DEPTH_TEST);
    glDepthMask(depth != Depth::Tested);  // clearing obeys the mask too
}

// Whether the batch is one upright picture that reaches all four edges and lets nothing shine through.
bool hidesTarget(const Renderer::State& state, const Renderer::State::Batch& batch) {
    // Four corners can only be one quad, since triangles come in threes. A program of its own is
    // ruled out because it may move the corners or leave out pixels.
    if (batch.vertexCount != 4 || batch.program || !state.coversAll(batch)) return false;
    const Mat4& projection = state.targets.back().projection;
    const Vertex* corners = state.vertices.data() + batch.firstVertex;
    // These three entries make w depend on the position. If one isn't zero, the shown size varies
    // with the place.
    const bool perspective = projection.m[3] != 0 || projection.m[7] != 0 || projection.m[11] != 0;
    if (perspective || std::any_of(corners, corners + 4, [](const Vertex& one) { return one.z != 0; })) return false;

    const auto shown = [&](int i) { return projection.transformPoint(Vec2(corners[i].x, corners[i].y)); };
    const Vec2 a = shown(0), b = shown(1), c = shown(2), d = shown(3);
    constexpr float EDGE = 0.9999f;  // the target runs from -1 to 1; what this leaves is far less than a pixel
    const auto spans = [](float from, float to) { return std::min(from, to) <= -EDGE && std::max(from, to) >= EDGE; };
    // Either the sides run along the axes as drawn, or the picture is turned by a quarter. Turned,
    // the corners may be (1, -1), (1, 1), (-1, -1), (-1, 1): a.x == b.x, a.y == c.y and d is (c.x,
    // b.y). Comparing exactly is strict on purpose: a miss only costs time, as the batches below
    // are then drawn.
    const bool upright =
        (a.y == b.y && a.x == c.x && d == Vec2(b.x, c.y)) || (a.x == b.x && a.y == c.y && d == Vec2(c.x, b.y));
    return upright && spans(a.x, d.x) && spans(a.y, d.y);
}

// What lies under a backdrop or a page is never seen, and filling the screen is what costs most in software.
std::size_t hiddenBatches(const Renderer::State& state) {
    if (!state.targets.back().clips.empty()) return 0;
    std::size_t hidden = 0;
    // Remembers the last batch that hides the rest: if 2 of the batches 0 to 3 does, the result is
    // 2, and send drops 0 and 1. The search ends at the first solid batch, whose depth later ones
    // may be tested against.
    for (std::size_t i = 0; i < state.batches.size() && state.batches[i].depth == Depth::Flat; ++i)
        if (i > 0 && hidesTarget(state, state.batches[i])) hidden = i;
    return hidden;
}

Texture* makeWhite() { return Texture::create({1, 1, {255, 255, 255, 255}}); }

}  // namespace

Renderer& Renderer::get() {
    // Never destroyed: what games keep to the end of the process may still draw.
    static Renderer& renderer = *new Renderer;
    return renderer;
}

Renderer::Renderer() : state_(std::make_unique<State>()) {}
// Has to stand where State is complete, because the unique_ptr deletes it here.
Renderer::~Renderer() = default;

// Collecting

Vertex* Renderer::addQuads(const DrawState& state, int count) { return state_->add(state, count, 4); }
Vertex* Renderer::addTriangles(const DrawState& state, int count) { return state_->add(state, count, 3); }

Vertex* Renderer::State::add(const DrawState& state, int shapes, int corners) {
    // Sending here is possible because callers have filled in their earlier corners by the time
    // they ask for more.
    if (vertexCount >= PLENTY) {
        send();
        glFlush();
    }
    // Must come before the room is measured: beginDepth sends, which sets vertexCount back to 0.
    if (state.depth != Depth::Flat && !target().holdsDepth && !discards()) beginDepth();
    const auto needed = static_cast<std::size_t>(vertexCount + shapes * corners);
    // Growing may move the corners, which is why a pointer handed out earlier is no longer valid.
    if (needed > vertices.size()) vertices.resize(std::max<std::size_t>(needed, 2 * vertices.size() + 256));
    Vertex* const room = vertices.data() + vertexCount;
    // The caller still gets memory to write to, but nothing is counted, so the next call hands out
    // the same place again.
    if (discards()) return room;

    while (shapes > 0) {
        const bool full = !batches.empty() && batches.back().vertexCount + corners > REACH;
        if (batches.empty() || full || !batches.back().fits(state))
            batches.push_back({state.texture, state.blend, state.program, state.depth, vertexCount, 0, indexCount, 0});
        Batch& batch = batches.back();
        int next = batch.vertexCount;
        // A large request is spread over several batches. Of 20000 quads, 65536 / 4 = 16384 go
        // into the first and 3616 into the second. The check for a full batch above ensures that
        // at least one shape fits, so the loop always advances.
        const int count = std::min(shapes, (REACH - next) / corners);
        const int added = count * (corners == 4 ? 6 : 3);
        const auto end = static_cast<std::size_t>(indexCount + added);
        if (end > indices.size()) indices.resize(std::max(end, 2 * indices.size() + 384));
        auto* index = indices.data() + indexCount;
        for (int i = 0; i < count; ++i, next += corners) {
            // Indices count from the batch's own first corner, not from the start of the buffer,
            // so that 16 bits are enough. The second quad of a batch gives 4, 5, 6 and 6, 5, 7:
            // two triangles that share a diagonal and turn the same way.
            for (int corner : {0, 1, 2}) *index++ = static_cast<std::uint16_t>(next + corner);
            if (corners == 3) continue;
            for (int corner : {2, 1, 3}) *index++ = static_cast<std::uint16_t>(next + corner);
        }
        indexCount += added;
        batch.indexCount += added;
        batch.vertexCount += count * corners;
        vertexCount += count * corners;
        shapes -= count;
    }
    return room;
}

void Renderer::State::beginDepth() {
    send();
    if (target().picture) target().picture->needStencil();  // both buffers lie in one
    glClear(GL_DEPTH_BUFFER_BIT);
    // At equal distance the later picture wins, as it does among flat ones.
    glDepthFunc(GL_LEQUAL);
    target().holdsDepth = true;
}

void Renderer::forgetDepth() { state_->target().holdsDepth = false; }

std::optional<bool> Renderer::reachesScreen(const Mat4& transform, const Size& size) const {
    if (state_->targets.size() > 1) return std::nullopt;
    // The box round the rectangle, by its middle and half its sides, where the screen runs from -1 to 1.
    const float* m = transform.m;
    const Mat4& projection = state_->target().projection;
    const Vec2 half = Vec2(size) / 2;
    const Vec2 middle = projection.transformPoint(transform.transformPoint(half));
    // Half the box's width is the sum of what both sides add. With half a width of 50, no turn and
    // a projection scale of 0.01, the reach is 0.5: a middle at 1.4 still counts as on screen, one
    // at 1.6 doesn't. Only the projection's scale enters, so it must not turn the axes. A turned
    // rectangle near a corner may count although only its box reaches in.
    const float reachX = (std::abs(m[0] * half.x) + std::abs(m[4] * half.y)) * projection.m[0];
    const float reachY = (std::abs(m[1] * half.x) + std::abs(m[5] * half.y)) * projection.m[5];
    return std::abs(middle.x) <= 1 + reachX && std::abs(middle.y) <= 1 + reachY;
}

bool Renderer::isWorthDrawing(int opacity) const {
    const auto& clips = state_->target().clips;
    // A fully clear shape can still cut when the clip takes whole pictures, so it is kept while
    // the innermost clip is being drawn.
    return opacity > 0 || (!clips.empty() && clips.back().beingDrawn);
}

void Renderer::addCustom(std::function<void()> draw) {
    flush();
    if (state_->discards()) return;
    draw();
    // The drawing may have changed framebuffer, viewport, stencil and masks, so these are set
    // again. Program, texture, blending and buffers are set anew by the next send. Depth testing
    // isn't: the function must leave it off, as send takes Flat for granted at its start.
    state_->bindTarget();
    state_->applyClips();
}

// Sending

void Renderer::flush() { state_->send(); }

void Renderer::State::send() {
    if (batches.empty()) return;
    // At least the hiding batch itself remains, so `former` isn't null after the loop. The corners
    // of dropped batches are still uploaded, because the others' offsets count from the start of
    // the lists.
    batches.erase(batches.begin(), batches.begin() + static_cast<std::ptrdiff_t>(hiddenBatches(*this)));
    if (!buffers[0]) glGenBuffers(2, buffers);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, vertexCount * GLsizeiptr{sizeof(Vertex)}, vertices.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexCount * GLsizeiptr{sizeof(std::uint16_t)}, indices.data(),
                 GL_STREAM_DRAW);
    for (GLuint attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
    glActiveTexture(GL_TEXTURE0);

    const Batch* former = nullptr;
    for (const Batch& batch : batches) {
        sendBatch(batch, former);
        former = &batch;
    }
    // Leaves the depth test off and the depth mask open, which the next send and the clearing in
    // beginDepth rely on.
    if (former->depth != Depth::Flat) applyDepth(Depth::Flat);
    drawnCorners += vertexCount;
    drawCalls += static_cast<int>(batches.size());
    vertexCount = indexCount = 0;
    batches.clear();
}

bool Renderer::State::isCutting() const {
    const auto& clips = targets.back().clips;
    return !clips.empty() && clips.back().beingDrawn && clips.back().alphaThreshold < 1;
}

ShaderProgram* Renderer::State::programOf(const Batch& batch) const {
    if (batch.program) return batch.program->getProgram();
    if (isCutting()) return cuttingProgram();
    return batch.texture ? ShaderProgram::standard() : colorProgram();
}

// Whether nothing behind shines through: then there is nothing to mix, which saves time.
bool Renderer::State::coversAll(const Batch& batch) const {
    if (batch.blend == Blend::Opaque) return true;
    if (batch.program || (batch.texture && !batch.texture->isOpaque())) return false;
    const Vertex* first = vertices.data() + batch.firstVertex;
    return std::all_of(first, first + batch.vertexCount, [](const Vertex& one) { return one.color.a == 255; });
}

void Renderer::State::sendBatch(const Batch& batch, const Batch* former) {
    const ShaderProgram* program = programOf(batch);
    // Two program states may share one program and differ in their uniforms, so a change of either
    // sets them again.
    if (!former || former->program != batch.program || programOf(*former) != program) {
        glUseProgram(program->getHandle());
        glUniformMatrix4fv(program->getUniform("u_matrix"), 1, GL_FALSE, target().projection.m);
        glUniform1i(program->getUniform("u_texture"), 0);
        if (batch.program)
            batch.program->apply();
        else if (isCutting())
            glUniform1f(program->getUniform("u_threshold"), target().clips.back().alphaThreshold);
    }
    if (!former || former->texture != batch.texture) {
        // A shape without a texture may still have a program that samples one; a white pixel
        // leaves its colour as it is.
        if (!batch.texture && !white) white = makeWhite();
        const Texture* texture = batch.texture ? batch.texture : white;
        if (texture) glBindTexture(GL_TEXTURE_2D, texture->getHandle());
    }
    if (batch.depth != (former ? former->depth : Depth::Flat)) applyDepth(batch.depth);
    if (coversAll(batch)) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        // Colours are already multiplied by their alpha, so the source is added whole. White at
        // alpha 0.5 arrives as 0.5 and over black gives 0.5; a second multiplication would give
        // 0.25.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
    if (!former || former->firstVertex != batch.firstVertex) {
        // Moves the attributes to the batch's first corner, since its indices begin at 0.
        const std::size_t at = sizeof(Vertex) * static_cast<std::size_t>(batch.firstVertex);
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(at + offsetof(Vertex, x)));
        glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(at + offsetof(Vertex, color)));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(at + offsetof(Vertex, u)));
    }
    glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_SHORT,
                   offset(sizeof(std::uint16_t) * static_cast<std::size_t>(batch.firstIndex)));
}

// Clips

void Renderer::beginStencil(bool inverted, float alphaThreshold) {
    flush();
    auto& target = state_->target();
    // Pushed even on skipped frames, so that endStencil and popStencil find their partner.
    target.clips.push_back({inverted, alphaThreshold, true});
    if (state_->discards()) return;
    if (target.picture) target.picture->needStencil();
    state_->applyClips();
    if (target.clips.size() > CLIPS) return assertion();  // deeper ones don't clip
    // An inverted clip starts with its bit set everywhere and its shapes write 0, so that later
    // only what lies outside them passes.
    glClearStencil(inverted ? 0xff : 0);
    const unsigned own = 1u << (target.clips.size() - 1);
    // The outermost clip has no other bits to spare, and depth that isn't held yet would be
    // cleared before its first use anyway. Once it is held, solid things still need it, so only
    // the clip's own bit is cleared.
    if (own == 1 && !target.holdsDepth) {
        // Both buffers lie in one, and all of it is quicker to clear than a part.
        glStencilMask(~0u);
        glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        glStencilMask(own);
    } else {
        glStencilMask(own);
        glClear(GL_STENCIL_BUFFER_BIT);
    }
}

void Renderer::endStencil() {
    flush();
    auto& clips = state_->target().clips;
    if (clips.empty()) return assertion();
    // From here the bit is tested instead of written. The flush before it matters: shapes still
    // waiting would otherwise be drawn as visible pictures.
    clips.back().beingDrawn = false;
    state_->applyClips();
}

void Renderer::popStencil() {
    flush();
    auto& clips = state_->target().clips;
    if (clips.empty()) return assertion();
    clips.pop_back();
    state_->applyClips();
}

// A picture passes where all finished clips let it; while a clip is being drawn, only its own bit is written.
void Renderer::State::applyClips() {
    if (discards()) return;
    const auto& clips = target().clips;
    unsigned passing = 0, written = 0, value = 0;
    // With two finished clips, passing is 3 and both bits must be set. With the second still being
    // drawn, passing falls back to 0, and written and value are 2: its shape goes everywhere,
    // ignoring the first. With the first being drawn and a finished one inside it, bit 1 is
    // written only where bit 2 is set, so clips can shape clips.
    for (std::size_t i = 0; i < std::min(clips.size(), CLIPS); ++i) {
        if (!clips[i].beingDrawn) {
            passing |= 1u << i;
            continue;
        }
        // What lies round the outermost one being drawn has no say in its shape.
        passing = 0;
        written = 1u << i;
        value = clips[i].inverted ? 0 : written;
    }
    if (clips.empty())
        glDisable(GL_STENCIL_TEST);
    else
        glEnable(GL_STENCIL_TEST);
    glStencilMask(written);
    glStencilFunc(GL_EQUAL, static_cast<GLint>(passing | value), passing);
    glStencilOp(GL_KEEP, GL_KEEP, written ? GL_REPLACE : GL_KEEP);
    const GLboolean colored =
        std::none_of(clips.begin(), clips.end(), [](const Clip& clip) { return clip.beingDrawn; });
    glColorMask(colored, colored, colored, colored);
}

// Targets

void Renderer::State::push(Target target) {
    // What is collected belongs to the former target and must reach it before the binding changes.
    send();
    targets.push_back(std::move(target));
    bindTarget();
    applyClips();
}

void Renderer::State::pop() {
    send();
    if (targets.size() == 1) return assertion();
    targets.pop_back();
    bindTarget();
    applyClips();
}

void Renderer::State::bindTarget() {
    glBindFramebuffer(GL_FRAMEBUFFER, target().frameBuffer);
    // Targets of their own are filled whole; the screen uses the part that Screen sets aside,
    // rounded to whole pixels.
    if (targets.size() > 1) return glViewport(0, 0, target().width, target().height);
    const Rect& shown = Screen::get().viewport;
    const auto whole = [](float pixels) { return static_cast<GLint>(std::lround(pixels)); };
    glViewport(whole(shown.origin.x), whole(shown.origin.y), whole(shown.size.width), whole(shown.size.height));
}

void Renderer::setSkipScreen(bool skip) {
    flush();
    state_->skipsScreen = skip;
}

void Renderer::beginFrame(const Mat4& projection, const ColorRgba& clearColor) {
    flush();
    auto& state = *state_;
    if (state.targets.size() > 1 || !state.target().clips.empty()) assertion();  // begun and never ended
    // Anything left open by the last frame is dropped, so each frame starts with the screen alone
    // and no clips. The projection is set even when the frame is skipped, because reachesScreen
    // needs it.
    state.targets.resize(1);
    auto& screen = state.target();
    screen.clips.clear();
    screen.projection = projection;
    screen.width = static_cast<int>(Screen::get().pixels.width);
    screen.height = static_cast<int>(Screen::get().pixels.height);
    screen.holdsDepth = false;
    state.drawCalls = state.drawnCorners = 0;
    if (state.discards()) return;
    // Clearing obeys the colour mask, which applyClips opens again now that no clip is left.
    state.bindTarget();
    state.applyClips();
    const ColorRgbaF color(clearColor);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

int Renderer::getDrawCalls() const { return state_->drawCalls; }
int Renderer::getDrawnCorners() const { return state_->drawnCorners; }

Image Renderer::readScreen() {
    flush();
    const auto& screen = state_->targets.front();
    Image image = readPixels(0, screen.width, screen.height);
    // Every fourth byte is alpha; whatever blending left there, the saved picture is solid.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    state_->bindTarget();
    return image;
}

Image readPixels(unsigned frameBuffer, int width, int height) {
    const std::size_t row = std::size_t{4} * static_cast<std::size_t>(width);
    Image image{width, height, Bytes(row * static_cast<std::size_t>(height))};
    // Stays bound afterwards, so callers have to call bindTarget.
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    // GL delivers the bottom row first, so rows are swapped from both ends inwards. With 5 rows, 0
    // and 4 change places, then 1 and 3; row 2 stays.
    for (std::size_t low = 0, high = static_cast<std::size_t>(height); low + 1 < high; ++low) {
        --high;
        auto* from = image.pixels.data();
        std::swap_ranges(from + low * row, from + (low + 1) * row, from + high * row);
    }
    return image;
}

}  // namespace engine
