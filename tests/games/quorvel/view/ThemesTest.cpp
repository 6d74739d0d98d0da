/*
 * Writes theme files, loads them and checks which colours reach a node and the board. A node
 * handed to the manager follows each change of palette until it has no parent and the manager is
 * told to drop such nodes.
 */
#include "quorvel/model/color/ColorPaletteManager.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {

using engine::ColorRgb;
using engine::Files;

TEST_F(PlayingBoard, ThemesColourWhatIsOnStage) {
    // An entry is a name, a count and that many values. Values wrap into a byte, so 300 becomes 44
    // and -1 becomes 255; the four values for Red give black.
    const std::string types = "theme -MainText 3 300 0 -1 -ComplementingBackground 3 1 2 3 ";
    Files::get().writeText("themes/odd.txt", types + "-Red 4 1 2 3 4 -Blank 3 9 8 7\n");
    Files::get().writeText("themes/empty.txt", "nothing\n");
    Files::get().writeText("themes/themes.txt", "themes -list 2 empty.txt odd.txt\n");
    const engine::RefPtr<ColorPaletteManager> themes = engine::autoreleased(new ColorPaletteManager);
    EXPECT_EQ(themes->getBlockColor(BlockColor::Red), ColorRgb(0xEA, 0x4F, 0x69)) << "there is one before any file";
    themes->loadPalettes();
    ASSERT_EQ(themes->getPalettes().size(), 2u);
    EXPECT_EQ(themes->getColor(Palette::Type::ComplementingBackground), ColorRgb(0x10, 0xA0, 0x85));

    const engine::RefPtr<engine::Node> node = engine::Node::create();
    stage->addChild(node);
    themes->managedNode(node, Palette::Type::ComplementingBackground);
    EXPECT_EQ(node->getColor(), ColorRgb(0x10, 0xA0, 0x85));
    // Two palettes are loaded, so -1 and 2 are out of range and must do no harm before 1 is set.
    for (const int index : {-1, 2, 1}) themes->setPalette(index);
    wait(0.6f);
    EXPECT_EQ(node->getColor(), ColorRgb(1, 2, 3));
    EXPECT_EQ(board->getGrid()->getBoardBlockSprites()[0]->getColor(), ColorRgb(9, 8, 7));
    EXPECT_EQ(themes->getColor(Palette::Type::MainText), ColorRgb(44, 0, 255));
    EXPECT_EQ(themes->getBlockColor(BlockColor::Red), ColorRgb::BLACK);
    EXPECT_EQ(themes->getBlockColor(BlockColor::White), ColorRgb(0xD1, 0xD2, 0xD4));

    node->removeFromParent();
    themes->removeUnparentedNodes();
    themes->setPalette(0);
    wait(0.6f);
    EXPECT_EQ(node->getColor(), ColorRgb(1, 2, 3)) << "it is on its own now";
}

}  // namespace quorvel
