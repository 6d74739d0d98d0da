#pragma once

namespace muvex {

// How many columns and rows a grid has.
struct IntSize {
    int width = 0;
    int height = 0;

    friend bool operator==(const IntSize&, const IntSize&) = default;
};

}  // namespace muvex
