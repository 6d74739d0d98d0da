#include "engine/scene/Sprite3D.h"

#include "engine/render/Quad.h"
#include "engine/render/TextureCache.h"

#include <algorithm>

namespace engine {

namespace {

constexpr Vec3 TO_THE_LIGHT(-0.36f, 0.48f, 0.8f);  // over the left shoulder of who looks; its length is 1

// 1 for a face that is turned to the light, down to 0. The side that is seen counts.
float lightOn(const std::array<Vec3, 3>& face) {
    const Vec3 a = face[1] - face[0], b = face[2] - face[0];
    const Vec3 normal(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
    const float length = std::copysign(std::hypot(normal.x, normal.y, normal.z), normal.z);
    const float light = (normal.x * TO_THE_LIGHT.x + normal.y * TO_THE_LIGHT.y + normal.z * TO_THE_LIGHT.z) / length;
    return light > 0 ? std::min(light, 1.0f) : 0;  // also for a face without area
}

}  // namespace

Sprite3D* Sprite3D::create(const std::string& meshFile) {
    auto* sprite = new Sprite3D;
    return created(sprite, sprite->initWithFile(meshFile));
}

bool Sprite3D::initWithFile(const std::string& meshFile) {
    mesh_ = Mesh::get(meshFile);
    if (!mesh_->texture.empty()) setTexture(mesh_->texture);
    return Node::init();
}

void Sprite3D::setTexture(const std::string& file) {
    Texture* texture = TextureCache::get().add(file);
    texture_ = texture ? texture : Texture::missing();
}

void Sprite3D::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int opacity = getDisplayedOpacity();
    if (!mesh_ || !renderer->isWorthDrawing(opacity)) return;
    const Mat4 solid = transform * Mat4::scaling(1, 1, std::abs(getScaleX()));
    if (opacity < 255 && !forcesDepthWrite_) return drawFaces(renderer, solid, Depth::Tested, opacity);
    // A clear copy first leaves only its distances, so that then nothing but the nearest face passes.
    if (opacity < 255) drawFaces(renderer, solid, Depth::TestedAndWritten, 0);
    drawFaces(renderer, solid, Depth::TestedAndWritten, opacity);
}

void Sprite3D::drawFaces(Renderer* renderer, const Mat4& transform, Depth depth, int opacity) const {
    const ColorRgb& tint = getDisplayedColor();
    Vertex* vertex = renderer->addTriangles({texture_, Blend::Normal, getProgramState(), depth},
                                            static_cast<int>(mesh_->triangles.size()));
    for (const auto& [corners, own] : mesh_->triangles) {
        std::array<Vec3, 3> face;
        for (std::size_t i = 0; i < 3; ++i) face[i] = transform.transformPoint(corners[i].position);
        const float brightness = mesh_->shade > 0 ? 1 - mesh_->shade * (1 - lightOn(face)) : 1;
        const auto lit = [&](int a, int b) { return static_cast<int>(float(a * b / 255) * brightness + 0.5f); };
        const ColorRgba color = premultiplied({lit(own.r, tint.r), lit(own.g, tint.g), lit(own.b, tint.b)}, opacity);
        for (std::size_t i = 0; i < 3; ++i)
            *vertex++ = {face[i].x, face[i].y, face[i].z, color, corners[i].inTexture.x, corners[i].inTexture.y};
    }
}

}  // namespace engine
