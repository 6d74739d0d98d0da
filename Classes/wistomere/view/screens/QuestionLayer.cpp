/*
 * Poses the riddle on a page with a falling clock and a thinking scenery. Outside movie mode
 * addChoices() offers the buttons; in movie mode addCountdown() runs instead, and both the answer
 * button and the countdown's end call giveAnswer(), which removes the page and shows the solution.
 * The order in create() matters, since later parts measure earlier ones: the countdown hangs below
 * the question, and the footer keeps clear of the answer button.
 */
#include "wistomere/view/screens/QuestionLayer.h"

#include "common/view/buttons/Allure.h"
#include "engine/files/Files.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/model/puzzles/Narration.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/Scenery.h"

namespace wistomere {

namespace {

void giveAnswer() {
    flow()->removeQuestionLayer(true);
    running::model().showSolution(false);
}

// Stays silent unless the puzzle's audio key mentions a question, sound effects are on and the
// file exists.
void readQuestionAloud(const Puzzle& puzzle) {
    const std::string file = puzzle.getAudioFolder() + "question" + ".mp3";
    if (!stringhelper::contains(puzzle.getRootAudioKey(), "question", false) || muvex::audiohelper::issfxmuted())
        return;
    if (engine::Files::get().exists(file))
        muvex::audiohelper::preloadAndPlay(
            nullptr, file, [](int) {}, false, false);
}

}  // namespace

QuestionLayer* QuestionLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new QuestionLayer);
    page->initPage("question");
    running::model().setTouchPaused(true);
    const bool movie = running::model().isMovieModeEnabled();
    Scenery::addTo(page, puzzle->getPuzzleIndex(), Scenery::Mood::Thinking)->appearAfter(movie ? 0 : 0.8f);
    page->dropClock();
    if (!movie) page->addChoices(puzzle);
    readQuestionAloud(*puzzle);

    Node* question = page->addText(puzzle->getQuestion(), 16, INK, {0.5f, 0.45f});
    // Laid out before slideIn() lifts the question by 100, because the countdown is measured from
    // the question's resting place.
    if (movie) page->addCountdown(question);
    slideIn(question, 100);
    common::breathe(question, 1);

    const std::string advice = stringhelper::get("solution", movie ? "take-your-time-video-mode" : "take-your-time");
    Node* footer = page->addText(withLineBreaks(advice), 10, INK, {0.5f, 0.05f}, visibleWidth() * 0.6f);
    // With the anchor at its foot, the footer's position is its lower edge, which the calculation
    // below relies on.
    footer->setAnchorPoint({0.5f, 0});
    if (Node* answer = page->getChildByName("show-solution")) {  // on a low screen the footer gives way
        // For a footer 40 high on a page 320 high, the choice is between 16 and 80 - 15 - 40 = 25,
        // so it stays at 16. On a page 240 high it is between 12 and 5, and the footer moves down
        // to 5.
        footer->setPositionY(
            std::min(footer->getPositionY(), answer->getPositionY() - 15 - nodehelper::height(footer)));
    }
    slideIn(footer, -50);
    return page;
}

// The clock is first put where it will land, so that the shadow can be aligned with it. Only then
// is it raised by 100 for the fall.
void QuestionLayer::dropClock() {
    Node* clock = spritehelper::newsprite("clock.png")
                      ->color(0xA2A3A5)
                      ->stw(60)
                      ->opacity(0)
                      ->add(this)
                      ->posrparent({0.5f, 0.7f})
                      ->get();
    Node* shadow = spritehelper::newsprite("clockShadow.png")
                       ->stw(40)
                       ->opacity(0.75f)
                       ->add(this)
                       ->x(clock)
                       ->offsetfromy(clock, 0, -1)
                       ->get();
    actionhelper::newaction()->scaleto(1, shadow->getScale())->easebounceout()->run(shadow);
    shadow->setScale(0);
    nodehelper::set(clock)->addy(100);
    actionhelper::newaction()->spawn()->moveby(1, Vec2(0, -100))->easebounceout()->fadein(0.5f)->end()->run(clock);
}

// The puzzle outlasts this page: closing it takes the page away.
void QuestionLayer::addChoices(Puzzle* puzzle) {
    const auto backToStory = [puzzle] {
        puzzle->returnFromQuestion();
        flow()->removeQuestionLayer(false);
    };
    if (puzzle->hasStory()) addBackButton(this, backToStory);
    // When the puzzle goes on behind the question, the back key resumes the story; otherwise it
    // leaves for the list. The lambda copies what it uses, as the locals here are gone by then.
    muvex::backkey::closes(this, [=] { puzzle->goesOnBehindQuestion() ? backToStory() : flow()->returnToList(); });
    Node* answer = newPlate({100, 28}, GO_GREEN)->add(this)->posrparent({0.5f, 0.25f})->get();
    addCaption(answer, stringhelper::get("ui", "show-solution"), 12, 0xFFFFFF);
    makeButton(answer, "show-solution", giveAnswer);

    const auto addInCorner = [this](const char* key, float row, float seconds, std::function<void()> underWipe) {
        // Row 0 has its middle 19 below the top edge and row 1 has it at 52. With buttons 28 high,
        // that leaves 5 above the first and 5 between the two.
        Node* button = newGreyPlate({100, 28})->add(this)->posrparent({1, 1})->addpos({-55, -19 - 33 * row})->get();
        addCaption(button, stringhelper::get("ui", key), 14, CAPTION_GREY);
        makeButton(button, key, [=] { flow()->transitionOutAndCallFunc(nullptr, underWipe, seconds); });
    };
    addInCorner("summary", 0, 0.2f, [puzzle] { flow()->addSummaryLayer(puzzle); });
    // The hint is offered only after a story, and only by puzzles that support that mode.
    if (puzzle->getMode() == Puzzle::Mode::Story && puzzle->isModeSupported(Puzzle::Mode::Hint)) {
        addInCorner("hint", 1, 0.5f, [number = puzzle->getPuzzleIndex()] { flow()->showGuidedHint(number); });
    }
}

// Hangs two hidden labels below the question, then fades them in and counts down on the second
// one.
void QuestionLayer::addCountdown(Node* question) {
    engine::Label* words = addText(stringhelper::get("solution", "showing-in"), 14, CAPTION_GREY, {0.5f, 0});
    engine::Label* number = addText("5", 21, CAPTION_GREY, {0.5f, 0});
    // 10 apart, unless a low screen has no room for that above the footer.
    const float floor = 0.05f * getContentSize().height + 28;
    const float room =
        question->getBoundingBox().getMinY() - floor - nodehelper::height(words) - nodehelper::height(number);
    // Splits the free room into two equal gaps: room of 12 gives 6 each, and 50 is capped at 10.
    // When room is lacking, -4 lets the lines overlap a little but no further.
    const float gap = std::clamp(room / 2, -4.0f, 10.0f);
    nodehelper::set(words)->opacity(0)->offsetfromy(question, -gap, -1);
    nodehelper::set(number)->opacity(0)->name("countdown")->offsetfromy(words, -gap, -1);
    actionhelper::newaction()->sequence()->delay(3)->fadein(0.25f)->end()->run(words);

    // The "5" appears after 3 seconds, takes 0.25 to fade in and stays for 1. The four other
    // numbers take a second each, so the answer comes after 8.25 seconds.
    actionhelper* steps = actionhelper::newaction()->sequence()->delay(3)->fadein(0.25f)->delay(1);
    for (const char* text : {"4", "3", "2", "1"}) {
        steps->func([number, text] {
            number->setString(text);
            number->setScale(1.2f);
        });
        steps->scaleto(1, 1)->easeelasticout();
    }
    steps->func(giveAnswer)->end()->run(number);
}

}  // namespace wistomere
