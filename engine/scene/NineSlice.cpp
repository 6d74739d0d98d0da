/*
 * Draws a picture as three rows of three quads, so that a box of another size stretches its middle
 * and keeps its corners. The creators settle which part of the texture is shown and which part of
 * that stretches, then hand over to Sprite's set-up. draw() works the grid out afresh from the two
 * sizes at each call. The middle is measured from the top left, whereas the box is laid out from
 * the bottom up.
 */
#include "engine/scene/NineSlice.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {

// A size of 90 by 60 gives the origin (30, 20) and the size 30 by 20. It replaces a middle equal
// to Rect(), which thus means "not given".
Rect thirdOf(const Size& size) { return {Vec2(size) / 3, size / 3}; }

}  // namespace

NineSlice* NineSlice::create(const std::string& file, const Rect& rect, const Rect& middle) {
    auto* slice = new NineSlice;
    return created(slice, slice->initWithFile(file, rect, middle));
}

NineSlice* NineSlice::create(const std::string& file) { return create(file, Rect(), Rect()); }

NineSlice* NineSlice::createWithSpriteFrameName(const std::string& name, const Rect& middle) {
    SpriteFrame* frame = SpriteFrameCache::get().find(name);
    if (!frame) {
        logMissingPictureOnce(name, "No picture \"%s\" in any sheet", name.c_str());
        frame = SpriteFrame::create(Texture::missing(), {Vec2(), Texture::missing()->getContentSize()});
    }
    auto* slice = new NineSlice;
    slice->setMiddle(middle == Rect() ? thirdOf(frame->getSize()) : middle);
    return created(slice, slice->initWithSpriteFrame(frame));
}

bool NineSlice::initWithFile(const std::string& file, const Rect& rect, const Rect& middle) {
    Texture* texture = TextureCache::get().add(file);
    if (!texture) texture = Texture::missing();
    const Rect shown = rect == Rect() ? Rect(Vec2(), texture->getContentSize()) : rect;
    setMiddle(middle == Rect() ? thirdOf(shown.size) : middle);
    return initWithTexture(texture, shown);
}

void NineSlice::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    noteWhereDrawn(renderer, transform);
    if (!getTexture() || !renderer->isWorthDrawing(getDisplayedOpacity())) return;
    const Size& from = getTextureRect().size;
    const Size& to = getContentSize();
    // The picture's sides are divisors below, and a box without area shows nothing.
    if (from.width <= 0 || from.height <= 0 || to.width <= 0 || to.height <= 0) return;

    // Corners, in units, as they are in the picture: left, right, bottom, top. A box too small for them shrinks all
    // alike, so that round ones stay round.
    const float left = middle_.getMinX(), right = from.width - middle_.getMaxX();
    const float top = middle_.getMinY(), bottom = from.height - middle_.getMaxY();
    float shrink = 1;
    // Corners of 20 and 20 in a box 30 wide give 0.75: both cuts then fall at 15 and the middle
    // column has no width. The smaller factor of the two directions wins.
    if (left + right > to.width) shrink = to.width / (left + right);
    if (bottom + top > to.height) shrink = std::min(shrink, to.height / (bottom + top));

    const TextureArea& area = getTextureArea();
    const auto across = [&](float x) { return area.left + (area.right - area.left) * x / from.width; };
    const auto down = [&](float y) { return area.bottom + (area.top - area.bottom) * y / from.height; };
    // Where the pieces meet: in the box, and in the picture.
    const float xs[] = {0, left * shrink, to.width - right * shrink, to.width};
    const float ys[] = {0, bottom * shrink, to.height - top * shrink, to.height};
    // Cut at the unshrunk corners, so that a shrunk corner still shows its whole part of the
    // picture.
    const float us[] = {area.left, across(left), across(from.width - right), area.right};
    const float vs[] = {area.bottom, down(bottom), down(from.height - top), area.top};

    const ColorRgba color = premultiplied(getDisplayedColor(), getDisplayedOpacity());
    Vertex* corner = renderer->addQuads(getDrawState(), 9);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column, corner += 4) {
            const Rect piece(xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]);
            // Rows count upwards, so vs[row + 1] is the piece's top edge.
            placeQuad(corner, transform, piece, {us[column], vs[row + 1], us[column + 1], vs[row]}, color);
        }
    }
}

}  // namespace engine
