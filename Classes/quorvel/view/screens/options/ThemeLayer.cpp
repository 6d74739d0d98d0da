/*
 * Lists the colour palettes as rows and passes the chosen one to the palette manager. init walks
 * through the palettes and hands each new row to the next call, which puts that one below it. The
 * palette's index travels as the row's tag and returns in onChosen.
 */
#include "quorvel/view/screens/options/ThemeLayer.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using engine::Node;

namespace {

constexpr float SWATCH = 25;  // units; each lies half over the one before
constexpr BlockColor SWATCHES[] = {BlockColor::Green, BlockColor::Red,       BlockColor::Yellow,
                                   BlockColor::Blue,  BlockColor::Orange,    BlockColor::Purple,
                                   BlockColor::Cyan,  BlockColor::LightGray, BlockColor::Blank};

ColorPaletteManager* palettes() { return running::model()->getColorPaletteManager(); }

}  // namespace

bool ThemeLayer::init() {
    OptionListLayer::init();
    Node* row = nullptr;
    for (const auto& palette : palettes()->getPalettes()) {
        // The palette with index 0 starts ticked, the others with a price. This sets only the look
        // of the rows and does not call setPalette.
        row = addButton(row, palette, palette->getIndex() == 0 ? OptionState::Selected : OptionState::Locked, "");
    }
    return true;
}

Node* ThemeLayer::addButton(Node* previousRow, const Palette* palette, OptionState state, const std::string& text) {
    Node* row = addRow(previousRow, palette->getIndex(), text);
    row->setColor(palette->getColor(Palette::Type::Background));
    float x = 20;
    for (const BlockColor color : SWATCHES) {
        muvex::spritehelper::newsprite("themecolorsection.png")->color(palette->getBlockColor(color))->stw(SWATCH);
        muvex::spritehelper::helper()->add(row)->pos({x, row->getContentSize().height / 2});
        // Steps of 25 / 2 + 5 = 17.5 units let neighbours overlap by 7.5. The nine centres run
        // from 20 to 160, within a row 260 wide.
        x += SWATCH / 2 + 5;
    }
    setButtonState(row, state);
    return row;
}

void ThemeLayer::onChosen(int palette) { palettes()->setPalette(palette); }

}  // namespace quorvel
