/*
 * Packs flags into the bits of one int; a key may combine several bits, and then all of them must
 * be set for it to count as set. The nine-cell variant turns an offset into a bit number and
 * shares the same storage.
 */
#include "muvex/model/core/vars/BooleanMask.h"

#include "muvex/utils/Assertion.h"

#include <cstdlib>

namespace muvex {

int BooleanMask::getKey(int n) {
    Assertion::make(n <= 30);
    return static_cast<int>(1u << (n & 31));
}

int BooleanMask::createKey() { return getKey(keyCount_++); }

bool BooleanMask::set(int key, bool) {
    const int before = mask_;
    mask_ |= key;
    return mask_ != before;
}

void BooleanMask::invert() {
    // Limits the result to keys already made: after three, known is 7 and mask 1 becomes 6.
    const unsigned known = keyCount_ < 31 ? (1u << keyCount_) - 1 : 0x7fffffffu;
    mask_ = static_cast<int>(~static_cast<unsigned>(mask_) & known);
}

Pivot9x9BooleanMask::Pivot9x9BooleanMask(std::initializer_list<IntPoint> offsets) : Pivot9x9BooleanMask() {
    for (const auto& offset : offsets) set(getKey(getKeyIndex(offset)));
}

int Pivot9x9BooleanMask::getKeyIndex(IntPoint offset) {
    if (!Assertion::make(std::abs(offset.x) <= 1 && std::abs(offset.y) <= 1)) return 0;
    // Counts row by row from the lower left: (−1, −1) gives 0, (0, 0) gives 4, (1, 1) gives 8.
    return (offset.y + 1) * 3 + offset.x + 1;
}

bool Pivot9x9BooleanMask::set(IntPoint offset, bool value) { return set(getKey(getKeyIndex(offset)), value); }

bool Pivot9x9BooleanMask::get(IntPoint offset) const { return get(getKey(getKeyIndex(offset))); }

std::string Pivot9x9BooleanMask::toString() const {
    std::string text;
    for (int y = 1; y >= -1; --y) {
        for (int x = -1; x <= 1; ++x) {
            text += get(IntPoint(x, y)) ? '1' : '0';
            if (x < 1) text += ' ';
        }
        if (y > -1) text += '\n';
    }
    return text;
}

}  // namespace muvex
