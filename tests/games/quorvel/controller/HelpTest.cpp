/*
 * Tests the help that a level gives: lessons, hints for players who stand still or keep missing,
 * and the hand that shows a solution's way. A test begins a level at a chosen place in the game,
 * then lets time pass or moves the set, and looks at which pictures and message boxes are on the
 * stage. Waits carry much of the meaning, as several hints appear only after some seconds without
 * a move. The last part opens boxes in each language on a long, narrow window and measures whether
 * their words fit.
 */
#include "common/model/Languages.h"
#include "engine/scene/Label.h"
#include "quorvel/controller/coaching/SideDropGameLevelStateMonitor.h"
#include "quorvel/controller/coaching/WallBounceHelperGameLevelMonitor.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using Action = BlockSolver::AdvancedByAction;
using engine::Vec2;

// A level's helpers on the playing board. Its set is two blocks wide.
class Help : public PlayingBoard {
protected:
    using PlayingBoard::PlayingBoard;

    // The level is stopped and released first, so that it can't bring up new help while the boxes
    // close. The second of waiting lets them go before the board below is taken down.
    void TearDown() override {
        if (level) level->stop();
        level.reset();
        modal::MessageRegistry::getInstance()->hideAll();
        wait(1);
        PlayingBoard::TearDown();
    }
    // Can be called repeatedly within a test: the earlier level is stopped and its boxes are
    // hidden first. createLevel gets the number and tag but not the pack, which has to be in the
    // model's level id by then. The level is created here, not started; a lesson needs start() as
    // well.
    void begin(int pack, int number, const std::string& tag = "") {
        if (level) level->stop();
        modal::MessageRegistry::getInstance()->hideAll();
        GameLevelId* id = QRVGameplaySession::getInstance()->getModel()->getGameLevelId();
        id->setPack(pack);
        id->setLevel(number);
        level = QrvGameLevel::createLevel(number, tag);
        wait(0.5f);
    }
    // How often a picture is on the stage.
    int count(const std::string& picture) {
        int found = 0;
        muvex::nodehelper::enumerateChildren(stage, [&](engine::Node* node) {
            const auto* sprite = dynamic_cast<engine::Sprite*>(node);
            // Compares the name of the frame shown at the moment, so a sprite without a frame
            // doesn't count.
            found += sprite && sprite->getSpriteFrame() && sprite->getSpriteFrame()->getName() == picture;
            return true;
        });
        return found;
    }
    void drop() {
        board->dropDown();
        update(20);
    }
    // A way that a solution goes, written down while the set really goes it. The last state comes first.
    BoardSolutionSummary* record(const std::vector<Action>& actions) {
        // The set really moves while the way is recorded, so its state is kept here and put back
        // at the end. The caller finds the board as it was.
        const engine::RefPtr<BlockSetState> before = engine::autoreleased(new BlockSetState);
        before->set(board->getCurrentBlockSet());
        std::vector<engine::RefPtr<ExtendedBlockSetState>> states;
        board->pushMode(GameBoard::Mode::Searching);
        // The move comes before the snapshot, so each state holds where the set is after its
        // action. None and DropDown leave the set in place and are just noted. MoveLeftPickUp
        // moves as MoveLeft does. The list must not be empty, because its last state becomes the
        // solution's.
        for (const Action action : actions) {
            BlockSet* set = board->getCurrentBlockSet();
            if (action == Action::MoveLeft || action == Action::MoveLeftPickUp) set->moveLeft(false);
            if (action == Action::MoveRight) set->moveRight(false);
            states.insert(states.begin(), engine::autoreleased(new ExtendedBlockSetState));
            states.front()->set(set);
            states.front()->action = action;
        }
        board->popMode();
        before->restore();
        auto* solution = engine::autoreleased(new BoardSolutionSummary);
        // Links each state to the one before it in time. For None, MoveLeft, DropDown the list
        // holds DropDown first, which points to MoveLeft, which points to None, and the solution
        // is given DropDown.
        for (std::size_t i = 1; i < states.size(); ++i) states[i - 1]->previous = states[i];
        solution->setDebugState(states.front());
        return solution;
    }

    engine::RefPtr<QrvGameLevel> level;
};

TEST_F(Help, DependsOnThePlaceOfALevelInTheGame) {
    // knowsHints is put in the store, the last two are expected. Level 2/10 stands here twice with
    // the same tag: without known hints it offers no autosolve, with them it does. A tag that
    // nobody knows leaves a level untagged.
    const struct {
        int pack, number;
        const char* tag;
        bool knowsHints;
        bool tagged, offersAutosolve;
    } LEVELS[] = {
        {0, 0, "moveAndDropTutorial", false, true, false},    {0, 5, "", true, false, false},
        {1, 0, "wallBounceTutorial", true, true, false},      {1, 3, "", false, false, true},
        {2, 0, "holesInBoardTutorial", true, true, false},    {2, 10, "spikesTutorial", false, true, false},
        {2, 10, "spikesTutorial", true, true, true},          {3, 0, "", false, false, true},
        {4, 7, "a tag that nobody knows", true, false, true},
    };
    for (const auto& row : LEVELS) {
        SCOPED_TRACE(std::to_string(row.pack) + "/" + std::to_string(row.number));
        // Stored before begin, so that the level finds it when it is created.
        muvex::persistencehelper::key(AppSession::AutoSolveHintEnabled)->setbool(row.knowsHints);
        begin(row.pack, row.number, row.tag);
        EXPECT_EQ(level->isTagged(), row.tagged);
        EXPECT_EQ(level->showAutosolveHint(), row.offersAutosolve);
    }
}

TEST_F(Help, ComesToPlayersWhoStandStill) {
    auto* calculator = static_cast<AskedCalculator*>(mode->getSolutionCalculator());
    const struct {
        int number;
        bool showsGhosts, offersHint;
    } LEVELS[] = {{0, false, false}, {1, true, false}, {2, true, true}};
    for (const auto& row : LEVELS) {
        SCOPED_TRACE(row.number);
        begin(0, row.number);
        // The calculator notes who asks it for a solution. A longer list later on means that the
        // level has asked for one to show.
        const std::size_t askers = calculator->monitors.size();
        // With the half second in begin this makes 4.5 s without a circle. Two more seconds bring
        // it, so it appears between 4.5 and 6.5 s of standing still.
        wait(4);
        EXPECT_EQ(count("blockSetOutlineCircle.png"), 0);
        wait(2);
        EXPECT_EQ(count("blockSetOutlineCircle.png"), 1);
        // A move takes the circle away and starts the time anew. The checks further down come 20 s
        // after it.
        board->moveLeft();
        wait(1);
        EXPECT_EQ(count("blockSetOutlineCircle.png"), 0);
        wait(19);
        EXPECT_EQ(calculator->monitors.size() > askers, row.showsGhosts);
        EXPECT_EQ(isShown("like-a-hint"), row.offersHint);
        // Takes the set back to where it was, so that the next level starts from the same column.
        board->moveRight();
    }
    // A stopped level must stay quiet: 30 s is longer than any of the waits that brought help
    // above.
    level->stop();
    modal::MessageRegistry::getInstance()->hideAll();
    wait(30);
    EXPECT_EQ(count("blockSetOutlineCircle.png"), 0);
    EXPECT_FALSE(isShown("like-a-hint"));
}

TEST_F(Help, LeadsTheHandToWhereASolutionGoes) {
    begin(0, 0);
    using enum Action;
    const Vec2 start = place();
    const struct {
        const char* what;
        std::vector<Action> way;
        bool leads;
        float dots;  // cells that the hand passes, to the left below 0
        int marked;  // cells
    } WAYS[] = {
        {"nothing to do", {None}, false, 0, 0},
        {"drop right here", {None, DropDown}, true, 0, 2},
        {"aside, then drop", {None, MoveLeft, MoveLeft, DropDown}, true, -2, 2},
        {"aside and into a block", {None, MoveLeft, MoveLeftPickUp}, true, -2, 2},
        {"to the end", {None, MoveRight, MoveRight}, true, 2, 2},
    };
    for (const auto& row : WAYS) {
        const BoardSolutionSummary* solution = record(row.way);
        // The second round must give the same result, so showHint may not use up or change the
        // solution.
        for (int again = 0; again < 2; ++again) {  // others read the same solution
            SCOPED_TRACE(row.what);
            EXPECT_EQ(level->showHint(nullptr, solution), row.leads);
            EXPECT_EQ(count("block_full_64.png"), row.marked);
            int dots = 0;
            // Looks along the row in which the set starts. A drop from where it stands passes no
            // cells to the side, so no dots are expected there.
            for (int x = 1; x < 11; ++x)
                dots += board->getBlockCellAt(x, static_cast<int>(start.y))->getCollectible() != nullptr;
            EXPECT_EQ(dots > 0, row.dots != 0);
            // Path and marks would otherwise still be there in the next round and be counted
            // again.
            level->clearCurrentBoardCollectiblesPath();
            level->clearPulsatingBlocks();
        }
    }
}

TEST_F(Help, TellsPlayersWhoKeepMissingBlocks) {
    begin(0, 1);
    const int column = static_cast<int>(place().x);
    // Stopped on the board two columns further right, where the drops below don't pick it up.
    Block* loose = board->createBlock(column + 2, 5, BlockColor::Blue, true);
    loose->stop();
    for (int i = 0; i < 2; ++i) drop();
    EXPECT_FALSE(isShown("side-drop-hint"));
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_PICKEDUP);  // counts anew with the drop after the next
    // The first of these drops only clears the count, so the three make two misses. The fourth
    // makes the third miss, and the hint comes.
    for (int i = 0; i < 3; ++i) drop();
    EXPECT_FALSE(isShown("side-drop-hint"));
    drop();
    EXPECT_TRUE(isShown("side-drop-hint"));
}

TEST_F(Help, ShowsTheWayRoundTheCornerUntilItIsTaken) {
    begin(1, 1);
    while (!board->getCurrentBlockSet()->isGrayBeside(BlockDirection::LEFT)) board->moveLeft();
    wait(5);
    EXPECT_TRUE(isShown("tutorial-wall-bounce-hint"));
    // One step away from the wall is enough to withdraw the hint; back at the wall, it comes again
    // after the same wait.
    board->moveRight();
    wait(3);
    EXPECT_FALSE(isShown("tutorial-wall-bounce-hint"));
    board->moveLeft();
    wait(5);
    EXPECT_TRUE(isShown("tutorial-wall-bounce-hint"));
    // The same call as before, but now the set already stands at the wall, so this step takes it
    // round the corner. The hint then stays away for twice the time that brought it earlier.
    board->moveLeft();
    wait(10);
    EXPECT_FALSE(isShown("tutorial-wall-bounce-hint"));
}

struct HelpOnALongPhone : Help {
    HelpOnALongPhone() : Help({.width = 540, .height = 1200}) {}

    void beginLesson(int pack, const std::string& tag) {
        begin(pack, 0, tag);
        level->start();
    }
    static void expectWholeWords(engine::Node* box) {
        muvex::nodehelper::enumerateChildren(box, [](engine::Node* node) {
            const auto* label = dynamic_cast<engine::Label*>(node);
            // A text on one line has not been wrapped. In a wrapped one, a word wider than the
            // label would have to be broken in the middle.
            if (!label || label->getLineCount() < 2) return true;
            EXPECT_LE(label->getLongestWordWidth(), label->getContentSize().width) << label->getString();
            return true;
        });
    }
    // The words stand above the buttons, and below the little board if there is one.
    static void expectRoom(const engine::Node* box) {
        // The lowest height that words may reach within the box, larger where a button needs the
        // space.
        const float foot = box->getChildByName("boxButton") ? 45 : 22.5f;
        for (const auto& content : box->getChildren()) {
            if (content->getName() == "boxButton") continue;
            const auto* board = muvex::nodehelper::set(content)->findchildbyclass<BoardIllustration>();
            for (const auto& child : content->getChildren()) {
                const auto* label = dynamic_cast<engine::Label*>(child.get());
                if (!label) continue;
                const engine::Rect words = label->getBoundingBox();
                EXPECT_GE(content->getPositionY() + words.getMinY(), foot) << label->getString();
                if (!board) continue;
                // getPlace gives the middle of the bottom cell, so half a cell is taken off to
                // reach the board's lower edge, under which the words must end.
                const float lowestCell = board->getPositionY() + board->getPlace({0, 0}).y;
                EXPECT_LE(words.getMaxY(), lowestCell - BoardIllustration::CELL / 2) << label->getString();
            }
        }
    }
};

TEST_F(HelpOnALongPhone, HasRoomForItsWordsInEveryLanguage) {
    const std::function<void()> boxes[] = {
        [this] { beginLesson(0, "mirrorShapesTutorial"); },
        [this] { beginLesson(2, "holesInBoardTutorial"); },
        [this] { beginLesson(4, "multiColorTutorial"); },
        [] { engine::autoreleased(new WallBounceHelperGameLevelMonitor(false))->showHelpMessage(); },
        [] { engine::autoreleased(new SideDropGameLevelStateMonitor(3))->showSideDropHint(); },
        [this] { controller->showHelpLayer(); },
        [] {
            // Fetched when the box is shown and not when the list is made, so that it comes in the
            // language loaded by then.
            const std::string ending = muvex::stringhelper::get("paused", "all-levels-done");
            QRVGameplayController::showCustomModalMessage("", ending, true, false);
        },
    };
    for (const auto& language : common::Languages::FLAGS) {
        SCOPED_TRACE(language.name);
        // Texts and font change together, and before any box is opened, since the boxes are
        // measured with both.
        muvex::stringhelper::load(language.code);
        QRVGameplayController::updateFont();
        for (const auto& show : boxes) {
            show();
            const auto& shown = modal::MessageRegistry::getInstance()->getAllDisplayedMessages();
            // Exactly one box, so the measurements can't hit one left over from the round before.
            // Hiding and the short wait at the end of each round see to that.
            ASSERT_EQ(shown.size(), 1u);
            expectWholeWords(shown[0]);
            expectRoom(shown[0]);
            modal::MessageRegistry::getInstance()->hideAll();
            wait(0.6f);
        }
    }
}

}  // namespace
}  // namespace quorvel
