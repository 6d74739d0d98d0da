/*
 * Lists the levels in a scrolling grid and hands the chosen index to the caller. Create stores the
 * levels first, since the list, its cells and the cross all read them, and then builds from the
 * back to the front. A cell, the cross and the back key all end in choose, which leaves the screen
 * by the wipe.
 */
#include "yabbel/view/screens/LevelSelectScreen.h"

#include "common/view/screens/Backdrops.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "yabbel/model/LevelPlan.h"

namespace yabbel {

using muvex::buttonhelper;
using muvex::nodehelper;
using muvex::spritehelper;

namespace {

constexpr int CELLS_IN_AROW = 4;
// The division drops a remainder, so the number of listed levels must be a multiple of the cells
// in a row, or the last ones get no row.
constexpr int ROW_COUNT = LevelPlan::LISTED_LEVELS / CELLS_IN_AROW;

}  // namespace

LevelSelectScreen* LevelSelectScreen::create(Levels levels, const Header& header) {
    auto* screen = engine::autoreleased(new LevelSelectScreen);
    screen->setName("levelSelection");
    screen->levels_ = std::move(levels);
    common::addBackdrop(screen, engine::ColorRgba(rgb(0x292929)));
    screen->addList();
    header.showOn(screen);
    screen->addCross();
    muvex::backkey::closes(screen, [screen] { screen->choose(screen->levels_.current); });
    return screen;
}

void LevelSelectScreen::addList() {
    // Four cells of 0.2125 take 0.85 of the width, and the rest is left for gaps and edges.
    const float height = getContentSize().height, width = 0.9f * getContentSize().width, side = 0.2125f * width;
    const engine::Size rowSize(width, 1.1f * side);

    auto* list = muvex::ScrollItemListWidget::createRows({{width, height + rowSize.height}, rowSize, ROW_COUNT},
                                                         1.21f * side, 1.21f * side + 0.17f * height);
    list->setScrollBarEnabled(false);
    // Items stack from the bottom.
    list->setItemCreateFunc(
        [=, this](int item) { return createRow(CELLS_IN_AROW * (ROW_COUNT - 1 - item), rowSize, side); });
    list->build();
    // Two rows stay above the current one. The list's own pages are shorter than rows, and would lose a late level.
    const float above = rowSize.height * std::max(0, levels_.current / CELLS_IN_AROW - 2);
    // The scroll position is a percentage of this way, not of the whole content: 240 of 1200 gives
    // 20. Near the end the value would pass 100, hence the cap.
    const float way = list->getInnerContainerSize().height - list->getContentSize().height;
    list->scrollToPercentVertical(std::min(100 * above / way, 100.0f), 1);

    // The list starts one screen height too low and rises into place during the same second in
    // which it scrolls.
    nodehelper::set(list)->centerAnchor()->add(this)->center(nullptr)->addy(-height);
    muvex::actionhelper::newaction()->moveby(1, engine::Vec2(0, height))->easeexpout()->run(list);
}

engine::Node* LevelSelectScreen::createRow(int firstIndex, const engine::Size& size, float cellSide) {
    Node* row = nodehelper::set(Node::create())->size(size)->anchor({0.5f, 0})->get();
    std::vector<float> offsets;
    muvex::positionhelper::getEvenDistributionAroundCenter(offsets, cellSide, 0.03f * size.width, CELLS_IN_AROW);
    for (int i = 0; i < CELLS_IN_AROW; ++i) addCell(row, firstIndex + i, size.width / 2 + offsets[i], cellSide);
    return row;
}

// With a current index of 5 and a highest of 7, cell 5 is filled with the shape colour and hops,
// the others up to 7 have a rim and can be chosen, and those from 8 on are grey. Names and numbers
// shown are one higher than the index.
void LevelSelectScreen::addCell(Node* row, int index, float x, float side) {
    const std::string number = std::to_string(index + 1);
    if (index <= levels_.highest && index != levels_.current) {
        nodehelper* rim = nodehelper::newscale9sprite("very-small")->size(side + 5)->color(levels_.palette.shape);
        rim->pos({x, 0})->add(row);
    }
    Node* cell =
        nodehelper::newscale9sprite("very-small")->size(side)->name("level" + number)->pos({x, 0})->add(row)->get();
    // Returning here leaves a locked cell without a number and without a button.
    if (index > levels_.highest) {
        nodehelper::set(cell)->color(0x5E5E5E);
        spritehelper::newsprite("lock.png")->color(0xE9E9EB)->stw(0.45f * side)->pos({x, 0})->add(row);
        return;
    }
    cell->setColor(index == levels_.current ? levels_.palette.shape : levels_.palette.background);
    muvex::labelhelper::color(inkOn(cell->getColor()))
        ->newlabel(22, number)
        ->scaleToMaxWidth(0.5f * side)
        ->add(cell)
        ->center(nullptr)
        ->addy(-2);  // digits ride high
    if (index == levels_.current) {
        // The hop waits for the second that the list takes to arrive.
        auto* hop = muvex::actionhelper::newaction()->sequence()->delay(1)->scaleto(0.12f, 1.08f)->easesineout();
        hop->scaleto(0.2f, 1)->easesineinout()->end()->run(cell);
    }
    buttonhelper::set(cell)->callback([this, index] { choose(index); });
    // Touches aren't swallowed, so a drag that begins on a cell can still reach the list.
    buttonhelper::helper()->touchareascale(1.1f)->donotswallowtouches()->stopSwallowingOnExit()->setsimplepopout();
}

void LevelSelectScreen::addCross() {
    auto* picture = spritehelper::newsprite("crossIcon.png")->name("closeButton")->stw(16);
    Node* cross =
        picture->color(inkOn(levels_.palette.background))->add(this)->posrparent({1, 1})->addpos({-20, -20})->get();
    buttonhelper::set(cross)->callback([this] { choose(levels_.current); })->touchareascale(2.5f)->setsimplepopout();
}

void LevelSelectScreen::choose(int index) {
    // The callback is copied out of the member, so the action doesn't need this screen when it
    // runs.
    leave([onChosen = levels_.onChosen, index] { onChosen(index); });
}

}  // namespace yabbel
