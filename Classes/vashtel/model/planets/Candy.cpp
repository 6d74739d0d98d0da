/*
 * Picks a candy colour at random and turns it into RGB.
 */
#include "vashtel/model/planets/Candy.h"

#include <cstdlib>
#include <iterator>

namespace vashtel {

namespace {
// In the order of Candy::Color, whose number is the index here; getRandomColor's 4 must match the
// length.
constexpr engine::ColorRgb CANDY_COLORS[] = {{3, 253, 90}, {1, 186, 255}, {255, 87, 161}, {255, 252, 2}};
}

Candy::Color Candy::getRandomColor() { return static_cast<Color>(std::rand() % 4); }

engine::ColorRgb Candy::getColorRgb(Color color) {
    const auto index = static_cast<size_t>(color);
    // As a size_t a negative number becomes huge, so it also ends in white.
    return index < std::size(CANDY_COLORS) ? CANDY_COLORS[index] : engine::ColorRgb::WHITE;
}

}  // namespace vashtel
