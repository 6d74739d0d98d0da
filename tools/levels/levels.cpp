/*
 * Finds, draws and builds levels from the command line. main() picks the command; "make" and
 * "show" both end in show(), which prints a level's text to the standard output and its drawing
 * and solutions to the error output, while "build" writes the levels that pass isGood() as
 * property lists. Failures travel through the log and not through return values: an observer
 * counts the errors logged in `errors`, and the commands return that count. Whatever is to make a
 * command fail must therefore be logged as an error.
 */
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/editor/LevelReview.h"
#include "quorvel/model/editor/LevelText.h"
#include "quorvel/model/levels/BoardGameLevelSolutionDefinition.h"

#include <cstdio>
#include <map>
#include <string>

using namespace quorvel;
using engine::Vec2;
using Action = BlockSolver::AdvancedByAction;
using Levels = engine::RefVector<BoardGameLevelDefinition>;

namespace {

constexpr const char* HELP =
    R"(levels make WISHES...        finds levels, as in: levels make -count 5 -cells 6 6 -length 7 10 -traps
levels show FILE... [N]      solves and draws all levels of texts or property lists, or only number N
levels build FILE FOLDER     writes the levels of a text, and how to solve them, as the game reads them

Levels are printed as text; the drawings go to the error output, so that "levels make ... >> pack.txt" adds the levels
alone. LevelText.h and LevelMaker.h in Classes/quorvel/model/editor tell how levels and wishes are written.
)";

// Raised by the observer that main() sets, also for errors that the engine logs itself. Nothing
// sets it back, so the result covers all levels of a command.
int errors = 0;

// A text can hold many levels, a property list holds one, which then has the number 0.
Levels readLevels(const std::string& file) {
    auto& files = engine::Files::get();
    if (!file.ends_with(".plist")) return LevelText::read(files.readText(file), file);
    Levels levels;
    // The vector holds the level from here on, so it outlives the draining of the pool while the
    // callers go through their levels.
    levels.pushBack(engine::autoreleased(new BoardGameLevelDefinition));
    levels.back()->fromDict(engine::readPropertyList(file));
    return levels;
}

bool isPlayable(BoardGameLevelDefinition* level, int number) {
    const std::string fault = level->findFault();
    if (!fault.empty()) engine::logError("Level %d can't be played: %s", number, fault.c_str());
    return fault.empty();
}

// --- Drawing ---

// "right 4, drop, left"
std::string describe(const BoardSolutionSummary* solution) {
    std::string text;
    std::string last;
    int times = 0;
    // Writes the run of equal actions gathered so far, with its length if that is above 1: four
    // times "right" becomes "right 4", a single drop just "drop". With nothing gathered it does
    // nothing, which covers the call before the first action and a solution without any.
    auto finish = [&] {
        if (times == 0) return;
        text += (text.empty() ? "" : ", ") + last + (times > 1 ? " " + std::to_string(times) : "");
        times = 0;
    };
    const auto& states = solution->getStates();
    // Goes from the last state to the first, so the last one gives the first word. Counting down
    // inside the condition keeps the unsigned index from wrapping below 0, also for an empty list.
    for (std::size_t i = states.size(); i-- > 0;) {
        const Action action = static_cast<ExtendedBlockSetState*>(states[i])->action;
        // Skipped before the names are compared, so such a state doesn't split a run: right, none,
        // right is still "right 2".
        if (action == Action::None) continue;
        const bool left = BlockSolver::sideOf(action) < 0;
        const std::string name = action == Action::DropDown ? "drop" : left ? "left" : "right";
        if (name != last) finish();
        last = name;
        ++times;
    }
    finish();
    return text;
}

// The piece is "@", blocks are letters, those of later stages capitals.
char drawCell(const GameBoard* board, const BlockSet* piece, int x, int y) {
    // The piece is looked at first, so it hides a block of the board in the same cell.
    for (const Block* block : piece->getBlocks()) {
        if (block->getColumn() == x && block->getRow() == y) return '@';
    }
    const Block* block = board->getBlockAt(x, y);
    if (!block) return '.';
    if (block->isGray()) return '#';
    if (block->getType() == BlockType::Spike) return '^';
    // Tag 1 is 'a', tag 3 is 'c', and 103 is 'c' again, as only the last two digits count.
    return static_cast<char>((block->getType() == BlockType::Held ? 'A' : 'a') + block->getGroupTag() % 100 - 1);
}

// Draws the board on the left and the wanted shape beside it. `shape` is a copy because its cells
// are moved for the drawing.
void draw(const LevelRehearsal& rehearsal, Points shape) {
    const GameBoard* board = rehearsal.getBoard();
    // Lifts the shape to the top rows, as rows count from the bottom: on a board 8 high, a shape 3
    // high goes up by 5, and its row 0 is drawn in row 5.
    const float down = static_cast<float>(board->getHeight()) - BoardMath::normalizePoints(shape).size.height;
    for (Vec2& cell : shape) cell.y += down;
    for (int y = board->getHeight() - 1; y >= 0; --y) {
        std::string row = "    ";
        for (int x = 0; x < board->getWidth(); ++x) (row += drawCell(board, rehearsal.getPiece(), x, y)) += ' ';
        row += "    ";
        for (float x = 0; x < 10; ++x) {
            // Compares floats exactly, so it finds only cells at whole numbers.
            const bool filled = std::find(shape.begin(), shape.end(), Vec2(x, static_cast<float>(y))) != shape.end();
            row += filled ? "x " : "  ";
        }
        row.erase(row.find_last_not_of(' ') + 1);
        std::fprintf(stderr, "%s\n", row.c_str());
    }
}

void show(BoardGameLevelDefinition* level, int number) {
    std::printf("%s", LevelText::write(level).c_str());
    // The error output isn't held back as this one is. Without the flush, the drawing could appear
    // before the text of its level where both go to the same terminal.
    std::fflush(stdout);
    if (!isPlayable(level, number)) return;
    // One rehearsal goes through all stages in order, and layStage() must come before the drawing,
    // which shows the rehearsal's board and piece as they are then.
    LevelRehearsal rehearsal(level);
    for (int i = 0; i < level->getBoardStageCount(); ++i) {
        const BoardStage* stage = level->getBoardStage(i);
        std::fprintf(stderr, "\n  Level %d, stage %d\n", number, i + 1);
        const bool enters = rehearsal.layStage(i);
        // Drawn even if the piece can't come in, so that one can see what is in its way.
        draw(rehearsal, stage->points);
        if (!enters) {
            engine::logError("The piece can't come in");
        } else if (stage->isIterative()) {
            // A negative length means that the play got stuck. That is only printed, not logged,
            // so it doesn't count as an error.
            const int length = rehearsal.playByChance(i);
            std::fprintf(stderr, "  By chance: %s\n",
                         length < 0 ? "DEAD END" : (std::to_string(length) + " moves").c_str());
        } else {
            auto* search = rehearsal.createSearch();
            search->searchAll();
            const auto solutions = search->getSortedSolutionSummaries();
            // The order must follow the values of the piece's direction, which is used as the
            // index.
            static constexpr const char* SIDES[] = {"bottom", "top", "left", "right"};
            std::fprintf(stderr, "  From the %s: %zu solutions, %d wrong pick-ups\n",
                         SIDES[static_cast<int>(rehearsal.getPiece()->getDirection())], solutions.size(),
                         search->getMistakes());
            if (solutions.empty()) engine::logError("Level %d can't be solved", number);
            if (!solutions.empty()) {
                std::fprintf(stderr, "  %d moves: %s\n", solutions[0]->getTotal(), describe(solutions[0]).c_str());
            }
            if (stage->type == BoardStageType::BlankCollective) break;  // that was for all stages
        }
    }
    std::fprintf(stderr, "\n");
}

int showAll(const std::vector<std::string>& words) {
    // The number is looked for in a pass of its own, so it may stand before or after the files,
    // and it holds for all of them. With several numbers the last one counts.
    int only = -1;
    for (const std::string& word : words) {
        if (word.find_first_not_of("0123456789") == std::string::npos) only = std::stoi(word);
    }
    for (const std::string& word : words) {
        if (word.find_first_not_of("0123456789") == std::string::npos) continue;
        const Levels levels = readLevels(word);
        for (int i = 0; i < static_cast<int>(levels.size()); ++i) {
            // Levels are numbered from 0, so "levels show pack.txt 2" draws the third.
            if (only < 0 || only == i) show(levels[static_cast<std::size_t>(i)], i);
            engine::AutoreleasePool::drain();
        }
    }
    return errors;
}

int make(const std::vector<std::string>& words) {
    // The words are joined again to one line, such as "make -count 5 -cells 6 6", because the
    // reader of level texts understands wishes too and finds the levels while it reads. "the
    // wishes" stands where a file's name would.
    std::string wishes = "make";
    for (const std::string& word : words) wishes += " " + word;
    const Levels levels = LevelText::read(wishes, "the wishes");
    for (std::size_t i = 0; i < levels.size(); ++i) show(levels[i], static_cast<int>(i));
    return errors;
}

// --- Building ---

// What the player's stars are measured by. Null when chance has a hand in it.
BoardGameLevelSolutionDefinition* measure(BoardGameLevelDefinition* level) {
    auto solutions = LevelReview::findSolutions(level);
    if (solutions.empty()) return nullptr;
    auto* marks = BoardGameLevelSolutionDefinition::create();
    // A single entry under the index of the last stage holds the solutions of the whole level. The
    // values in braces are worked out from left to right, so the size is taken before the
    // solutions are moved away.
    marks->stages.push_back(
        {level->getBoardStageCount() - 1, static_cast<int>(solutions.size()), std::move(solutions)});
    return marks;
}

// `shapes` has those of the chapter so far, with their levels.
bool isGood(BoardGameLevelDefinition* level, int number, std::map<std::string, int>& shapes) {
    std::string flaw = LevelReview::findFlaw(level);
    for (const auto& stage : level->getBoardStages()) {
        // emplace() keeps an entry that is there already, so `first` tells which level had the
        // shape first. A refused level leaves its shapes in the map too, and a level with the same
        // shape in two of its stages is refused with its own number in the message.
        const auto [first, isNew] = shapes.emplace(LevelReview::nameShape(stage->points), number);
        if (!isNew) flaw = "level " + std::to_string(first->second) + " asks for the same shape";
    }
    if (!flaw.empty()) engine::logError("Level %d is refused: %s", number, flaw.c_str());
    return flaw.empty();
}

int build(const std::string& file, const std::string& folder) {
    const Levels levels = readLevels(file);
    engine::Files::get().setWritableFolder(folder);
    std::map<std::string, int> shapes;
    for (int i = 0; i < static_cast<int>(levels.size()); ++i) {
        BoardGameLevelDefinition* level = levels[static_cast<std::size_t>(i)];
        // A refused level keeps its number, so the others don't move up: without level 1, level0
        // is followed by level2.
        if (!isGood(level, i, shapes)) continue;
        const std::string number = std::to_string(i) + ".plist";
        engine::writePropertyList(*level->toDict(), "level" + number);
        if (auto* marks = measure(level)) engine::writePropertyList(*marks->toDict(), "generated/solutions" + number);
        engine::AutoreleasePool::drain();
    }
    std::fprintf(stderr, "%zu levels in %s\n", levels.size(), folder.c_str());
    return errors;
}

}  // namespace

int main(int count, char** values) {
    // Set before anything is read, so that errors in reading a file count as well.
    engine::setLogObserver(
        [](engine::LogLevel level, const std::string&) { errors += level == engine::LogLevel::Error; });
    engine::Files::get().setAssetRoots({""});
    const std::string command = count > 1 ? values[1] : "";
    // With no command at all, `count` is 1 and both ends are the same, which gives an empty list
    // and not a range that runs backwards.
    const std::vector<std::string> words(values + std::min(count, 2), values + count);
    // Reduced to 0 or 1, since a system may keep only the low eight bits of an exit code, and 256
    // errors would look like none.
    if (command == "make") return make(words) != 0;
    if (command == "show" && !words.empty()) return showAll(words) != 0;
    if (command == "build" && words.size() == 2) return build(words[0], words[1]) != 0;
    std::fputs(HELP, stderr);
    return 2;
}
