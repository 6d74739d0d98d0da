/*
 * Keeps the flags of the themes in persistent storage and turns a theme's number into the current
 * palette. init sees to it that a theme is active and then draws one at random. Each change of
 * palette ends in setPalette(Palette*), which announces it with an event. The draw needs at least
 * one active theme, and both init and toggleActive keep to that.
 */
#include "vashtel/model/themes/themeshelper.h"

#include "engine/base/Random.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/VSHAppSession.h"

#include <iterator>

namespace vashtel {

using muvex::persistencehelper;

namespace {

struct ThemeColors {
    engine::ColorRgb obstacle, planet, background, highlight;
};

// A row's position is the theme's number, under which its flags are saved, so moving a row would
// give players other colours for what they own. createPalette accepts row 12, but themesWhere
// stops at 11.
constexpr ThemeColors THEMES[] = {
    {{56, 31, 30}, {134, 34, 13}, {205, 99, 58}, {233, 163, 100}},
    {{255, 255, 255}, {246, 46, 59}, {85, 158, 173}, {246, 46, 59}},
    {{254, 185, 208}, {227, 78, 85}, {192, 44, 37}, {76, 83, 59}},
    {{252, 243, 190}, {253, 98, 75}, {63, 201, 148}, {228, 114, 66}},
    {{172, 218, 227}, {112, 30, 93}, {168, 242, 138}, {152, 54, 92}},
    {{247, 97, 77}, {235, 33, 80}, {242, 156, 70}, {79, 101, 114}},
    {{223, 96, 93}, {250, 176, 101}, {66, 59, 54}, {231, 229, 188}},
    {{59, 209, 189}, {74, 133, 138}, {138, 74, 112}, {230, 221, 50}},
    {{18, 22, 28}, {78, 77, 102}, {255, 79, 79}, {187, 191, 191}},
    {{255, 158, 122}, {90, 74, 158}, {122, 255, 158}, {158, 122, 255}},
    {{251, 182, 26}, {239, 40, 35}, {33, 140, 212}, {49, 74, 130}},
    {{253, 212, 146}, {19, 148, 206}, {222, 75, 119}, {51, 93, 168}},
    {{253, 212, 146}, {19, 148, 206}, {48, 48, 47}, {51, 93, 168}},
};

std::vector<int> themesWhere(bool (*flag)(int), bool value) {
    std::vector<int> themes;
    for (int theme = 0; theme < themeshelper::totalThemeCount; ++theme) {
        if (flag(theme) == value) themes.push_back(theme);
    }
    return themes;
}

}  // namespace

muvex::AtomicRef<Palette*> themeshelper::currentPalette;
int themeshelper::currentPaletteIndex = 0;
bool themeshelper::randomSelectionLocked = false;

void themeshelper::init() {
    // A lock left on would make the draw below return at once, without setting a palette.
    randomSelectionLocked = false;
    for (int theme : {0, 1}) persistencehelper::key(Key::ThemeIsBought)->index(theme)->setbool(true);
    // Comes before the draw, which finds nothing to pick from when no theme is active.
    if (getAllActive().empty()) persistencehelper::key(Key::ThemeIsActive)->index(0)->setbool(true);
    setRandomActivePalette();
}

Palette* themeshelper::createPalette(int theme) {
    if (theme < 0 || theme >= std::ssize(THEMES)) return nullptr;
    auto* palette = engine::autoreleased(new Palette);
    palette->obstacleColor = THEMES[theme].obstacle;
    palette->planetColor = THEMES[theme].planet;
    palette->backgroundColor = THEMES[theme].background;
    palette->highlightColor = THEMES[theme].highlight;
    palette->index = theme;
    return palette;
}

void themeshelper::setPalette(Palette* palette) {
    currentPalette = palette;
    // A null palette leaves the index at the last real theme, and the event still goes out.
    if (palette) currentPaletteIndex = palette->index;
    muvex::EventDispatcher::dispatchEvent(VSHGameplayModel::EVENT_PALETTE_CHANGED);
}

void themeshelper::setPalette(int theme) {
    // An unknown number changes nothing and sends no event.
    if (Palette* palette = createPalette(theme)) setPalette(palette);
}

void themeshelper::setRandomActivePalette() {
    if (randomSelectionLocked) return;
    const std::vector<int> active = getAllActive();
    if (!muvex::Assertion::make(!active.empty())) return;
    setPalette(engine::pickOne(active));
}

bool themeshelper::isBought(int theme) { return persistencehelper::key(Key::ThemeIsBought)->index(theme)->getbool(); }
bool themeshelper::isActive(int theme) { return persistencehelper::key(Key::ThemeIsActive)->index(theme)->getbool(); }

bool themeshelper::toggleActive(int theme) {
    const bool active = isActive(theme);
    // Keeps the list for the random draw from running empty. With 0 and 3 active, switching off 3
    // works; switching off 0 after that gives false.
    if (active && getAllActive().size() == 1) return false;
    persistencehelper::key(Key::ThemeIsActive)->index(theme)->setbool(!active)->flush();
    return true;
}

std::vector<int> themeshelper::getAllBought() { return themesWhere(isBought, true); }
std::vector<int> themeshelper::getAllNotBought() { return themesWhere(isBought, false); }
std::vector<int> themeshelper::getAllActive() { return themesWhere(isActive, true); }

}  // namespace vashtel
