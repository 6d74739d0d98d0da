#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/model/themes/Palette.h"

#include <vector>

namespace vashtel {

// The colour themes: which the player owns, which take turns, and the one that everything is painted in now.
class themeshelper {
public:
    static constexpr int totalThemeCount = 12;  // on offer; a thirteenth palette is in no list

    static void init();

    static Palette* getCurrentPalette() { return currentPalette; }
    static int getCurrentPaletteIndex() { return currentPaletteIndex; }
    static Palette* createPalette(int theme);  // null when there is no such theme
    static void setPalette(Palette* palette);
    static void setPalette(int theme);

    static void setRandomActivePalette();
    static void setLockRandomSelection(bool locked) { randomSelectionLocked = locked; }

    static bool isBought(int theme);
    static bool isActive(int theme);
    static bool toggleActive(int theme);  // false, and no change, for the last active one
    // Ascending.
    static std::vector<int> getAllBought();
    static std::vector<int> getAllNotBought();
    static std::vector<int> getAllActive();

private:
    static muvex::AtomicRef<Palette*> currentPalette;
    static int currentPaletteIndex;
    static bool randomSelectionLocked;
};

}  // namespace vashtel
