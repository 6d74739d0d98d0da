#pragma once

#include "engine/math/Color.h"
#include "engine/math/Mat4.h"
#include "engine/render/ShaderProgram.h"
#include "engine/render/Texture.h"

#include <functional>
#include <memory>
#include <optional>

namespace engine {

// A corner on its way to the screen: place in the target, colour already multiplied by its alpha, and
// texture coordinate (0..1, from the top left).
struct Vertex {
    float x = 0;
    float y = 0;
    float z = 0;
    ColorRgba color;
    float u = 0;
    float v = 0;
};

// Flat pictures lie on top of each other in draw order. Solid ones hide each other by their distance.
enum class Depth : std::uint8_t { Flat, Tested, TestedAndWritten };

// What has to be equal for two pictures to be sent together.
struct DrawState {
    Texture* texture = nullptr;  // null: plain colour
    Blend blend = Blend::Normal;
    ProgramState* program = nullptr;  // null: the ordinary one
    Depth depth = Depth::Flat;
    bool operator==(const DrawState&) const = default;
};

// Collects what is drawn, in draw order, and sends it in as few calls as it can: a new one begins only when
// texture, program, blending, clip or target change.
class Renderer {
public:
    static Renderer& get();
    Renderer();
    ~Renderer();

    // Room for corners that the caller fills in at once: four a quad, lower left, lower right, upper left,
    // upper right; three a triangle. Valid until the next call.
    Vertex* addQuads(const DrawState& state, int count);
    Vertex* addTriangles(const DrawState& state, int count);
    // False for pictures that nobody could see: too clear, and not the shape of a clip.
    bool isWorthDrawing(int opacity) const;
    // Whether a rectangle from (0, 0), below a transform, reaches into the screen; also on frames that are skipped.
    // Nothing while a target of its own is drawn into.
    std::optional<bool> reachesScreen(const Mat4& transform, const Size& size) const;
    // Draws by hand, in its turn. Everything collected before has been sent by then.
    void addCustom(std::function<void()> draw);

    // Clips by the shapes that are drawn between beginStencil and endStencil; may be nested.
    void beginStencil(bool inverted, float alphaThreshold);  // 1: whole pictures, whatever their alpha
    void endStencil();
    void popStencil();

    // What is solid from now on isn't hidden by what has been drawn so far.
    void forgetDepth();

    // Sends what has been collected.
    void flush();

    // On frames without a picture everything is visited but nothing goes to the screen; targets of their own
    // still work.
    void setSkipScreen(bool skip);

    void beginFrame(const Mat4& projection, const ColorRgba& clearColor);
    int getDrawCalls() const;  // since beginFrame
    int getDrawnCorners() const;

    // A picture of what the screen shows now, for saving. Only after a frame that wasn't skipped.
    Image readScreen();

    struct State;
    State& state() { return *state_; }

private:
    std::unique_ptr<State> state_;
};

}  // namespace engine
