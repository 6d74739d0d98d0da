/*
 * Checks what a player sees around the board during a game: the marks for the falling set, the
 * turning of the board, the sky, the side buttons, and the bird with its speech bubble. The tests
 * move the set or call the stage directly, let frames pass, and then read colours, angles and
 * visibility from the scene. Two things are checked in each slide or turn, that it is under way
 * and that it has ended, so the counts of frames belong to the lengths of the animations.
 */
#include "muvex/view/effects/Particle.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/character/CharacterMessageBubble.h"
#include "quorvel/view/hud/UiPanel.h"
#include "tests/Picture.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using engine::Vec2;
using muvex::nodehelper;

class PlayingScene : public PlayingBoard {
protected:
    // Lets 20 frames pass before it reads the lower colour of the gradient, so that a change of
    // sky has been taken over.
    engine::ColorRgb sky() {
        run.frames(20);
        return dynamic_cast<engine::GradientLayer*>(scene->getChildByName("gradientLayer"))->getEndColor();
    }
    // A part of the character that can be seen.
    engine::Node* seen(const char* part) {
        // A part may exist but be faded out. Only full opacity counts as seen, and null stands
        // both for a missing part and for a fainter one.
        engine::Node* picture = nodehelper::set(board)->findChild(part, true);
        return picture && picture->getDisplayedOpacity() == 255 ? picture : nullptr;
    }
};

TEST_F(PlayingScene, ShowsWhereTheSetWouldDrop) {
    auto* controller = QRVGameplaySession::getInstance()->getController();
    controller->loadCharacterDefinition();
    controller->setInputHandlerEnabled(true);
    board->createBlock(4, 5, BlockColor::Red, true);
    // The index fixes the next sky, so that the stored picture doesn't depend on chance.
    stage->setNextBagrkoundColorIndex(3);
    stage->setBackground(std::set<BackgroundColor>());
    stage->setUiPanelVisible(true);
    wait(2);
    run.press({160, 240});
    // The finger is dragged down and not lifted, so the set is still in the air when the picture
    // is taken.
    run.move({160, 120}, 10);
    run.frames(10);
    expectPicture(run.picture(), "drop-line");
}

TEST_F(PlayingScene, ShowsWhereTheSetCanGoAndLeavesSpikesAsTheyAre) {
    const engine::ColorRgb spiky(234, 185, 185), blank = Block::getColorRGB(BlockColor::Blank);
    // Two columns to the right of the set's place, so the two moves to the right below bring the
    // set over it.
    const int column = static_cast<int>(place().x) + 2;
    const auto colorOf = [&](int row) { return board->getBlockCellAt(column, row)->getSprite()->getColor(); };
    // Row 3 is given a colour of its own and row 4 stays blank. The marking may change only the
    // blank one, when the set comes and when it leaves.
    board->getBlockCellAt(column, 3)->getSprite()->setColor(spiky);
    for (int i = 0; i < 2; ++i) board->moveRight();
    run.frames(2);
    EXPECT_NE(colorOf(4), blank);
    EXPECT_EQ(colorOf(3), spiky);
    // Three moves back, one more than came, leave the set one column left of its start and the
    // column free again.
    for (int i = 0; i < 3; ++i) board->moveLeft();
    run.frames(2);
    EXPECT_EQ(colorOf(4), blank);
    EXPECT_EQ(colorOf(3), spiky);
}

TEST_F(PlayingScene, WearsANewThemeAlsoWhereTheSetWas) {
    // A cell in the column where the set begins, so it is marked from the start.
    const engine::Sprite* cell = board->getBlockCellAt(static_cast<int>(place().x), 4)->getSprite();
    run.frames(2);
    EXPECT_NE(cell->getColor(), Block::getColorRGB(BlockColor::Blank));
    model->getColorPaletteManager()->setPalette(1);
    wait(1);
    for (int i = 0; i < 2; ++i) board->moveRight();
    run.frames(2);
    // Blank is asked for again here, after the change of palette, so a cell that went back to the
    // old theme's colour would fail.
    EXPECT_EQ(cell->getColor(), Block::getColorRGB(BlockColor::Blank));
}

TEST_F(PlayingScene, TurnsTheBoardOnceForSetsFromTheSameSide) {
    stage->setBoardFacingRotation(BlockDirection::DOWN);
    EXPECT_TRUE(stage->rotateRight());
    // The board has already been asked to turn to this side, so a second set from there must not
    // add another 90 degrees.
    EXPECT_FALSE(stage->rotateRight());
    wait(0.1f);
    EXPECT_TRUE(stage->isBoardCurrentlyRotating());
    wait(1);
    EXPECT_FLOAT_EQ(board->getRotation(), 90);
    EXPECT_FALSE(stage->isBoardCurrentlyRotating());

    stage->setViewEnabled(false);  // somebody only tries moves out
    // With the view switched off a turn is refused, though the board lies at 90 and could turn
    // back.
    EXPECT_FALSE(stage->rotateLeft());
    stage->setViewEnabled(true);

    // A new board lies as the first set sees it, whatever the last one has turned to.
    stage->reset();
    // The mode and a fresh board are set after the reset. rotateRight() then answers true again,
    // which it refused on the old board that had already turned that way.
    stage->setGameMode(mode);
    auto* next = MainGameBoard::create(12, 12);
    stage->initMainGameBoard(next);
    EXPECT_TRUE(stage->rotateRight());
}

TEST_F(PlayingScene, HasASkyThatSuitsTheShapes) {
    using enum BackgroundColor;
    const auto& colors = QRVGameplayScene::getBackgroundColors();
    const auto hex = [](const engine::ColorRgb& color) { return muvex::colorhelper::from(color)->gethex(); };
    for (int i = 0; i < 10; ++i) {
        // The set names the colours to avoid. Seven of the nine are in it, which leaves Blue and
        // Mauve; the choice may differ each time, hence the ten rounds.
        stage->setBackground({Sky, Coral, Rose, Salmon, Green, Brick, Teal});
        EXPECT_THAT(hex(sky()), testing::AnyOf(colors.at(Blue), colors.at(Mauve)));
    }
    // The fixed index wins once over the colours to avoid: Blue comes although it is in the set.
    // The next call goes by the set again.
    stage->setNextBagrkoundColorIndex(3);
    stage->setBackground({Blue});
    EXPECT_EQ(hex(sky()), colors.at(Blue));
    stage->setBackground({Blue});
    EXPECT_NE(hex(sky()), colors.at(Blue));
    stage->setBackground({Sky, Coral, Rose, Blue, Salmon, Green, Mauve, Brick, Teal});  // nothing suits: anything
    // No colour is expected here. The call only shows that a set with all the colours still leaves
    // a sky to read.
    sky();
}

TEST_F(PlayingScene, SlidesItsButtonsOutAfterTheyHaveComeIn) {
    UiPanel* panel = stage->getUiPanel();
    stage->setUiPanelVisible(true);
    run.frames(10);
    stage->setUiPanelVisible(false);
    // 25 frames after the call the panel is still sliding out and must be visible; after 25 + 35 =
    // 60 it is gone.
    run.frames(25);
    EXPECT_TRUE(panel->isVisible());
    run.frames(35);
    EXPECT_FALSE(panel->isVisible());

    // Taken off the stage in the middle of a slide it works again afterwards.
    stage->setUiPanelVisible(true);
    run.frames(10);
    // The removal interrupts the slide in. Hiding and showing while the panel is off the stage
    // must not leave it stuck in a half-finished state.
    panel->removeFromParent();
    stage->setUiPanelVisible(false);
    stage->setUiPanelVisible(true);
    run.frames(40);
    EXPECT_TRUE(panel->isVisible());
}

TEST_F(PlayingScene, HasABirdThatGrowsWithItsSet) {
    QRVGameplaySession::getInstance()->getController()->loadCharacterDefinition();
    wait(0.5f);
    EXPECT_TRUE(seen("bird-eye"));
    EXPECT_TRUE(seen("bird-beak"));
    EXPECT_FALSE(seen("bird-tail"));  // two blocks are all head

    const BlockSet* set = board->getCurrentBlockSet();
    // Puts a block right below the first block of the set and stops it, so the dropped set has
    // something to land on. With it the bird has a third block, enough for a tail.
    Block* below =
        board->createBlock(set->getBlocks()[0]->getColumn(), set->getBlocks()[0]->getRow() - 1, BlockColor::Red, true);
    below->stop();
    board->dropDown();
    update(60);
    wait(2);
    for (const char* part : {"bird-eye", "bird-beak", "bird-tail"}) {  // upright on the turned board
        ASSERT_TRUE(seen(part)) << part;
        // The board's angle and that of the part's parent must cancel out. remainder() gives a
        // value between -180 and 180, so a sum of 359.995 counts as -0.005 and not as almost a
        // full turn.
        const float angle = board->getRotation() + seen(part)->getParent()->getRotation();
        EXPECT_NEAR(std::remainder(angle, 360.0f), 0, 0.01f) << part;
    }
}

TEST_F(PlayingScene, HasABirdThatSleepsUntilItMoves) {
    QRVGameplaySession::getInstance()->getController()->loadCharacterDefinition();
    // Looks for particles beside the parent of the eye, among the children of its grandparent. The
    // eye must have been created, since it is used without a check.
    const auto snores = [this] {
        const auto* eye = nodehelper::set(board)->findChild("bird-eye", true);
        const auto& around = eye->getParent()->getParent()->getChildren();
        return std::any_of(around.begin(), around.end(),
                           [](const auto& node) { return dynamic_cast<muvex::Particle*>(node.get()) != nullptr; });
    };
    wait(5);
    EXPECT_FALSE(snores());
    // 5 + 8 = 13 seconds without a move: the bird is still awake at 5 and asleep by now.
    wait(8);
    EXPECT_TRUE(snores());
    board->moveLeft();
    wait(4);
    EXPECT_FALSE(snores());
}

TEST_F(PlayingScene, LetsTheBirdSpeakLetterByLetter) {
    CharacterMessageBubble* bubble = stage->getCharacterMessageBubble();
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_INIT, board);
    bubble->show("Hello", 2);
    run.frames(4);
    // After four frames not all five letters are out yet, so there is typing left to skip.
    EXPECT_TRUE(bubble->isTypingAnimationInProgress());
    bubble->fastforwardTypingAnimation();
    EXPECT_FALSE(bubble->isTypingAnimationInProgress());

    // Above the set, and never beyond the board.
    run.frames(20);
    // Kept for comparison: once the set has gone as far right as it can, the bubble must have
    // followed it.
    const float middle = bubble->getPositionX();
    while (!board->getCurrentBlockSet()->isGrayBeside(BlockDirection::RIGHT)) board->moveRight();
    run.frames(20);
    EXPECT_GT(bubble->getPositionX(), middle);
    // The middle of the board plus half its width. The bubble's right side is found the same way,
    // so a board 300 wide at 160 would let it reach 310.
    const float edge = board->getPositionX() + nodehelper::width(board) / 2;
    EXPECT_LE(bubble->getPositionX() + nodehelper::width(bubble) / 2, edge);

    bubble->show("", 0);
    bubble->show("Again", 0);  // while the first text fades
    wait(1);
    // A second later the new text must still be up: neither the end of the first text's fading nor
    // its own time of 0 may hide it, only hide().
    EXPECT_TRUE(bubble->isVisible());
    bubble->hide();
    wait(1);
    EXPECT_FALSE(bubble->isVisible());
}

}  // namespace
}  // namespace quorvel
