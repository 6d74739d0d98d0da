/*
 * Grows a patch of occupied cells outward from the four centre cells of a square board, breadth
 * first. Each cell taken goes into queue_, and its four neighbours are tried in turn until the
 * wanted count is reached or the queue runs dry. A neighbour that fails is marked rejected, so it
 * gets only one try per run. The result stays in cells_ for at() and getOccupied().
 */
#include "quorvel/model/spawn/BoardGenerator.h"

#include "engine/base/Random.h"

#include <algorithm>

namespace quorvel {

BoardGenerator::BoardGenerator(int size) : size_(size), cells_(size * size, Cell::Open) {}

void BoardGenerator::generateRandomScatteredInitialState(int count) {
    cells_.assign(size_ * size_, Cell::Open);
    queue_.clear();
    const int c = size_ / 2;
    for (Place place : {Place{c - 1, c - 1}, Place{c, c - 1}, Place{c - 1, c}, Place{c, c}}) occupy(place);

    int remaining = count;
    while (remaining > 0 && !queue_.empty()) {
        const auto [x, y] = queue_.front();
        queue_.pop_front();
        for (Place next : {Place{x - 1, y}, Place{x + 1, y}, Place{x, y - 1}, Place{x, y + 1}}) {
            if (remaining <= 0) break;
            // Falls as the patch fills: with a count of 10 the first try has 0.7 and the last
            // block 0.61.
            const float chance = 0.6f + 0.1f * static_cast<float>(remaining) / static_cast<float>(count);
            if (tryNextNode(next, chance)) --remaining;
        }
    }
}

bool BoardGenerator::tryNextNode(Place place, float chance) {
    const auto [x, y] = place;
    if (x < 0 || y < 0 || x >= size_ || y >= size_ || at(x, y) != Cell::Open) return false;
    // The ring test counts this cell as still open, so it has to run before occupy().
    if (engine::uniformFloat(0, 1) >= chance || !ringNotFormed(place)) {
        cells_[x * size_ + y] = Cell::Rejected;
        return false;
    }
    occupy(place);
    return true;
}

// With size 10, c is 4, so cell (6, 4) has k = 1 and lies on the outline of the square from 3 to
// 6. That cell is itself one of the gaps, hence more than one is needed.
bool BoardGenerator::ringNotFormed(Place place) const {
    // The square through this cell must keep another gap.
    const int c = size_ / 2 - 1;
    auto away = [c](int v) { return v <= c ? c - v : v - c - 1; };
    const int k = std::max(away(place.x), away(place.y)), low = c - k, high = c + k + 1;
    int gaps = 0;
    // On an odd size the outermost square sticks out: with size 9, cell (8, 3) gives low = -1,
    // which must not be read.
    for (int x = std::max(low, 0); x <= std::min(high, size_ - 1); ++x) {
        for (int y = std::max(low, 0); y <= std::min(high, size_ - 1); ++y) {
            const bool onOutline = x == low || x == high || y == low || y == high;
            if (onOutline && at(x, y) == Cell::Open) ++gaps;
        }
    }
    return gaps > 1;
}

void BoardGenerator::occupy(Place place) {
    cells_[place.x * size_ + place.y] = Cell::Occupied;
    queue_.push_back(place);
}

Points BoardGenerator::getOccupied() const {
    Points points;
    for (int x = 0; x < size_; ++x) {
        for (int y = 0; y < size_; ++y) {
            if (at(x, y) == Cell::Occupied) points.emplace_back(static_cast<float>(x), static_cast<float>(y));
        }
    }
    return points;
}

}  // namespace quorvel
