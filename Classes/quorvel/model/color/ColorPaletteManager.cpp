/*
 * Keeps the palettes of the listed themes and recolours the scene when another one is chosen.
 * getColor and getBlockColor read the one active palette in Palette, so setPalette switches that
 * first and only then asks for the colours that nodes, board sprites and blocks fade into.
 */
#include "quorvel/model/color/ColorPaletteManager.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <algorithm>

namespace quorvel {

namespace {

void fadeInto(engine::Node* node, const engine::ColorRgb& color) {
    muvex::actionhelper::newaction()->tintto(0.5f, color)->run(node);
}

}  // namespace

ColorPaletteManager::ColorPaletteManager() { Palette::setActive(engine::autoreleased(new Palette)); }

void ColorPaletteManager::loadPalettes() {
    muvex::Assertion::make(palettes_.empty());
    auto* list = muvex::parser::ParsableEntityParser::createStrict(
        {{"list", muvex::parser::ParsableEntityPropertyMapping::Type::STRING_ARRAY}});
    list->parse("themes/themes.txt");
    auto* themes = list->getFirst("themes");
    if (!themes) return;

    int index = 0;
    // Counting starts at 0 on an empty list, so a palette's index is also its place in palettes_,
    // which is what setPalette takes.
    for (const std::string& name : themes->getStrings("list")) {
        palettes_.pushBack(load("themes/" + name, index++));
    }
    // This only swaps the active palette: nodes given to managedNode earlier keep their colour,
    // and no event goes out.
    if (!palettes_.empty()) Palette::setActive(palettes_.front());
}

void ColorPaletteManager::setPalette(int index) {
    if (index < 0 || index >= static_cast<int>(palettes_.size())) return;
    Palette::setActive(palettes_[index]);
    for (const ManagedNode& managed : nodes_) fadeInto(managed.node, getColor(managed.type));

    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_PALETTE_CHANGED);
    MainGameBoard* board = running::board();
    if (!board) return;
    for (const auto& sprite : board->getGrid()->getBoardBlockSprites()) {
        fadeInto(sprite, getBlockColor(BlockColor::Blank));
    }
    for (const auto& block : board->getBlocks()) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block.get())) display->refreshColor(true);
    }
}

// A node given a second time changes its type instead of being listed twice. The list holds a
// reference, so a node that has left the scene lives on until removeUnparentedNodes drops it.
void ColorPaletteManager::managedNode(engine::Node* node, Palette::Type type) {
    auto known = std::find_if(nodes_.begin(), nodes_.end(), [=](const ManagedNode& m) { return m.node == node; });
    if (known == nodes_.end()) {
        nodes_.push_back({node, type});
    } else {
        known->type = type;
    }
    node->setColor(getColor(type));
}

void ColorPaletteManager::removeUnparentedNodes() {
    std::erase_if(nodes_, [](const ManagedNode& managed) { return !managed.node->getParent(); });
}

}  // namespace quorvel
