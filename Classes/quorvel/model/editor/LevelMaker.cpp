#include "quorvel/model/editor/LevelMaker.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/editor/EditorStage.h"
#include "quorvel/model/editor/LevelRehearsal.h"

#include <algorithm>
#include <array>

namespace quorvel {

using engine::RefPtr;
using engine::uniformInt;
using engine::Vec2;
using muvex::autoreleased;
using Special = BoardGameSpecialBlockSet::SpecialBlockType;

namespace {

constexpr int SEEDS = 3000;  // tried for one level
constexpr int PLACES = 200;  // tried for one block
constexpr int GAMES = 20;    // of a stage whose blocks appear by chance

// Colours that nobody takes for one another, and that leave the scene enough backgrounds.
constexpr std::array<std::array<int, 3>, 7> COLORS = {
    {{0, 1, 3}, {0, 1, 5}, {0, 3, 5}, {1, 3, 5}, {1, 5, 6}, {2, 3, 5}, {3, 4, 5}}};

constexpr Vec2 SIDES[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

bool holds(const Points& cells, const Vec2& cell) { return std::find(cells.begin(), cells.end(), cell) != cells.end(); }

bool touches(const Points& cells, const Vec2& cell) {
    return holds(cells, cell) ||
           std::any_of(std::begin(SIDES), std::end(SIDES), [&](auto& step) { return holds(cells, cell + step); });
}

// One level out of one seed. What lies on the board keeps a cell's distance from everything else, so that each block
// is seen as one, and two cells from the border, so that the piece can go round them.
class Draft {
public:
    Draft(const LevelMaker::Wishes& wishes, int cells, int seed)
        : wishes_(wishes), cells_(cells), level_(autoreleased(new BoardGameLevelDefinition)) {
        engine::seedRandom(static_cast<std::uint32_t>(seed));
        level_->setBoardSize(wishes.boardSize);
        sound_ = addStages() && addBlanks() && addSpikes() && chooseEntries();
    }

    bool isSound() const { return sound_; }
    int getLength() const { return length_; }
    BoardGameLevelDefinition* getLevel() const { return level_; }

private:
    bool addStages() {
        const auto& colors = COLORS[static_cast<std::size_t>(uniformInt(0, static_cast<int>(COLORS.size()) - 1))];
        const int firstColor = uniformInt(0, 2);
        for (int i = 0; i < wishes_.stages; ++i) {
            const auto draft = RefPtr<EditorStage>::adopt(new EditorStage);
            draft->generateShape(cells_);
            if (!draft->generateSmallerShapes(wishes_.pieces.to, wishes_.pieces.from)) return false;

            auto* stage = autoreleased(new BoardStage);
            level_->add(stage);
            stage->type = wishes_.type;
            stage->color = static_cast<BlockColor>(colors[static_cast<std::size_t>((firstColor + i) % 3)]);
            stage->points = draft->getPoints();
            if (stage->isIterative()) {
                stage->spawnPoints = {{{0, 0}}};
                continue;
            }
            if (draft->getShapes().size() < 2) return false;
            for (Points shape : draft->getShapes()) {
                const engine::Size size = BoardMath::normalizePoints(shape).size;
                if (!stage->spawnPoints.empty() && !place(shape, size)) return false;
                stage->spawnPoints.push_back(shape);
            }
        }
        return true;
    }

    bool place(Points& shape, const engine::Size& size) {
        const int last = wishes_.boardSize - 2;
        for (int i = 0; i < PLACES; ++i) {
            const Vec2 at(static_cast<float>(uniformInt(2, last - static_cast<int>(size.width))),
                          static_cast<float>(uniformInt(2, last - static_cast<int>(size.height))));
            if (std::any_of(shape.begin(), shape.end(), [&](auto& cell) { return touches(taken_, cell + at); }))
                continue;
            for (Vec2& cell : shape) taken_.push_back(cell += at);
            return true;
        }
        return false;
    }

    // In groups of one to three.
    bool addBlanks() {
        for (int left = wishes_.blanks; left > 0;) {
            const auto draft = RefPtr<EditorStage>::adopt(new EditorStage);
            draft->generateShape(std::min(left, uniformInt(1, 3)));
            Points group = draft->getPoints();
            if (!place(group, BoardMath::normalizePoints(group).size)) return false;
            level_->setSpecialBlocks(Special::Blank, group);
            blanks_.insert(blanks_.end(), group.begin(), group.end());
            left -= static_cast<int>(group.size());
        }
        return true;
    }

    // They grow on blanks and on the border.
    bool addSpikes() {
        const int last = wishes_.boardSize - 2;
        Points spikes;
        for (int i = 0; i < PLACES && static_cast<int>(spikes.size()) < wishes_.spikes; ++i) {
            const Vec2 cell(static_cast<float>(uniformInt(1, last)), static_cast<float>(uniformInt(1, last)));
            const float edge =
                std::min(std::min(cell.x, cell.y), static_cast<float>(last) + 1 - std::max(cell.x, cell.y));
            if (holds(taken_, cell) || !(edge == 1 || touches(blanks_, cell))) continue;
            spikes.push_back(cell);
            taken_.push_back(cell);
        }
        level_->setSpecialBlocks(Special::Spike, spikes);
        return static_cast<int>(spikes.size()) == wishes_.spikes;
    }

    // Finds where the pieces may come in, so that the level can be solved in the length wished for.
    bool chooseEntries() {
        const int stages = level_->getBoardStageCount();
        if (wishes_.type == BoardStageType::BlankCollective) {
            // One search for all stages.
            for (int i = 0; i < 4 * entries(); ++i) {
                for (const auto& stage : level_->getBoardStages()) stage->blockSetOffset = uniformInt(0, entries() - 1);
                if (solves(0, wishes_.length)) return true;
            }
            return false;
        }
        const LevelMaker::Range share = {(wishes_.length.from + stages - 1) / stages, wishes_.length.to / stages};
        for (int i = 0; i < stages; ++i) {
            BoardStage* stage = level_->getBoardStage(i);
            const int first = uniformInt(0, entries() - 1);
            int tried = 0;
            do {
                if (tried == entries()) return false;
                stage->blockSetOffset = (first + tried++) % entries();
            } while (!(stage->isIterative() ? alwaysEnds(i) : solves(i, share)));
        }
        return true;
    }

    int entries() const { return 4 * (wishes_.boardSize - 2 * BlockSet::ENTRY_MARGIN); }

    bool solves(int stage, const LevelMaker::Range& length) {
        LevelRehearsal rehearsal(level_);
        if (!rehearsal.layStage(stage)) return false;
        auto* search = rehearsal.createSearch();
        search->searchAll();
        const auto solutions = search->getSortedSolutionSummaries();
        if (solutions.empty() || (wishes_.traps && search->getMistakes() == 0)) return false;
        const int shortest = solutions[0]->getTotal();
        if (shortest < length.from || shortest > length.to) return false;
        length_ += shortest;
        return true;
    }

    bool alwaysEnds(int stage) {
        for (int i = 0; i < GAMES; ++i) {
            if (LevelRehearsal(level_).playByChance(stage) < 0) return false;
        }
        length_ += static_cast<int>(level_->getBoardStage(stage)->points.size());
        return true;
    }

    const LevelMaker::Wishes& wishes_;
    const int cells_;
    const RefPtr<BoardGameLevelDefinition> level_;
    Points taken_;
    Points blanks_;
    int length_ = 0;
    bool sound_ = false;
};

}  // namespace

engine::RefVector<BoardGameLevelDefinition> LevelMaker::make(const Wishes& wishes) {
    std::vector<std::pair<int, RefPtr<BoardGameLevelDefinition>>> found;
    int seed = wishes.firstSeed;
    for (int i = 0; i < wishes.count; ++i) {
        const int cells = wishes.cells.from + (wishes.cells.to - wishes.cells.from) * i / std::max(1, wishes.count - 1);
        const int last = seed + SEEDS;
        while (static_cast<int>(found.size()) == i && seed < last) {
            const Draft draft(wishes, cells, seed++);
            if (draft.isSound()) found.emplace_back(draft.getLength(), draft.getLevel());
            engine::AutoreleasePool::drain();
        }
        if (static_cast<int>(found.size()) == i) {
            engine::logError("No such level in %d tries: %d of %d found", SEEDS, i, wishes.count);
            break;
        }
    }
    std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return a.first < b.first; });

    engine::RefVector<BoardGameLevelDefinition> levels;
    for (const auto& [length, level] : found) levels.pushBack(level);
    if (!levels.empty()) levels.front()->setTag(wishes.tag);
    return levels;
}

}  // namespace quorvel
