/*
 * Lays the pause over a run and carries out what the player picks. On the way in it hides the
 * displays, holds back the rising words and pops in the buttons; on the way out it shows the
 * displays again and hands followChoice to leave as the last step. A button only stores its choice
 * and calls transitionOut, so closing without one counts as resume.
 */
#include "vashtel/view/screens/GameplayPauseLayer.h"

#include "common/view/screens/Arrival.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/MessageWidget.h"

namespace vashtel {

namespace {

constexpr float ARRIVAL_SECONDS = 0.6f;

}  // namespace

GameplayPauseLayer* GameplayPauseLayer::create() {
    auto* screen = engine::autoreleased(new GameplayPauseLayer);
    screen->init();
    return screen;
}

bool GameplayPauseLayer::init() {
    Layer::init();
    nodehelper::set(this)->name("pause")->swallowalltouches();

    auto* veil = spritehelper::newsprite("pixel.png")
                     ->scaleXToWidth(getContentSize().width)
                     ->scaleYToHeight(getContentSize().height);
    backdrop_ = veil->opacity(0)->add(this)->center(nullptr)->get();

    dress::addRim(labelhelper::newlabel(32, "Paused")->scale(dress::fit())->add(this)->posr({0.5f, 0.8f})->getlabel());

    addChoice({"resumeButton", "widgets/buttons/play.png", 70, true}, {}, Choice::Resume);
    if (muvex::persistencehelper::key(Key::TutorialIntro)->getbool()) {
        addChoice({"restartButton", "widgets/buttons/restart.png", 40, true}, {-35, -65}, Choice::Restart);
        addChoice({"homeButton", "widgets/buttons/home.png", 40, true}, {35, -65}, Choice::Home);
    }
    settingsWidget_->addSound();
    settingsWidget_->addMusic();
    settingsWidget_->addHelp();
    settingsWidget_->init(this);
    // Comes after the choices and the settings: it puts the settings button at the end of buttons_
    // and pops them in by that order.
    transitonIn();
    common::answerAfter(this, ARRIVAL_SECONDS);
    muvex::backkey::ignores(this);
    return true;
}

void GameplayPauseLayer::transitonIn() {
    // Read before anything is hidden. One line later the displays would be hidden in any case, and
    // each pause would pass for a lesson.
    inLesson_ = running::scene()->areUiElementsHidden();
    setDisplaysHidden(true);
    running::scene()->holdWords(VSHGameplayScene::RISING_WORDS, true);
    buttons_.push_back(settingsWidget_->getSettingsButton());
    // With all four buttons the last one, the settings, starts 0.3 seconds after the first.
    for (std::size_t i = 0; i < buttons_.size(); ++i) dress::popIn(buttons_[i], 0.1f * static_cast<float>(i));
    actionhelper::newaction()->fadeto(0.5f, 150)->run(backdrop_);
}

void GameplayPauseLayer::transitionOut() {
    setDisplaysHidden(false);
    leave(buttons_, [this] { followChoice(); });
    // Only a resume can be taken back; restart and home are final once tapped.
    if (choice_ != Choice::Resume) return;
    // Who changes his mind while it still fades finds the pause again.
    Node* ear = Node::create();
    addChild(ear);
    // The ear is a child and goes with the layer. The assignment notes the wish and at the same
    // time gives the back key its true.
    muvex::backkey::pauses(ear, [this] { return comesBack_ = true; });
}

// The lesson does without them to its end. Only its hint makes room for the pause.
void GameplayPauseLayer::setDisplaysHidden(bool hidden) const {
    if (!inLesson_) return running::scene()->setUiElementsHidden(hidden);
    if (Node* hint = running::scene()->getMessageWidget()) hint->setVisible(!hidden);
}

void GameplayPauseLayer::followChoice() const {
    // Only a run that goes on has its words let go here.
    if (choice_ == Choice::Resume) running::scene()->holdWords(VSHGameplayScene::RISING_WORDS, false);
    Flow* next = flow();
    if (choice_ != Choice::Resume) next->setGameHasEnded(true);
    // Home returns before the pause is lifted; the menu does that itself when play starts from
    // there.
    if (choice_ == Choice::Home) return next->showMenu();
    if (choice_ == Choice::Restart) next->restartGame();
    next->setGamePaused(false);
    // Comes after setGamePaused(false), which would otherwise undo the new pause. comesBack_ can
    // only be true after a resume, since no other choice adds the ear.
    if (comesBack_) next->pauseRun();
}

void GameplayPauseLayer::addChoice(const dress::RoundButton& look, const Vec2& offset, Choice choice) {
    Node* button = dress::createRoundButton(look, [this, choice] {
        // Stored first, because transitionOut reads it at once.
        choice_ = choice;
        transitionOut();
    });
    buttons_.push_back(nodehelper::set(button)->add(this)->posr({0.5f, 0.5f})->addpos(offset)->get());
}

}  // namespace vashtel
