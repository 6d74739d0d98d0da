#pragma once

#include "common/model/Languages.h"

#include <string>

namespace yabbel {

inline constexpr common::Languages::Fonts FONTS{
    .latin = "OpenSans-Bold",
    .chinese = "NotoSansSC-Black",
    .japanese = "NotoSansJP-Black",
    .korean = "NotoSansKR-Black",
    .hindi = "NotoSansDevanagari-Black",
    .thai = "Kanit-Regular",
};

// In the player's language.
std::string getDialogText(const std::string& key);
std::string getRandomAffirmation();  // a word of praise; one that stands for several keys is no likelier for it

}  // namespace yabbel
