/*
 * Hands out shape textures to colours in the order in which they are first asked for, and
 * remembers each choice in textures_.
 */
#include "quorvel/view/ColorBlindManager.h"

#include "muvex/utils/Assertion.h"

namespace quorvel {

ColorBlindManager* ColorBlindManager::create() { return engine::autoreleased(new ColorBlindManager); }

std::string ColorBlindManager::getColorBlindTexture(BlockColor color) {
    static constexpr const char* SHAPES[] = {"triangle", "circle", "cross"};
    auto [known, isNew] = textures_.try_emplace(color);
    if (isNew) {
        // A fourth colour finds next_ at 3 and trips the assertion; index 0 then keeps the array
        // access in range.
        const bool left = muvex::Assertion::make(next_ < static_cast<int>(std::size(SHAPES)));
        known->second = std::string("blocks/colorblind/") + SHAPES[left ? next_ : 0] + ".png";
        ++next_;
    }
    return known->second;
}

}  // namespace quorvel
