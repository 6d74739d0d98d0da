/*
 * Fades the cell sprites of a grid in or out in different orders. Each transition sorts the
 * sprites into groups (single cells, columns or nested squares) and passes them to fadeInOrder,
 * which gives each group its delay; the alternating blinds set their own delays. The sprites must
 * exist before a transition starts, as cells without one are skipped. The calls only start actions
 * and return at once.
 */
#include "quorvel/model/board/BoardGridTransition.h"

#include "engine/math/Ease.h"
#include "muvex/utils/render/ActionUtils.h"
#include "quorvel/model/board/BoardGrid.h"

#include <algorithm>

namespace quorvel {

namespace {

using Sprites = std::vector<engine::Sprite*>;

enum class Way { In, Out };

void fade(engine::Sprite* sprite, Way way, float delay, float seconds) {
    // Hidden right away, or the sprite would stay visible until its delay is over.
    if (way == Way::In) sprite->setOpacity(0);
    auto* action = muvex::actionhelper::newaction()->sequence()->delay(delay);
    (way == Way::In ? action->fadein(seconds) : action->fadeout(seconds))->end()->run(sprite);
}

// Group after group, the first at once and the last done when the time is up. Groups hurry at one end.
void fadeInOrder(const std::vector<Sprites>& groups, Way way, float duration) {
    const auto ease = way == Way::In ? engine::EaseType::SineIn : engine::EaseType::SineOut;
    const float count = static_cast<float>(groups.size());
    float delay = 0;
    for (std::size_t i = 0; i < groups.size(); ++i) {
        // Pace runs from 0.5 up towards 1 and scales both the fade and the wait for the next
        // group. With 4 groups and a duration of 1.25, the first group fades for 0.125 seconds and
        // the second starts after 1 / 4 * 0.5 = 0.125.
        const float pace = engine::ease(ease, static_cast<float>(i) / count) * 0.5f + 0.5f;
        for (engine::Sprite* sprite : groups[i]) fade(sprite, way, delay, pace * 0.25f);
        // The 0.25 kept back is the longest a single fade can take, so the last group still fits
        // into the duration. Without groups the loop is not entered and nothing is divided by
        // zero.
        delay += (duration - 0.25f) / count * pace;
    }
}

std::vector<Sprites> columns(BoardGrid* grid) {
    std::vector<Sprites> columns;
    for (int x = 1; x < grid->getWidth() - 1; ++x) {
        Sprites& column = columns.emplace_back();
        for (int y = 1; y < grid->getHeight() - 1; ++y) {
            if (auto* sprite = grid->getBlockCellAt(x, y)->getSprite()) column.push_back(sprite);
        }
    }
    return columns;
}

std::vector<Sprites> singles(BoardGrid* grid) {
    std::vector<Sprites> singles;
    // The grid lists its sprites column by column, so the cells follow each other in that order.
    for (const auto& sprite : grid->getBoardBlockSprites()) singles.push_back({sprite});
    return singles;
}

// From the outermost one inwards.
std::vector<Sprites> squares(BoardGrid* grid) {
    std::vector<Sprites> squares(std::max(0, (grid->getWidth() - 2) / 2));
    for (int x = 1; x < grid->getWidth() - 1; ++x) {
        for (int y = 1; y < grid->getHeight() - 1; ++y) {
            auto* sprite = grid->getBlockCellAt(x, y)->getSprite();
            // Distance to the nearest edge, less one for the border. In a 9 by 9 grid there are 3
            // squares; the centre cell (4, 4) has depth 3 and is put into the last one, number 2.
            const std::size_t depth = std::min({x, y, grid->getWidth() - 1 - x, grid->getHeight() - 1 - y}) - 1;
            if (sprite && !squares.empty()) squares[std::min(depth, squares.size() - 1)].push_back(sprite);
        }
    }
    return squares;
}

void fadeAlternating(BoardGrid* grid, Way way, float duration) {
    float delay = 0;
    for (const Sprites& column : columns(grid)) {
        for (engine::Sprite* sprite : column) fade(sprite, way, delay, duration * 0.25f);
        // Switches between 0 and a quarter of the duration, so every second column waits for the
        // others and all are done at half time.
        delay = delay > 0 ? 0 : duration * 0.25f;
    }
}

}  // namespace

void BoardGridSideTransition::transitionIn(BoardGrid* grid, float duration) {
    fadeInOrder(singles(grid), Way::In, duration);
}

void BoardGridSideTransition::transitionOut(BoardGrid* grid, float duration) {
    fadeInOrder(singles(grid), Way::Out, duration);
}

void BoardGridBlindsTransition::transitionIn(BoardGrid* grid, float duration) {
    fadeInOrder(columns(grid), Way::In, duration);
}

void BoardGridBlindsTransition::transitionOut(BoardGrid* grid, float duration) {
    fadeInOrder(columns(grid), Way::Out, duration);
}

void BoardGridAlternatingBlindsTransition::transitionIn(BoardGrid* grid, float duration) {
    fadeAlternating(grid, Way::In, duration);
}

void BoardGridAlternatingBlindsTransition::transitionOut(BoardGrid* grid, float duration) {
    fadeAlternating(grid, Way::Out, duration);
}

void BoardGridInwardTransition::transitionIn(BoardGrid* grid, float duration) {
    fadeInOrder(squares(grid), Way::In, duration);
}

void BoardGridInwardTransition::transitionOut(BoardGrid* grid, float duration) {
    auto outwards = squares(grid);
    // The squares come outermost first; turned round, the grid vanishes from the centre.
    std::reverse(outwards.begin(), outwards.end());
    fadeInOrder(outwards, Way::Out, duration);
}

}  // namespace quorvel
