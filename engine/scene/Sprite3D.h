#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

// A solid thing in the scene, best seen by a tilted camera. Solid things hide each other by their distance, in
// whatever order they are drawn; flat pictures take no notice of them. The mesh's origin lies at the position, and its
// height grows with the node's x scale.
class Sprite3D : public Node {
public:
    static Sprite3D* create(const std::string& meshFile);  // a missing or broken file shows a grey cube
    bool initWithFile(const std::string& meshFile);

    void setTexture(const std::string& file);  // in place of the one that the mesh names
    void setTexture(Texture* texture) { texture_ = texture; }
    Texture* getTexture() const { return texture_; }

    // One that isn't fully opaque lets its own far side and later solid things shine through. With this it doesn't,
    // and fades as one picture.
    void setForceDepthWrite(bool forced) { forcesDepthWrite_ = forced; }

    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    void drawFaces(Renderer* renderer, const Mat4& transform, Depth depth, int opacity) const;

    std::shared_ptr<const Mesh> mesh_;
    RefPtr<Texture> texture_;
    bool forcesDepthWrite_ = false;
};

}  // namespace engine
