/*
 * Plays the riddle game on a stage driven frame by frame and checks what a player would see, hear
 * or be able to press. A test starts the game, loads a puzzle through controller and model or lets
 * the pilot open it, then moves the story on by frames, touches or jumps. It reads the outcome
 * from nodes found by name, from the puzzle's timeline, from the sounds playing or from the error
 * lines collected so far. Settings and replaced files are put in place before the start() that is
 * to use them. A second start() within a test begins the game anew over the values stored by the
 * first.
 */
#include "engine/audio/AudioPlayer.h"
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"
#include "engine/skeleton/SkeletonNode.h"
#include "pilots/wistomere/RiddlePilot.h"
#include "tests/ErrorLines.h"
#include "tests/Game.h"
#include "tests/Wave.h"
#include "wistomere/controller/Running.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/puzzles/CliffHangerPuzzle.h"
#include "wistomere/view/screens/MessageRectangleLayer.h"
#include "wistomere/view/screens/StarRatingComponent.h"

namespace wistomere {
namespace {

using Mode = Puzzle::Mode;

struct Riddles : GameTest {
    Riddles() : GameTest("wistomere") {}

    // Closes the open puzzle first, so that one test can load several in turn. The model's result
    // is handed on: the tests with broken files expect false here.
    bool load(int number, Mode mode = Mode::Story) {
        running::controller().closePuzzle();
        return running::model().loadPuzzle(number, mode);
    }
    // Needs a loaded puzzle, as length() does too: the pointer is followed unchecked.
    static float now() { return running::model().getPuzzle()->getTimeline()->getCurrentTime(); }
    static float length() { return running::model().getPuzzle()->getTimeline()->getEndTime(); }
    static void jumpTo(float time) { running::model().rewindTimelineTo(time, 0); }
    // Null while no narration is on the stage, since a static_cast keeps a null pointer null. The
    // translation test skips such moments.
    engine::Label* narration() const { return static_cast<engine::Label*>(find("narration")); }
    // Null both for a missing node and for one that is there but has no skeleton.
    engine::SkeletonNode* figure(const char* name) const { return dynamic_cast<engine::SkeletonNode*>(find(name)); }
    // Counts the bubble's text only when the label's centre lies within the visible area, so a
    // bubble that exists but is parked off screen gives an empty string, just like a missing one.
    std::string wordsOverGorge() const {
        const Node* label = find("solveBubble/label");
        return label && visibleRect().containsPoint(centreOf(label)) ? textOf("solveBubble/label") : "";
    }

    RiddlePilot pilot{*this};
};

// All that is shown: where, how large, how clear, with which picture and in which pose.
void describe(Node* node, std::vector<float>& numbers) {
    // A hidden node adds nothing and its children are not visited. A node that is visible in one
    // run and hidden in the other therefore shows up as lists of different length.
    if (!node->isVisible()) return;
    const Vec2 place = node->convertToWorldSpace({});
    // The factors bring unlike quantities under the one tolerance of 0.15 used below: that is 0.15
    // points of place, 0.0015 of scale and 1.5 steps of opacity.
    numbers.insert(numbers.end(), {place.x, place.y, 100 * node->getScale(), float(node->getOpacity()) / 10});
    // The texture's address, cut down to a number that a float holds exactly, tells one bottle
    // picture from another. It has meaning only within one run, which is all that the comparison
    // needs.
    if (auto* sprite = dynamic_cast<engine::Sprite*>(node); sprite && node->getName().starts_with("bottle")) {
        numbers.push_back(float(reinterpret_cast<std::uintptr_t>(sprite->getTexture()) % 100003));
    }
    if (auto* cover = dynamic_cast<engine::GradientLayer*>(node))
        numbers.push_back(float(cover->getStartOpacity() + cover->getEndOpacity()) / 10);
    // A pose is not visible in the node's own place or scale, so the bones behind the slots are
    // recorded, with the length of the picture's name standing for the picture.
    if (auto* figure = dynamic_cast<engine::SkeletonNode*>(node)) {
        for (const auto& slot : figure->getSlots()) {
            numbers.insert(numbers.end(), {figure->getBone(slot).position.x, figure->getBone(slot).position.y,
                                           float(slot.picture.size())});
        }
    }
    for (const auto& child : node->getChildren()) describe(child, numbers);
}

TEST_F(Riddles, EveryMomentLooksTheSamePlayedOrJumpedTo) {
    ASSERT_TRUE(start());
    for (const auto& [number, seconds] : {std::pair(1, 41.0f), {3, 62.25f}, {4, 40.5f}, {5, 44.25f}, {6, 41.0f}}) {
        ASSERT_TRUE(load(number));
        EXPECT_FLOAT_EQ(length(), seconds);
        // Puzzle 4 is compared up to 39.5 of its 40.5 seconds only.
        const float last = number == 4 ? 39.5f : seconds;  // from there on the gorge is the player's
        std::vector<std::pair<float, std::vector<float>>> played;
        while (now() + 1 < last) {
            // Samples are taken 37 frames apart while playing normally, which gives the reference
            // that the jumps below have to match.
            run().frames(37);
            describe(stage(), played.emplace_back(now(), std::vector<float>()).second);
        }

        for (std::size_t i = 0; i < played.size(); ++i) {
            const auto& [time, expected] = played[i];
            // Even samples are reached backwards from the end and odd ones forwards from the
            // start, so undoing and redoing the story are both held against the played picture.
            jumpTo(i % 2 ? 0 : last);
            jumpTo(time);
            std::vector<float> seen;
            describe(stage(), seen);
            // Has to stop the test on a mismatch, because the loop below indexes both lists with
            // the same k.
            ASSERT_EQ(seen.size(), expected.size()) << "puzzle " << number << " at " << time;
            for (std::size_t k = 0; k < seen.size(); ++k)
                ASSERT_NEAR(seen[k], expected[k], 0.15f) << "puzzle " << number << " at " << time;
        }
    }
}

TEST_F(Riddles, ADragWindsTheStoryAndAFlingCoastsOn) {
    ASSERT_TRUE(start() && load(1));
    jumpTo(10);
    // The drag turns 100 points into one second, and moving left winds forward. From 400 to 100 in
    // ten steps is 300 points, hence 3 seconds, with 0.3 seconds a step staying below the limit
    // checked further on.
    run().press({400, 160});
    run().frame();
    const float held = now();
    run().move({100, 160}, 10);
    seconds(1);
    EXPECT_NEAR(now(), held + 3, 0.01f) << "a finger that rests holds the story";
    EXPECT_TRUE(find("dragHint"));
    // 80 points to the right in a single step would be 0.8 seconds back, but only 0.5 are taken: 3
    // - 0.5 = 2.5.
    run().move({180, 160}, 1);
    EXPECT_NEAR(now(), held + 2.5f, 0.01f) << "one step is half a second at most";
    // Another 20 points back lead to 2.3. Letting go in motion then coasts about 2.2 seconds
    // further back within 0.6 seconds, after which the story plays on at its normal pace.
    run().move({200, 160}, 1);
    run().release();
    seconds(0.6f);
    const float coasted = now();
    EXPECT_NEAR(coasted, held + 2.3f - 2.2f, 0.15f);
    seconds(1);
    EXPECT_NEAR(now(), coasted + 1, 0.1f);
}

TEST_F(Riddles, PracticeTurnsTheDragHintIntoThePauseButtonForGood) {
    ASSERT_TRUE(start() && load(3));
    // Three long drags are the practice after which the pause button replaces the hint. The key
    // then pauses the story, and tapping the button lets it run again.
    for (int i = 0; i < 3; ++i) drag({440, 160}, {60, 160}, 20);
    back();
    ASSERT_TRUE(tap("pause"));
    EXPECT_FALSE(running::model().isPuzzleTimelinePaused()) << "the button has gone from under the finger";
    tap(Vec2(240, 200));
    EXPECT_TRUE(find("pause") && !find("dragHint"));

    // The game is started again without any practice: a mere tap now has to bring up the button,
    // so what was learnt outlasts the run.
    ASSERT_TRUE(start() && load(3));
    tap(Vec2(240, 200));
    ASSERT_TRUE(tap("pause"));
    const float paused = now();
    seconds(3);
    EXPECT_EQ(now(), paused);
    // A paused story can still be wound: 100 points to the left add exactly one second, and the
    // fling that would follow is held back by the pause.
    drag({300, 160}, {200, 160});
    seconds(1);
    EXPECT_NEAR(now(), paused + 1, 0.01f);
    ASSERT_TRUE(tap("pause"));
    seconds(1);
    // Of the 2.6 seconds one comes from the drag and one from a second of play; the remaining 0.6
    // or so is what the held fling adds on top.
    EXPECT_NEAR(now(), paused + 2.6f, 0.1f) << "the fling goes on when the pause is over";
    EXPECT_FALSE(find("pause"));
}

TEST_F(Riddles, TheQuestionHoldsTheStoryUntilBackPlaysItAgain) {
    ASSERT_TRUE(start() && load(6) && pilot.windTo("question"));
    // A drag to the right would wind back three seconds in a running story; here the time has to
    // stay at the end.
    drag({100, 160}, {400, 160});
    EXPECT_EQ(now(), length());
    ASSERT_TRUE(tap("back"));
    seconds(1.1f);
    // Of the 1.1 seconds about half a second goes by before the story runs again from its start.
    EXPECT_NEAR(now(), 0.6f, 0.1f);
    EXPECT_FALSE(find("question"));
    ASSERT_TRUE(pilot.windTo("question") && untilGone("arriving"));
    // The button on the question replays the story, whereas the device's key goes to the list, so
    // the two must not share one handler's result.
    back();
    EXPECT_TRUE(untilShown("puzzleList", 2)) << "the key leaves the riddle";
}

// The first press stops the clock and the second one leaves. Puzzle 6 is used because its card
// lies further down, which makes it worth checking that the list shows puzzle 1 afterwards.
TEST_F(Riddles, TheBackKeyPausesAStoryAndThenLeavesIt) {
    ASSERT_TRUE(start() && pilot.open(6));
    seconds(2);
    back();
    const float paused = now();
    seconds(1);
    EXPECT_EQ(now(), paused);
    back();
    ASSERT_TRUE(untilShown("puzzleList", 2));
    seconds(1.5f);
    const Node* card = find("puzzle1");
    ASSERT_TRUE(card) << "the list opens at its top";
    EXPECT_TRUE(visibleRect().containsPoint(centreOf(card)));
}

// Cards come into being as the list is scrolled. The test follows the highest number found so far
// and demands that this card still lies below the screen unless it is the last one, so no gap can
// be seen while dragging.
TEST_F(Riddles, ACardIsThereBeforeItComesIntoSight) {
    settings.width = 1170;
    settings.height = 540;
    settings.safeBottom = 30;
    ASSERT_TRUE(start());
    seconds(1.5f);
    int lowest = 1;
    for (int drags = 0; drags < 20 && lowest < AppSession::PUZZLE_COUNT; ++drags) {
        for (int step = 0; step < 10; ++step) {
            // Drags of just 24 points keep the list from skipping past the moment at which a card
            // would be late.
            drag(middle() - Vec2(0, 12), middle() + Vec2(0, 12), 12);
            while (lowest < AppSession::PUZZLE_COUNT && find("puzzle" + std::to_string(lowest + 1))) ++lowest;
            const Node* card = find("puzzle" + std::to_string(lowest));
            ASSERT_TRUE(card);
            // A card's origin is compared with the lower edge of the view: at or under it, the
            // card has not yet begun to show.
            ASSERT_TRUE(lowest == AppSession::PUZZLE_COUNT ||
                        card->convertToWorldSpace({}).y <= visibleRect().getMinY())
                << lowest;
        }
    }
    EXPECT_EQ(lowest, AppSession::PUZZLE_COUNT);
}

TEST_F(Riddles, WhoWasToldTheAnswerIsNotCheered) {
    // Both answers follow the same road through the revealed solution; only "yes" to having solved
    // it may bring the paper rain.
    for (const bool solved : {true, false}) {
        ASSERT_TRUE(start() && load(6) && pilot.windTo("question") && untilGone("arriving") && tap("show-solution") &&
                    untilShown("solution", 3));
        seconds(1);
        ASSERT_TRUE(tap(solved ? "yes" : "no") && untilShown("feedback"));
        seconds(0.5f);
        EXPECT_EQ(find("paperRain") != nullptr, solved);
    }
}

TEST_F(Riddles, ARatingIsAPercentageAndItsStarsGoInHalves) {
    ASSERT_TRUE(start() && pilot.open(1, true));
    const auto* stars = static_cast<StarRatingComponent*>(find("how-like"));
    // A rating keeps the exact percentage, while the stars round it to tenths: 74 gives 7 halves,
    // 75 gives 8, and 4 gives none.
    for (const auto& [percent, halfStars] : {std::pair(0, 0), {4, 0}, {74, 7}, {75, 8}, {100, 10}}) {
        // The scale covers the middle 95 percent of the component's width, so 0 percent lies at a
        // share of 0.025, 75 at 0.7375 and 100 at 0.975.
        const float share = 0.5f + 0.95f * (float(percent) / 100 - 0.5f);
        tap(stars->convertToWorldSpace(Vec2(stars->getContentSize()) * Vec2(share, 0.5f)));
        EXPECT_EQ(stars->getRating(), percent);
        EXPECT_EQ(stars->getHalfStars(), halfStars) << percent;
    }
}

TEST_F(Riddles, TheBackKeyEndsTheHintsTourAndATouchDoesNot) {
    ASSERT_TRUE(start() && load(1) && pilot.windTo("question") && untilGone("arriving") && tap("hint"));
    ASSERT_TRUE(untilShown("hintTour") && untilUncovered());
    seconds(2);
    tap(middle());
    // Waits a full second for the tour to go away and expects to wait in vain.
    EXPECT_FALSE(untilGone("hintTour", 1));
    back();
    ASSERT_TRUE(untilGone("hintTour", 1));
    // Ending the tour puts the story back near its start, and the check a second later shows that
    // it is running and not merely set there.
    EXPECT_NEAR(now(), 0.5f, 0.2f);
    seconds(1);
    EXPECT_NEAR(now(), 1.5f, 0.2f);
}

TEST_F(Riddles, OnlyTheHintShowsTheCluesAndTheSwap) {
    settings.language = "pl";
    ASSERT_TRUE(start());
    for (const Mode mode : {Mode::Story, Mode::Hint}) {
        ASSERT_TRUE(load(1, mode));
        jumpTo(31);
        ASSERT_TRUE(narration()->getString().starts_with("Mijały dni. Każdy"));
        // Letters are counted in characters, not bytes: in this line number 10 is the full stop
        // and number 12 the K of the next sentence, where the clue begins. Dark 50 is the plain
        // colour, 255 marks the clue.
        EXPECT_EQ(narration()->getLetter(10)->getColor().r, 50);
        EXPECT_EQ(narration()->getLetter(12)->getColor().r, mode == Mode::Hint ? 255 : 50);
        const float firstSon = figure("arabSon1")->findSlot("head_band")->color.g;
        jumpTo(39);
        // The head band's colour ties a horse to a son. At this moment horse2 matches the first
        // son in both modes; horse1 matches him too in the story, and only the hint lets the
        // difference be seen.
        EXPECT_EQ(figure("horse2")->findSlot("head_band")->color.g, firstSon);
        EXPECT_EQ(figure("horse1")->findSlot("head_band")->color.g == firstSon, mode == Mode::Story);
    }
}

TEST_F(Riddles, EveryLineIsTranslatedAndFitsItsBubbleOnATablet) {
    settings.width = 1024;
    settings.height = 768;
    std::map<float, std::string> english;
    for (const char* language : {"en", "pl", "fr"}) {
        settings.language = language;
        ASSERT_TRUE(start());
        for (const int number : {1, 3, 4, 5, 6}) {
            ASSERT_TRUE(load(number));
            for (float time = 0.5f; time < 39; ++time) {
                // Puzzle 3 lasts 62.25 seconds, so its times are stretched: 38.5 becomes 61.6,
                // still within the story. The others are sampled once a second as they are.
                jumpTo(time * (number == 3 ? 1.6f : 1));
                if (!narration()) continue;
                EXPECT_LE(narration()->getLineCount(), 2);
                EXPECT_GE(narration()->getFontSize(), 12) << narration()->getString();
                // Despite its name the map holds the text of the language before: exchange stores
                // the new text and returns the old one. Polish is thus compared with English and
                // French with Polish, while for English the fresh entry is empty, so the text just
                // must not be. Puzzle 3 at 0.5 has the key 300.5.
                EXPECT_NE(std::exchange(english[float(100 * number) + time], narration()->getString()),
                          narration()->getString());
            }
        }
    }
}

TEST_F(Riddles, ARecordingStretchesItsLineAndFollowsTheStory) {
    // The text file provided here holds nothing but the audio entry, so the complaint about
    // lacking texts is expected and is allowed before the start.
    provide("lang/pl", "puzzle1-audio\n-2 6\n");
    settings.allowedErrors = {"lang/pl lacks texts"};
    const engine::Bytes recording = wave(6, 1, 8000);
    provide("audio/puzzle1/pl/2.mp3", {recording.begin(), recording.end()});
    provide("bootstrap_vars.txt", "bootstrap -Language pl\n");
    ASSERT_TRUE(start() && load(1));
    // Six seconds of sound for the second line make the story 3.2 seconds longer, 44.2 instead of
    // 41.
    EXPECT_FLOAT_EQ(length(), 41 + 3.2f);

    auto& sounds = engine::AudioPlayer::get();
    // Takes the furthest position among the first twenty sound ids, as the test does not know
    // which id the recording was given.
    const auto heard = [&] {
        float time = -1;
        for (int id = 0; id < 20; ++id) time = std::max(time, sounds.getCurrentTime(id));
        return time;
    };
    seconds(6);
    // The recording begins at second 5 of the story, so at 6 it has to be about one second in.
    // After the jump to 9 the same sum must hold, which shows that the sound is moved along and
    // not started afresh.
    EXPECT_NEAR(heard(), now() - 5, 0.25f);
    jumpTo(9);
    seconds(0.5f);
    EXPECT_NEAR(heard(), now() - 5, 0.25f);
    jumpTo(20);
    seconds(1);
    EXPECT_EQ(sounds.getPlayingCount(), 0);
    jumpTo(7);
    seconds(0.5f);
    EXPECT_NEAR(heard(), now() - 5, 0.25f) << "wound back into it";

    jumpTo(20);
    seconds(1);
    // Winding into the recording asks for a sound; closing the puzzle at once must also cancel
    // that request, or it would play on over the list.
    jumpTo(7);
    running::controller().closePuzzle();  // before the sound has started
    seconds(1);
    EXPECT_EQ(sounds.getPlayingCount(), 0);
    ASSERT_TRUE(load(1));
    jumpTo(6);
    seconds(0.5f);  // and the game ends while it plays
}

TEST_F(Riddles, ABrokenSceneFileCostsOneLineAndLeadsBackToTheList) {
    ASSERT_TRUE(start());
    // Errors add up over the whole test, so the expected number grows by one with each broken file
    // and catches both silence and a second line.
    std::size_t lines = 0;
    for (const auto& [number, file] : {std::pair(1, "puzzle-illustrator-1-4.txt"),
                                       {3, "puzzle-3-1.txt"},
                                       {4, "puzzle-illustrator-4-1.txt"},
                                       {6, "puzzle-6-1.txt"}}) {
        const std::string name = std::string("normal/definitions/") + file;
        const std::string whole = engine::Files::get().readText(name);
        // Three kinds of damage: an empty file, one with its first line only, and one cut off
        // inside a value. The search from character 20 passes over a -bounds near the beginning,
        // 12 characters keep the word and five more, and the last cut limits the rest to half the
        // file.
        for (const std::string& broken :
             {std::string(), whole.substr(0, whole.find('\n') + 1),
              whole.substr(0, whole.find("-bounds", 20) + 12).substr(0, whole.size() / 2)}) {
            provide(name, broken);
            ASSERT_TRUE(start());
            EXPECT_FALSE(load(number)) << file;
            EXPECT_EQ(errors().size(), ++lines) << file << ": " << broken;
            forgive("definitions/");
            EXPECT_TRUE(find("puzzleList") && !find("menu"));
        }
        // The file is mended before the next one is broken, so that each error can be put down to
        // one file.
        provide(name, whole);
    }
}

TEST_F(Riddles, APersonAtTheGorgeWhoIsOnlyAPictureCostsOneLineAndLeadsBackToTheList) {
    ASSERT_TRUE(start());
    const std::string name = "normal/definitions/puzzle-4-1.txt";
    const std::string figure = "-skeleton skeletons/rescuer2 -fromIllustrator -animation standing";
    std::string nodes = engine::Files::get().readText(name);
    // Stops the test if the scene file no longer holds these words, since replace() would throw on
    // a position that was not found.
    ASSERT_NE(nodes.find(figure), std::string::npos);
    // Without skeleton and animation the rescuer is still placed by the drawing, but as a plain
    // picture. The gorge needs a figure it can animate, so loading has to fail with one line.
    provide(name, nodes.replace(nodes.find(figure), figure.size(), "-fromIllustrator"));
    ASSERT_TRUE(start());
    EXPECT_FALSE(load(4));
    EXPECT_EQ(errors().size(), 1u);
    forgive("rescuer2");
    EXPECT_TRUE(find("puzzleList"));
}

TEST_F(Riddles, TheBackKeyClosesTheGorgesQuestionWhileTheBarStillSlidesOut) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    // The hint takes two taps: the first one does not open the question yet, as the next gorge
    // test but one checks.
    ASSERT_TRUE(tap("show-hint"));
    seconds(0.6f);
    ASSERT_TRUE(tap("show-hint"));
    // Only ten frames after the question was called, the key must reach the question and not the
    // gorge behind it, from where it would lead to the list.
    run().frames(10);
    back();
    EXPECT_TRUE(untilGone("question", 1));
    seconds(1);
    EXPECT_FALSE(find("puzzleList"));
}

TEST_F(Riddles, APauseButtonOnItsWayOutDoesNotHoldTheGorge) {
    ASSERT_TRUE(start() && load(4));
    jumpTo(39.6f);
    // Pausing and resuming just before the handover leaves the button on its way out when the
    // gorge takes over. A tap on that fading button must not pause anything, or the man could not
    // board afterwards.
    back();
    ASSERT_TRUE(tap("pause"));
    run().frames(9);
    ASSERT_TRUE(running::model().isTouchPaused()) << "the gorge is the player's by now";
    tap(centreOf(find("pause")));
    seconds(1);
    ASSERT_TRUE(pilot.ferry("toursit-male"));
    const auto* gorge = static_cast<CliffHangerPuzzle*>(running::model().getPuzzle());
    EXPECT_NE(gorge->getCrossing().seats[0], Crossing::EMPTY);
}

TEST_F(Riddles, TheGorgesHintLeadsToTheFactsAndBackToTheGorge) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    for (int taps = 0; taps < 2; ++taps) {
        EXPECT_FALSE(find("question"));
        ASSERT_TRUE(tap("show-hint"));
        seconds(0.6f);
    }
    ASSERT_TRUE(untilShown("question") && untilGone("arriving"));
    // The place is remembered while the button exists, because the second tap is aimed at it after
    // the page has begun to close.
    const Vec2 wayBack = centreOf(find("question/back"));
    back();
    run().frames(18);
    tap(wayBack);
    EXPECT_TRUE(untilGone("question", 1));
    seconds(1);
    // Nobody has moved yet, so a press on Undo would wind the story back and the time would leave
    // the end.
    EXPECT_EQ(now(), length()) << "a double tap there has also pressed Undo";
    back();
    EXPECT_TRUE(untilShown("puzzleList", 2));
}

TEST_F(Riddles, TheGorgesRuleStandsUntilTheNextMoveAlsoAfterItsQuestion) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    // The words called up by these moves must survive the opening and closing of the question;
    // only the man's next step may clear them.
    ASSERT_TRUE(pilot.ferry("toursit-male > toursit-male") && tap("show-hint"));
    seconds(0.6f);
    ASSERT_TRUE(tap("show-hint") && untilShown("question"));
    back();
    EXPECT_NE(wordsOverGorge(), "");
    ASSERT_TRUE(pilot.ferry("toursit-male"));
    seconds(0.6f);
    EXPECT_EQ(wordsOverGorge(), "");
}

TEST_F(Riddles, ARefusedStepFrightensThoseWhomItWouldLeaveOutnumbered) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    // The ferry call stands for a tap that the rules refuse: of three rescuers two would be left
    // with three tourists. The rescuer stays where he is, and the fright wears off within 2.1
    // seconds.
    ASSERT_TRUE(pilot.ferry("rescuer1"));
    EXPECT_EQ(figure("rescuer1")->getPlaying()->name, "standing");
    EXPECT_EQ(figure("rescuer2")->getPlaying()->name, "calm");
    EXPECT_EQ(figure("toursit-male")->getPlaying()->name, "panic");
    seconds(2.1f);
    EXPECT_EQ(figure("toursit-male")->getPlaying()->name, "standing");

    // The refused step left nothing to take back, so Undo winds the story itself back, right while
    // the man is frightened. Coming to the gorge again must not find him still in panic.
    ASSERT_TRUE(pilot.ferry("rescuer1") && tap("undo"));
    seconds(2.1f);
    jumpTo(39.5f);
    ASSERT_TRUE(untilShown("undo", 1));
    run().frame();
    EXPECT_EQ(figure("toursit-male")->getPlaying()->name, "standing") << "the story has calmed him down";
}

TEST_F(Riddles, UndoTakesBackAWholeTripThenTheStepsAndThenTheStory) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    // A reference, so it follows each move and undo below; it holds as long as this puzzle stays
    // loaded.
    const Crossing& crossing = static_cast<CliffHangerPuzzle*>(running::model().getPuzzle())->getCrossing();
    const Vec2 basket = centreOf(find("backset")), man = centreOf(find("toursit-male"));
    // Four moves: the man boards, the woman boards, the basket crosses, the woman gets out.
    ASSERT_TRUE(pilot.ferry("toursit-male tourist-female2 > tourist-female2"));
    EXPECT_FALSE(crossing.people[5].onStartSide);
    for (int move = 0; move < 4; ++move) {
        ASSERT_TRUE(tap("undo"));
        seconds(0.5f);
        // The first undo only puts the woman back into the basket on the far side. The second
        // brings the basket home, and the last two let her and then him out.
        EXPECT_EQ(crossing.basketAtStartSide, move >= 1);
    }
    EXPECT_LT(centreOf(find("backset")).distance(basket), 0.01f);
    EXPECT_LT(centreOf(find("toursit-male")).distance(man), 0.01f);
    // Moves lengthen the timeline; with all of them undone it has its first length again.
    EXPECT_FLOAT_EQ(length(), 40.5f);

    ASSERT_TRUE(tap("undo"));
    // A tap on the man while the story is winding back must be lost, not kept until the gorge
    // returns.
    tap(man);
    seconds(2.1f);
    EXPECT_LT(now(), 0.5f);
    EXPECT_TRUE(pilot.windTo("undo"));
    seconds(1);
    EXPECT_EQ(crossing.seats[0], Crossing::EMPTY) << "he has boarded by himself";
    EXPECT_EQ(wordsOverGorge(), "") << "who has been across knows how";
}

TEST_F(Riddles, TheProgressBarIsGoneWhenTheGorgeIsThePlayersAndComesBackWithTheStory) {
    ASSERT_TRUE(start() && load(4));
    jumpTo(38);
    // Looks the bar up anew at each use instead of keeping a pointer across the rewinding.
    const auto bar = [this] { return find("progressBar/fill"); };
    ASSERT_TRUE(bar());
    EXPECT_EQ(bar()->getDisplayedOpacity(), 255);
    ASSERT_TRUE(untilShown("undo", 2));
    seconds(0.1f);
    EXPECT_EQ(bar()->getDisplayedOpacity(), 0);
    seconds(1);
    ASSERT_TRUE(tap("undo"));
    seconds(2.1f);
    EXPECT_EQ(bar()->getDisplayedOpacity(), 255);
}

TEST_F(Riddles, AnEmptyBasketIsNotToBeSentOff) {
    ASSERT_TRUE(start() && load(4) && pilot.windTo("undo"));
    seconds(1);
    // The words shown over an empty basket serve as the reference, which keeps the test free of
    // the text itself.
    const std::string getIn = wordsOverGorge();
    // The basket is emptied once by undo and once by the woman getting out herself; the request to
    // get in has to return either way.
    for (const char* wayOut : {"undo", "tourist-female2"}) {
        ASSERT_TRUE(pilot.ferry("tourist-female2"));
        seconds(0.6f);
        EXPECT_NE(wordsOverGorge(), getIn);
        ASSERT_TRUE(wayOut == std::string("undo") ? tap("undo") : pilot.ferry(wayOut));
        seconds(0.6f);
        EXPECT_EQ(wordsOverGorge(), getIn) << wayOut;
    }
    // Her getting out was the last step, so undoing it seats her again and the request must go.
    ASSERT_TRUE(tap("undo"));
    seconds(0.6f);
    EXPECT_NE(wordsOverGorge(), getIn) << "she is in again";

    ASSERT_TRUE(tap("undo"));
    // After a trip has been made and taken back, boarding again has to leave no words at all, not
    // merely different ones.
    ASSERT_TRUE(pilot.ferry("toursit-male >") && tap("undo"));
    seconds(0.5f);
    ASSERT_TRUE(tap("undo") && pilot.ferry("toursit-male"));
    seconds(0.6f);
    EXPECT_EQ(wordsOverGorge(), "") << "he is in already";
}

TEST_F(Riddles, WhoeverIsAcrossIsCheeredUntilUndoTakesTheLastStepBack) {
    ASSERT_TRUE(start() && load(4) && pilot.crossTheGorge());
    const engine::SkeletonNode* woman = figure("tourist-female2");
    seconds(1);
    EXPECT_EQ(woman->getPlaying()->name, "cheer");
    EXPECT_TRUE(find("paperRain"));
    seconds(2);
    EXPECT_EQ(woman->getPlaying()->name, "wave");

    ASSERT_TRUE(tap("undo"));
    seconds(0.5f);
    EXPECT_EQ(woman->getPlaying()->name, "standing");
    EXPECT_FALSE(find("paperRain"));
    // Undo took back the step that completed the crossing, so repeating it with the man has to
    // bring the rain again.
    EXPECT_TRUE(pilot.ferry("toursit-male") && untilShown("paperRain", 1));

    ASSERT_TRUE(tap("show-hint") && tap("show-hint") && find("question") && find("paperRain"));
    EXPECT_LT(find("paperRain")->getLocalZOrder(), find("question")->getLocalZOrder()) << "it rains on the page";
}

// The pilot plays to the goal on a wide screen with insets at both ends, which moves the places it
// has to tap.
TEST_F(Riddles, ThePilotAlsoGetsAcrossOnALongPhoneWithANotch) {
    settings.width = 1170;
    settings.height = 540;
    settings.safeTop = 55;
    settings.safeBottom = 30;
    ASSERT_TRUE(start());
    EXPECT_TRUE(pilot.reachGoal());
}

TEST_F(Riddles, LanguageAndSoundStayAsTheyWereSet) {
    ASSERT_TRUE(start());
    ASSERT_TRUE(tap("settings") && tap("sound") && tap("language") && tap("pl"));
    seconds(1);
    EXPECT_FALSE(find("settingsPanel") || find("languagePanel"));
    // The second start has to read both choices from the store: no sound plays and the label is in
    // Polish.
    ASSERT_TRUE(start() && tap("settings"));
    EXPECT_EQ(engine::AudioPlayer::get().getPlayingCount(), 0);
    ASSERT_TRUE(untilShown("sound"));
    EXPECT_EQ(static_cast<engine::Label*>(find("sound/label"))->getString(), "Dźwięk wył.");
    EXPECT_FALSE(find("rate")) << "no store is named";
}

TEST_F(Riddles, RateOpensTheStoresPageInBothPlaces) {
    writeBesideStore("services.txt", "services\n-StorePage http://127.0.0.1/store\n");
    ASSERT_TRUE(start());
    // Counts matching log lines from here on, so the second place has to raise the number to two.
    const LogLines opened("Browser: http://127.0.0.1/store");
    ASSERT_TRUE(tap("settings") && tap("rate"));
    EXPECT_EQ(opened.size(), 1u);
    back();
    ASSERT_TRUE(untilGone("settingsPanel") && pilot.open(1, true) && tap("rate-short"));
    EXPECT_EQ(opened.size(), 2u);
}

TEST_F(Riddles, EachSenselessStoredValueCostsOneLineAndLeavesTheOthers) {
    ASSERT_TRUE(start());
    const std::pair<const char*, const char*> values[] = {{"Language", "../x"}, {"SoundEnabled", "loud"}};
    // The values are written past the settings panel, straight into the store, and judged at the
    // next start: each falls back to its default, English and sound on, with a line of its own.
    for (const auto& [key, value] : values) engine::KeyValueStore::get().setString(key, value);
    ASSERT_TRUE(start());
    EXPECT_EQ(stringhelper::getlang(), "en");
    EXPECT_TRUE(persistencehelper::key(AppSession::SOUND_ENABLED)->getbool());
    EXPECT_EQ(errors().size(), 2u);
    forgive("value \"");
}

TEST_F(Riddles, InMovieModeTheAnswerComesByItself) {
    provide("bootstrap_vars.txt", "bootstrap -MovieModeEnabled 1\n");
    ASSERT_TRUE(start() && load(2));
    // After 8.1 seconds the countdown is there without the buttons a player would have, and the
    // solution follows within a second.
    seconds(8.1f);
    EXPECT_TRUE(find("countdown"));
    EXPECT_FALSE(find("show-solution") || find("menu") || running::controller().isWiping());
    EXPECT_TRUE(untilShown("solution", 1));
}

TEST_F(Riddles, TheSelfCheckFindsActionsInStepWithTheStory) {
    ASSERT_TRUE(start() && call("selfCheck"));
    // The comma runs one frame before the position is read, so the measurement starts from a drawn
    // state. Three seconds then have to carry the figure 100 points.
    const float x = (run().frame(), find("arab")->getPositionX());
    seconds(3);
    EXPECT_NEAR(find("arab")->getPositionX(), x + 100, 0.2f);
    drag({100, 160}, {400, 160}, 100);
    EXPECT_TRUE(untilShown("question", 15));
}

TEST_F(Riddles, AMessageBoxGrowsWithItsTextAndTakesItsDimAlong) {
    ASSERT_TRUE(start());
    // Holding references keeps box and dim alive after their removal, so the dim can still be
    // asked for its parent at the end.
    const RefPtr<MessageRectangleLayer> box = engine::autoreleased(new MessageRectangleLayer);
    box->setMessage("Title", "one\ntwo\nthree\nfour\nfive");
    box->setSize({200, 100});
    box->setDim(1.5f);
    box->addCustomNode(Node::create());
    box->init();
    box->addDimLayer(stage());
    stage()->addChild(box);
    seconds(1.1f);
    // The height asked for was 100; five lines need more, so the box has to outgrow it.
    EXPECT_GT(box->getContentSize().height, 180);
    const RefPtr<Node> dim = box->getDimNode();
    EXPECT_EQ(static_cast<engine::GradientLayer*>(dim->getChildren().front())->getStartOpacity(), 255);
    box->removeFromParent();
    seconds(1.1f);
    // The dim hangs on the stage and not in the box, so it does not vanish with it by itself and
    // is given 1.1 seconds to leave.
    EXPECT_FALSE(dim->getParent());
}

}  // namespace
}  // namespace wistomere
