#pragma once

#include "common/model/Languages.h"

namespace dranbe::view {

// Hand colour, rating, music, sound, privacy and language. A row that would lead to no address stays away.
class SettingsPanel {
public:
    static constexpr common::Languages::Fonts FONTS{.latin = "GameSans-Ultralight"};

    static void open();
    static void openLanguages();
};

}  // namespace dranbe::view
