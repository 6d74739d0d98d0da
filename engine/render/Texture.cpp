/*
 * Puts pictures on the graphics card and makes halved copies of their parts. Both ways of creating
 * go through make(), which checks the size, sets filter and edges and uploads the pixels.
 * getReduced() works its way down one halving at a time with halve(), which draws into a
 * RenderTarget, and keeps each step in reduced_. replacePart() throws these copies away and bars
 * new ones, because they would show the old pixels.
 */
#include "engine/render/Texture.h"

#include "engine/base/Log.h"
#include "engine/render/Quad.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"

#include <GLES2/gl2.h>

#include <bit>

namespace engine {

namespace {

constexpr std::size_t MOST_REDUCED = 512;  // of one picture: a part that glides over it would make ever new ones

bool cardHolds(int width, int height) {
    // Asked of the card once, at the first call, so a GL context must be current by then.
    static const int largest = [] {
        int side = 0;
        glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
        return side;
    }();
    if (width > 0 && height > 0 && width <= largest && height <= largest) return true;
    logError("The graphics card can't hold a picture of %d x %d pixels", width, height);
    return false;
}

bool coversAll(const Image& image) {
    // Alpha is the fourth byte of each pixel, hence indices 3, 7, 11 and so on.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4)
        if (image.pixels[i] != 255) return false;
    return true;
}

}  // namespace

Texture* Texture::create(const Image& image) {
    // The upload reads width x height x 4 bytes, so a shorter buffer would be read past its end.
    // Starting with a size_t keeps the product from overflowing an int, as 4 x 30000 x 30000
    // would.
    if (image.empty() || image.pixels.size() != std::size_t{4} * image.width * image.height) return nullptr;
    Texture* texture = make(image.width, image.height, image.pixels.data());
    if (texture) texture->opaque_ = coversAll(image);
    return texture;
}

Texture* Texture::createEmpty(int pixelsWide, int pixelsHigh) {
    // make() checks this again, but the buffer comes first: a negative side would turn into an
    // enormous size here.
    if (!cardHolds(pixelsWide, pixelsHigh)) return nullptr;
    const Bytes clear(std::size_t{4} * pixelsWide * pixelsHigh);
    return make(pixelsWide, pixelsHigh, clear.data());
}

Texture* Texture::make(int width, int height, const void* pixels) {
    if (!cardHolds(width, height)) return nullptr;
    auto* texture = new Texture;
    texture->pixelsWide_ = width;
    texture->pixelsHigh_ = height;
    glGenTextures(1, &texture->handle_);
    // Both setters bind the new texture, and glTexImage2D() below relies on that. The filter must
    // be set too: GL's default one expects mipmaps, and without them the texture couldn't be
    // sampled.
    texture->setFilter(Filter::Smooth);
    texture->setRepeat(false);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    return autoreleased(texture);
}

Texture* Texture::missing() {
    static const RefPtr<Texture> tile = [] {
        constexpr int SIDE = 32;
        Image grey{SIDE, SIDE, Bytes(4 * SIDE * SIDE, 128)};
        // Only alpha is raised to 255, so the tile is a solid mid grey and counts as opaque.
        for (std::size_t i = 3; i < grey.pixels.size(); i += 4) grey.pixels[i] = 255;
        return create(grey);
    }();
    return tile;
}

Texture::~Texture() { glDeleteTextures(1, &handle_); }

Size Texture::getContentSize() const {
    return Size(static_cast<float>(pixelsWide_), static_cast<float>(pixelsHigh_)) / Screen::get().contentScale;
}

void Texture::replacePart(int x, int y, const Image& part) {
    // Can go from true to false but not back: a solid part says nothing about the pixels around
    // it.
    opaque_ = opaque_ && coversAll(part);
    changes_ = true;
    reduced_.clear();
    glBindTexture(GL_TEXTURE_2D, handle_);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
}

void Texture::setFilter(Filter filter) {
    sharp_ = filter == Filter::Sharp;
    const GLint value = sharp_ ? GL_NEAREST : GL_LINEAR;
    glBindTexture(GL_TEXTURE_2D, handle_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, value);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, value);
}

void Texture::setRepeat(bool repeat) {
    // OpenGL ES 2 repeats only textures whose sides are powers of two: 256 x 128 may repeat, 100 x
    // 128 is clamped even when repeating is asked for.
    const bool possible = std::has_single_bit(unsigned(pixelsWide_)) && std::has_single_bit(unsigned(pixelsHigh_));
    const GLint value = repeat && possible ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glBindTexture(GL_TEXTURE_2D, handle_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, value);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, value);
}

Texture* Texture::getReduced(const std::array<float, 4>& part, int halvings) {
    if (sharp_ || changes_ || upsideDown_ || halvings < 1) return nullptr;
    const auto key = std::pair(part, halvings);
    // Null results are kept as well, so a step that failed isn't tried again at each call.
    if (const auto known = reduced_.find(key); known != reduced_.end()) return known->second;
    if (reduced_.size() >= MOST_REDUCED) return nullptr;
    if (halvings == 1) return reduced_[key] = halve(part);
    Texture* larger = getReduced(part, halvings - 1);
    // The part is cut out in the first halving, so later steps take the whole of the larger copy.
    // Asking for 3 halvings makes and keeps those for 1 and 2 on the way.
    return reduced_[key] = larger ? larger->halve({0, 0, 1, 1}) : nullptr;
}

// Each new pixel lies between four old ones, which the smooth filter mixes in equal shares.
Texture* Texture::halve(const std::array<float, 4>& part) {
    const auto [left, top, right, bottom] = part;
    // Rounds to whole pixels, then halves upwards: a quarter of 100 pixels is 25 and becomes 13,
    // and a single pixel stays 1 instead of vanishing.
    const auto half = [](float share, int whole) { return (static_cast<int>(share * float(whole) + 0.5f) + 1) / 2; };
    RenderTarget* target = RenderTarget::create(half(right - left, pixelsWide_), half(bottom - top, pixelsHigh_));
    if (!target) return nullptr;
    target->begin(Mat4::orthographic(0, 1, 1, 0, -1, 1));  // top row first, like a picture from a file
    placeQuad(Renderer::get().addQuads({this, Blend::Opaque}, 1), Mat4::IDENTITY, {0, 0, 1, 1},
              {left, top, right, bottom}, ColorRgba(255, 255, 255, 255));
    target->end();
    Texture* halved = target->getTexture();
    // The projection above has already put the top row first, so the copy must not be turned over
    // again when it is drawn.
    halved->upsideDown_ = false;
    // Mixing pixels whose alpha is 255 gives 255 again, so the copy needs no test of its own.
    halved->opaque_ = opaque_;
    return halved;
}

}  // namespace engine
