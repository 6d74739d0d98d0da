#pragma once

namespace yabbel {

enum class TokenDesign { Heart, Spades, Club, Diamond };  // the suit on a plaque

inline constexpr const char* SUITS[] = {"cards/cardHeart.png", "cards/cardSpades.png", "cards/cardClub.png",
                                        "cards/cardDiamond.png"};

}  // namespace yabbel
