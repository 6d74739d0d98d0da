#pragma once

#include "engine/files/Files.h"

namespace engine {

// A picture in memory: four bytes a pixel, colours already multiplied by alpha, top row first.
struct Image {
    int width = 0;
    int height = 0;
    Bytes pixels;

    bool empty() const { return pixels.empty(); }
};

// Empty when the bytes are no readable PNG or larger than `maxSide` on a side.
Image decodePng(const Bytes& png, int maxSide = 8192);
Bytes encodePng(const Image& image);  // empty when it can't be done

}  // namespace engine
