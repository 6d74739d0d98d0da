#pragma once

#include "engine/render/RenderTarget.h"
#include "engine/scene/Node.h"

namespace engine {

// Draws the nodes whose own mask has its flag. The default camera (flag 1) comes first; further ones are nodes of
// the scene and may draw into a target of their own.
class Camera : public Node {
public:
    static constexpr unsigned short DEFAULT = 1;
    static constexpr unsigned short USER1 = 2;
    static constexpr unsigned short USER2 = 4;

    static Camera* create();  // placed like the plain view of the screen

    void setCameraFlag(unsigned short flag) { flag_ = flag; }
    unsigned short getCameraFlag() const { return flag_; }
    void setTarget(RenderTarget* target) { target_ = target; }  // null: the screen
    RenderTarget* getTarget() const { return target_; }
    void setClearColor(const ColorRgbaF& color) { clearColor_ = color; }  // of its own target
    const ColorRgbaF& getClearColor() const { return clearColor_; }
    void onEnter() override;
    void onExit() override;

private:
    unsigned short flag_ = USER1;
    RefPtr<RenderTarget> target_;
    ColorRgbaF clearColor_;
};

}  // namespace engine
