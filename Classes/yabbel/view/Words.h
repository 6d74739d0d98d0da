/*
 * Supplies the words that the views show: dialog texts looked up by key, praise drawn from the
 * common speech code, and a font name per script.
 */
#pragma once

#include "common/model/Languages.h"
#include "common/view/speech/Affirmations.h"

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
using common::getRandomAffirmation;

}  // namespace yabbel
