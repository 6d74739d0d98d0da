#pragma once

#include "engine/render/RenderTarget.h"
#include "engine/scene/Node.h"

#include <vector>

namespace engine {

// Draws the nodes whose own mask has its flag. The default camera (flag 1) is always there; further ones are nodes
// of the scene and may draw into a target of their own. A new one sees what the plain view of the screen sees;
// moved, turned or tilted it looks from there, about the middle of the screen.
class Camera : public Node {
public:
    static constexpr unsigned short DEFAULT = 1;
    static constexpr unsigned short USER1 = 2;
    static constexpr unsigned short USER2 = 4;
    static constexpr unsigned short USER3 = 8;
    static constexpr unsigned short ALL = 0xffff;

    static Camera* create();
    Camera();
    ~Camera() override;
    bool init() override;

    void setCameraFlag(unsigned short flag) { flag_ = flag; }
    unsigned short getCameraFlag() const { return flag_; }
    void setTarget(RenderTarget* target) { target_ = target; }  // null: the screen
    RenderTarget* getTarget() const { return target_; }
    void setClearColor(const ColorRgbaF& color) { clearColor_ = color; }  // of its own target
    const ColorRgbaF& getClearColor() const { return clearColor_; }

    // What a scene's picture is made with: the cameras on its stage, in the order in which they came.
    static std::vector<Camera*> camerasOf(const Scene* scene);
    Mat4 getViewTransform() const;
    // The flags that are being drawn. Outside of a scene's picture, as into a render texture, all are.
    static unsigned short drawing() { return drawing_; }

    // Draws these flags as long as it lives.
    class Drawing {
    public:
        explicit Drawing(unsigned short flags) : former_(drawing_) { drawing_ = flags; }
        ~Drawing() { drawing_ = former_; }
        Drawing(const Drawing&) = delete;

    private:
        unsigned short former_;
    };

    void onEnter() override;
    void onExit() override;

private:
    inline static unsigned short drawing_ = ALL;
    unsigned short flag_ = USER1;
    RefPtr<RenderTarget> target_;
    ColorRgbaF clearColor_;
};

}  // namespace engine
