/*
 * Invents levels by trial and appends them to a chapter. make goes through seeds; for each, Draft
 * builds a whole level in its constructor and ends with the entries, which a rehearsal has to
 * approve. The first step that fails makes the draft unsound, and the next seed is tried. Shapes
 * already in use are passed along so that none comes twice, and the levels found are ordered by
 * length before they get their colours.
 */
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
#include <set>
#include "quorvel/model/editor/LevelReview.h"
#include "quorvel/model/modes/GameBoardManager.h"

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
    {{1, 3, 0}, {0, 5, 1}, {4, 3, 5}, {3, 1, 5}, {2, 5, 3}, {5, 0, 3}, {6, 1, 5}}};

// True for a cell of the list and for one that is a step of SIDES away from it.
bool touches(const Points& cells, const Vec2& cell) {
    return holds(cells, cell) ||
           std::any_of(std::begin(SIDES), std::end(SIDES), [&](auto& step) { return holds(cells, cell + step); });
}

// One level out of one seed. What lies on the board keeps a cell's distance from everything else, so that each block
// is seen as one, and two cells from the border, so that the piece can go round them.
class Draft {
public:
    // Seeding comes first, so that the draft depends on its seed and not on what was drawn before.
    // The order of the steps matters: blocks keep off cells already taken, spikes look for blanks,
    // and the search needs the finished board. The set of shapes is a copy, so a failed draft
    // leaves no trace in the caller's.
    Draft(const LevelMaker::Wishes& wishes, int cells, int seed, std::set<std::string> knownShapes)
        : wishes_(wishes),
          cells_(cells),
          shapes_(std::move(knownShapes)),
          level_(autoreleased(new BoardGameLevelDefinition)) {
        engine::seedRandom(static_cast<std::uint32_t>(seed));
        level_->setBoardSize(wishes.boardSize);
        addDrawnCells();
        sound_ = addFetchingStage() && addStages() && addBlanks() && addSpikes() && chooseEntries();
    }

    bool isSound() const { return sound_; }
    int getLength() const { return length_; }
    BoardGameLevelDefinition* getLevel() const { return level_; }

private:
    void addDrawnCells() {
        level_->setSpecialBlocks(Special::Blank, wishes_.drawnBlanks);
        level_->setSpecialBlocks(Special::Spike, wishes_.drawnSpikes);
        // Spikes drawn by hand only take up their cells; blanks are also remembered as ground for
        // new spikes.
        taken_ = blanks_ = wishes_.drawnBlanks;
        taken_.insert(taken_.end(), wishes_.drawnSpikes.begin(), wishes_.drawnSpikes.end());
    }

    // Null when the chapter has that shape already.
    BoardStage* addStage(BoardStageType type, const Points& shape) {
        // insert enters a new shape at once, so two stages of one level can't share a shape
        // either.
        if (!shapes_.insert(LevelReview::nameShape(shape)).second) return nullptr;
        auto* stage = autoreleased(new BoardStage);
        stage->type = type;
        stage->points = shape;
        if (stage->isIterative()) stage->spawnPoints = {{{0, 0}}};
        level_->add(stage);
        return stage;
    }

    bool addFetchingStage() {
        if (wishes_.fetched == 0) return true;
        EditorStage draft;
        draft.generateShape(wishes_.fetched);
        return addStage(BoardStageType::SimpleIterative, draft.getPoints());
    }

    // Empty when the shape can't be cut as wished.
    std::vector<Points> cutByChance() const {
        EditorStage draft;
        draft.generateShape(cells_);
        return draft.generateSmallerShapes(wishes_.pieces.to, wishes_.pieces.from) ? draft.getShapes()
                                                                                   : std::vector<Points>();
    }

    bool addStages() {
        const bool drawn = !wishes_.cuts.empty();
        for (std::size_t i = 0; i < (drawn ? wishes_.cuts.size() : static_cast<std::size_t>(wishes_.stages)); ++i) {
            const std::vector<Points> parts = drawn ? wishes_.cuts[i] : cutByChance();
            Points whole;
            for (const Points& part : parts) whole.insert(whole.end(), part.begin(), part.end());
            // With a single block there is nothing to think about, unless a lesson wants it so.
            BoardStage* stage =
                parts.size() < (drawn || cells_ < 5 ? 2u : 3u) ? nullptr : addStage(wishes_.type, whole);
            // Null for too few parts as well: two will do for a drawing or for 4 cells, but 6
            // cells cut by chance need three. A failed cut has no parts and ends here too.
            if (!stage) return false;
            if (stage->isIterative()) continue;
            for (Points shape : parts) {
                const engine::Size size = BoardMath::normalizePoints(shape).size;
                // The first part is the player's piece, which isn't placed on the board. The
                // others are blocks and need a free place.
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
            // Only when the whole shape fits are its cells moved and marked as taken, so a failed
            // try changes nothing and the shape doesn't clash with itself.
            for (Vec2& cell : shape) taken_.push_back(cell += at);
            return true;
        }
        return false;
    }

    // In groups of one to three.
    bool addBlanks() {
        for (int left = wishes_.blanks; left > 0;) {
            const auto draft = RefPtr<EditorStage>::adopt(new EditorStage);
            // Not more than are still wanted: of 5 blanks a group of 3 leaves 2, and another draw
            // of 3 is cut down to 2.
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
        // The draws are for all spikes together. A spike needs only its own cell free, so it may
        // sit right beside a block.
        for (int i = 0; i < PLACES && static_cast<int>(spikes.size()) < wishes_.spikes; ++i) {
            const Vec2 cell(static_cast<float>(uniformInt(1, last)), static_cast<float>(uniformInt(1, last)));
            // 1 means the outermost row or column used here. On a board of 11, last is 9: (9, 4)
            // gives 10 - 9 = 1 and may hold a spike, while (5, 4) gives 4 and needs a blank beside
            // it.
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
                bool fair = true;
                for (int stage = 0; stage < stages; ++stage) {
                    level_->getBoardStage(stage)->blockSetOffset = uniformInt(0, entries() - 1);
                    fair = fair && startsWell(stage);
                }
                // The search runs only when no stage has a flaw at its start, and it is asked for
                // the whole length at once.
                if (fair && solves(0, wishes_.length)) return true;
            }
            return false;
        }
        const int searched = stages - (wishes_.fetched > 0);
        // Rounded up below and down above, so that the sum stays as wished: 10 to 17 over 3 stages
        // gives 4 to 5 for one, 12 to 15 together. A narrow wish such as 10 to 11 gives 4 to 3,
        // which nothing meets. The fetching stage takes no share.
        const LevelMaker::Range share = {(wishes_.length.from + searched - 1) / searched, wishes_.length.to / searched};
        for (int i = 0; i < stages; ++i) {
            BoardStage* stage = level_->getBoardStage(i);
            // Begins at a random entry and goes round once: with 28 entries and a start at 27 it
            // tries 27, 0, 1 and so on. When none will do, the draft has failed.
            const int first = uniformInt(0, entries() - 1);
            int tried = 0;
            // solves and alwaysEnds add to length_ only when they succeed, and that ends the loop,
            // so a stage is counted once.
            do {
                if (tried == entries()) return false;
                stage->blockSetOffset = (first + tried++) % entries();
            } while (!startsWell(i) || !(stage->isIterative() ? alwaysEnds(i) : solves(i, share)));
        }
        return true;
    }

    // What is drawn by hand comes in from the top, so that it is seen as it was drawn.
    int entries() const { return (wishes_.cuts.empty() ? 4 : 1) * (wishes_.boardSize - 2 * BlockSet::ENTRY_MARGIN); }

    bool startsWell(int stage) const { return LevelReview::findFlawAtStart(level_, stage).empty(); }

    // A wish that isn't set passes. `corners` needs a turn somewhere on the way; `inland` needs a
    // state after the first with no cell in the outermost rows and columns, which are 1 and 9 on a
    // board of 11.
    bool takesWayWishedFor(const BoardSolutionSummary* solution) const {
        bool turns = false, restsInland = false;
        const auto last = static_cast<float>(wishes_.boardSize - 2);
        for (const auto& state : solution->getStates()) {
            using enum BlockSolver::AdvancedByAction;
            const auto action = static_cast<ExtendedBlockSetState*>(state.get())->action;
            const Points& cells = state->getPositions();
            turns |= action == MoveLeftTurn || action == MoveRightTurn;
            restsInland |= state != solution->getStates().front() &&
                           std::none_of(cells.begin(), cells.end(), [last](const Vec2& cell) {
                               return std::min(cell.x, cell.y) == 1 || std::max(cell.x, cell.y) == last;
                           });
        }
        return (turns || !wishes_.corners) && (restsInland || !wishes_.inland);
    }

    // The disc shows the shape as the game's own search finds it first: a drawing mustn't stand on its head there.
    static bool isShownUpright(LevelRehearsal& rehearsal, const Points& drawing) {
        auto* search = rehearsal.createSearch();
        search->setByHand(false);
        search->search(INT_MAX, 1);
        if (search->getSolutions().empty()) return false;
        // Sorting makes the comparison independent of the order of the cells. A mirrored drawing
        // counts as upright too.
        const auto sorted = [](const Points& shape, bool mirror) {
            Points cells = GameBoardManager::transformShape(shape, 0, mirror);
            GameBoardManager::sortPoints(cells);
            return cells;
        };
        const Points shown = sorted(search->getSolutions()[0]->getStates().front()->getPositions(), false);
        return shown == sorted(drawing, false) || shown == sorted(drawing, true);
    }

    // Searches the stage with the entry that it has at the moment. The summaries come sorted, and
    // the first is taken as the shortest. Where traps are wished for, a search that counts no
    // mistakes is refused.
    bool solves(int stage, const LevelMaker::Range& length) {
        LevelRehearsal rehearsal(level_);
        if (!rehearsal.layStage(stage)) return false;
        if (!wishes_.cuts.empty() && !isShownUpright(rehearsal, level_->getBoardStage(stage)->points)) return false;
        auto* search = rehearsal.createSearch();
        search->searchAll();
        const auto solutions = search->getSortedSolutionSummaries();
        if (solutions.empty() || (wishes_.traps && search->getMistakes() == 0)) return false;
        const int shortest = solutions[0]->getTotal();
        if (shortest < length.from || shortest > length.to || !takesWayWishedFor(solutions[0])) return false;
        length_ += shortest;
        return true;
    }

    // Games are played here instead of a search, and one negative result refuses the entry. The
    // number of cells then stands for the length.
    bool alwaysEnds(int stage) {
        for (int i = 0; i < GAMES; ++i) {
            if (LevelRehearsal(level_).playByChance(stage) < 0) return false;
        }
        length_ += static_cast<int>(level_->getBoardStage(stage)->points.size());
        return true;
    }

    const LevelMaker::Wishes& wishes_;
    const int cells_;
    std::set<std::string> shapes_;
    const RefPtr<BoardGameLevelDefinition> level_;
    // Cells that new blocks keep a step away from; the player's pieces aren't among them.
    Points taken_;
    Points blanks_;
    int length_ = 0;
    bool sound_ = false;
};

}  // namespace

void LevelMaker::make(const Wishes& wishes, engine::RefVector<BoardGameLevelDefinition>& chapter) {
    std::set<std::string> shapes;
    const auto learnShapes = [&shapes](BoardGameLevelDefinition* level) {
        for (const auto& stage : level->getBoardStages()) shapes.insert(LevelReview::nameShape(stage->points));
    };
    for (const auto& level : chapter) learnShapes(level);
    for (const Points& shape : wishes.reserved) shapes.insert(LevelReview::nameShape(shape));

    std::vector<std::pair<int, RefPtr<BoardGameLevelDefinition>>> found;
    int seed = wishes.firstSeed;
    for (int i = 0; i < wishes.count; ++i) {
        // Spreads the sizes evenly: 4 to 8 cells over 5 levels gives 4, 5, 6, 7 and 8. The max
        // avoids a division by zero when a single level is wanted.
        const int cells = wishes.cells.from + (wishes.cells.to - wishes.cells.from) * i / std::max(1, wishes.count - 1);
        // A new allowance for this level, while the seed itself runs on, so that none is tried
        // twice.
        const int last = seed + SEEDS;
        while (static_cast<int>(found.size()) == i && seed < last) {
            const Draft draft(wishes, cells, seed++, shapes);
            if (draft.isSound()) {
                found.emplace_back(draft.getLength(), draft.getLevel());
                learnShapes(draft.getLevel());
            }
            // Drafts leave autoreleased objects behind, and thousands may be tried. A level that
            // was found lives on through the reference in `found`.
            engine::AutoreleasePool::drain();
        }
        if (static_cast<int>(found.size()) == i) {
            engine::logError("No such level in %d tries from seed %d: %d of %d found", SEEDS, wishes.firstSeed, i,
                             wishes.count);
            break;
        }
    }
    // Shorter levels come first; those of equal length stay in the order of their seeds.
    std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return a.first < b.first; });

    if (!found.empty()) found.front().second->setTag(wishes.tag);
    for (const auto& [length, level] : found) {
        // The chapter grows with each level, so the next one takes the next row: after 8 levels
        // comes row 1. A fourth stage starts again with the row's first colour.
        const auto& colors = COLORS[chapter.size() % COLORS.size()];
        std::size_t next = 0;
        for (const auto& stage : level->getBoardStages())
            stage->color = static_cast<BlockColor>(colors[next++ % colors.size()]);
        chapter.pushBack(level);
    }
}

}  // namespace quorvel
