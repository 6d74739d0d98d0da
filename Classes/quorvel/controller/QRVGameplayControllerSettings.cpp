// The controller's settings and information: language, sensitivity, help, credits and stored games.

#include "common/model/Languages.h"
#include "engine/scene/Label.h"
#include "engine/ui/Slider.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/CreditsLayer.h"
#include "quorvel/view/boxes/Panel.h"

namespace quorvel {

using common::Languages;
using engine::ColorRgb;
using engine::Node;
using muvex::labelhelper;
using muvex::nodehelper;
using muvex::persistencehelper;
using muvex::stringhelper;

namespace {

// Builds the panels for language, sensitivity, help and credits, and the one that picks a stored
// game. Each method measures or counts what it will show, asks the panel for content of that size
// and places the parts around the content's middle, from the top down. Changed settings are
// written to storage and flushed at once, and then applied to the running game.
constexpr int SLIDER_COLOR = 0x5C707D;
constexpr float SETTING_HEIGHT = 40;

std::string settingText(const char* key) { return stringhelper::get("paused", key); }
float width(float share) { return share * nodehelper::vs.width; }
ColorRgb buttonColor() { return muvex::colorhelper::fromhex(ColorPaletteManager::backgroundButtonColor)->get3B(); }

}  // namespace

void QRVGameplayController::showLanguageLayer() {
    Panel panel("language");
    if (!panel.mayOpen()) return;

    constexpr int COLUMNS = 3;
    // Whole-number division, so the flags should fill their rows: 12 give four rows, and a
    // thirteenth would get no height of its own.
    const float rows = std::size(Languages::FLAGS) / COLUMNS;
    std::vector<float> columns;
    muvex::positionhelper::getEvenDistributionAroundCenter(columns, width(0.25f), width(0.0125f), COLUMNS);
    Node* content = panel.addContent({width(0.9f), SETTING_HEIGHT * rows});
    for (std::size_t i = 0; i < std::size(Languages::FLAGS); ++i) {
        // Without its variant the code serves as the button's name, as the language to load and as
        // the stored setting.
        const std::string code = Languages::withoutVariant(Languages::FLAGS[i].code);
        // The new texts and font must be in place before the menu is built again, because labels
        // that already exist keep their old text. A loaded level is given up for the same reason.
        const auto choose = [this, code] {
            stringhelper::load(code);
            persistencehelper::key(AppSession::Language)->setstring(code);
            persistencehelper::flush();
            updateFont();
            if (isLevelLoaded()) unloadGameLevel(GameLevelUnloadSource::Leave);
            transitionOutAndCallFunc(
                nullptr, [this] { removeAllAndGoToMenu(true); }, 0, wipeColor);
        };
        // Rows are spread evenly around zero: four of them stand at 60, 20, -20 and -60.
        const float y = SETTING_HEIGHT * ((rows - 1) / 2 - static_cast<float>(i / COLUMNS));
        const std::string flag = "flags/" + std::string(Languages::FLAGS[i].name) + "Flag.png";
        RoundButton{code, flag, choose}.addTo(content, {columns[i % COLUMNS], y});
    }
    panel.open(settingText("language"));
}

void QRVGameplayController::updateFont() { Languages::updateFont({"Exo2-Light"}); }

void QRVGameplayController::showSensitivityLayer() {
    Panel panel("sensitivity");
    if (!panel.mayOpen()) return;
    auto* slider = engine::Slider::create("sliderTrack.png", "progressSliderTrack.png", "sliderThumb.png");
    // Set before the callback is attached, so showing the stored value doesn't count as a change.
    slider->setPercent(persistencehelper::key(AppSession::MoveSensitivity)->getint());
    // Runs on each change of the slider. Resetting the board's input lets the new value take
    // effect without reloading the level.
    slider->setOnChanged([this](int percent) {
        persistencehelper::key(AppSession::MoveSensitivity)->setint(percent);
        persistencehelper::flush();
        resetBoardInput();
    });
    // The colour has to cascade, as the slider is made up of several pictures.
    nodehelper::set(slider)->cascadeColor(true)->color(SLIDER_COLOR)->stw(width(0.8f));
    panel.addContent({width(0.9f), 50})->addChild(slider);
    panel.open(settingText("sensitivity"));
}

void QRVGameplayController::showHelpLayer() {
    Panel panel("help");
    if (!panel.mayOpen()) return;

    constexpr float GAP = 10;  // with a line in its middle
    std::vector<Node*> paragraphs;
    // Each paragraph adds a gap, but there is one gap fewer than paragraphs. Five of 30 each give
    // -10 + 5 * 40 = 190.
    float height = -GAP;
    for (const char* key : {"help1", "help2", "help3", "help4", "help5"}) {
        labelhelper::color(buttonColor());
        // The paragraphs are made before the content, since their wrapped heights decide how high
        // it must be.
        Node* paragraph = labelhelper::newlabel(13, stringhelper::get("help", key))->maxLineWidth(width(0.85f))->get();
        paragraphs.push_back(paragraph);
        height += nodehelper::height(paragraph) + GAP;
    }

    Node* content = panel.addContent({width(0.95f), height});
    float top = height / 2;
    for (Node* paragraph : paragraphs) {
        // Lines go between paragraphs, so the first has none above it.
        if (paragraph != paragraphs.front()) {
            const float length = 0.8f * width(0.95f);
            muvex::primitivehelper::newprimitive()->fillcolor(muvex::colorhelper::from(buttonColor()));
            muvex::primitivehelper::helper()->drawfillsquare({-length / 2, -0.5f, length, 1})->add(content);
            // `top` is the upper edge of the paragraph to come. In the example it is 55 for the
            // second one, and the line lies at 60, midway in the gap that starts at 65.
            muvex::primitivehelper::helper()->pos({0, top + GAP / 2});
        }
        const float tall = nodehelper::height(paragraph);
        nodehelper::set(paragraph)->add(content)->pos({0, top - tall / 2});
        top -= tall + GAP;
    }
    panel.setFrameHeight(120);
    panel.open(settingText("help"));
}

void QRVGameplayController::showCreditsLayer() {
    Panel panel("custom-modal");
    if (!panel.mayOpen()) return;
    const engine::Size size(width(0.95f), 250);
    auto* credits = engine::autoreleased(new CreditsLayer);
    credits->init(size);
    panel.addContent(size)->addChild(credits);
    credits->createAvatar();
    panel.open(settingText("credits"));
}

void QRVGameplayController::showLoadFromCloudSaveSelectionLayer(const std::map<std::string, Callback>& entries) {
    Panel panel("load-from-cloud");
    if (!panel.mayOpen()) return;
    // An empty map is fine: the panel opens 30 high without buttons.
    const float height = SETTING_HEIGHT * static_cast<float>(entries.size()) + 30;
    Node* content = panel.addContent({width(0.95f), height});
    // Converted before the subtraction, so no entries can't wrap around to a huge number. Three
    // entries stand at 40, 0 and -40, in the map's order, sorted by name.
    float y = SETTING_HEIGHT * (static_cast<float>(entries.size()) - 1) / 2;
    for (const auto& [name, choose] : entries) {
        // The function is copied because the map belongs to the caller and may be gone at the tap.
        // The box is hidden first, and an entry with an empty function does no more than that.
        const auto onClick = [box = panel.box.get(), choose = choose] {
            muvex::layerhelper::set(box)->hiderollout();
            if (choose) choose();
        };
        TextButton{{width(0.85f * 0.95f), 30}, buttonColor(), name, onClick}.addTo(content, {0, y});
        y -= SETTING_HEIGHT;
    }
    panel.open(settingText("load-from-cloud"));
}

}  // namespace quorvel
