/*
 * Converts between PNG data and Image with libpng's simplified interface. PNG stores colours
 * independent of alpha, so decoding multiplies them and encoding divides them again, both with
 * rounding. Colours under alpha 0 become 0 in decoding and can't be brought back.
 */
#include "engine/files/Image.h"

#include <png.h>

namespace engine {

namespace {

// Compressed data can't stand for more than this many times its size, so a small file that promises a
// huge picture is a lie and needs no memory.
constexpr std::size_t DEFLATE_LIMIT = 1032;

}  // namespace

Image decodePng(const Bytes& png, int maxSide) {
    png_image source{};
    source.version = PNG_IMAGE_VERSION;
    if (png.empty() || !png_image_begin_read_from_memory(&source, png.data(), png.size())) return {};
    const auto limit = static_cast<png_uint_32>(maxSide);
    const std::size_t pixels = std::size_t{source.width} * source.height;
    // At one bit a pixel, pixels / 8 is the least amount of data: 8000 x 8000 needs 8,000,000
    // bytes, so a PNG below 7751 bytes is refused before anything is allocated.
    if (source.width > limit || source.height > limit || pixels / 8 / DEFLATE_LIMIT > png.size()) {
        png_image_free(&source);
        return {};
    }

    Image image{static_cast<int>(source.width), static_cast<int>(source.height), Bytes(pixels * 4)};
    source.format = PNG_FORMAT_RGBA;
    if (!png_image_finish_read(&source, nullptr, image.pixels.data(), 0, nullptr)) return {};
    for (auto* p = image.pixels.data(); p != image.pixels.data() + image.pixels.size(); p += 4)
        for (int i = 0; i < 3; ++i) p[i] = static_cast<std::uint8_t>((p[i] * p[3] + 127) / 255);
    return image;
}

Bytes encodePng(const Image& image) {
    if (image.empty() || image.pixels.size() != std::size_t{4} * image.width * image.height) return {};
    Bytes pixels = image.pixels;
    // Alpha 0 is left out, as it can't divide. Rounding may cost a step: 200 at alpha 128 is
    // decoded to 100 and comes back as 199.
    for (auto* p = pixels.data(); p != pixels.data() + pixels.size(); p += 4)
        for (int i = 0; i < 3 && p[3] > 0; ++i)
            p[i] = static_cast<std::uint8_t>(std::min(255, (p[i] * 255 + p[3] / 2) / p[3]));

    png_image target{};
    target.version = PNG_IMAGE_VERSION;
    target.width = static_cast<png_uint_32>(image.width);
    target.height = static_cast<png_uint_32>(image.height);
    target.format = PNG_FORMAT_RGBA;
    target.flags = PNG_IMAGE_FLAG_FAST;
    // An upper bound; the write replaces it with the real length.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(target);
    Bytes png(size);
    if (!png_image_write_to_memory(&target, png.data(), &size, 0, pixels.data(), 0, nullptr)) return {};
    png.resize(size);
    return png;
}

}  // namespace engine
