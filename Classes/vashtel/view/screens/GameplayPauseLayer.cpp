#include "vashtel/view/screens/GameplayPauseLayer.h"

#include "muvex/utils/persistencehelper.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/view/VSHGameplayScene.h"

namespace vashtel {

GameplayPauseLayer* GameplayPauseLayer::create() {
    auto* screen = engine::autoreleased(new GameplayPauseLayer);
    screen->init();
    return screen;
}

bool GameplayPauseLayer::init() {
    Layer::init();
    nodehelper::set(this)->name("pause")->swallowalltouches();
    play::scene()->setUiElementsHidden(true);

    auto* veil = spritehelper::newsprite("pixel.png")
                     ->scaleXToWidth(getContentSize().width)
                     ->scaleYToHeight(getContentSize().height);
    Node* backdrop = veil->opacity(0)->add(this)->center(nullptr)->get();
    actionhelper::newaction()->fadeto(0.5f, 150)->run(backdrop);
    dress::addRim(labelhelper::newlabel(32, "Paused")->scale(dress::fit())->add(this)->posr({0.5f, 0.8f})->getlabel());

    addChoice({"resumeButton", "widgets/buttons/play.png", 70, true}, {},
              [] { play::controller()->setGamePaused(false); });
    if (muvex::persistencehelper::key(Key::TutorialIntro)->getbool()) {
        addChoice({"restartButton", "widgets/buttons/restart.png", 40, true}, {-35, -65}, [] {
            play::controller()->setGameHasEnded(true);
            play::controller()->restartGame();
            play::controller()->setGamePaused(false);
        });
        addChoice({"homeButton", "widgets/buttons/home.png", 40, true}, {35, -65}, [] {
            play::controller()->setGameHasEnded(true);
            play::controller()->showMenu();
        });
    }
    settingsWidget_->addSound();
    settingsWidget_->addMusic();
    settingsWidget_->addHelp();
    settingsWidget_->init(this);
    buttons_.push_back(settingsWidget_->getSettingsButton());

    for (std::size_t i = 0; i < buttons_.size(); ++i) dress::popIn(buttons_[i], 0.1f * static_cast<float>(i));
    return true;
}

void GameplayPauseLayer::addChoice(const dress::RoundButton& look, const Vec2& offset, void (*choice)()) {
    Node* button = dress::createRoundButton(look, [this, choice] {
        play::scene()->setUiElementsHidden(false);
        leave(buttons_, choice);
    });
    buttons_.push_back(nodehelper::set(button)->add(this)->posr({0.5f, 0.5f})->addpos(offset)->get());
}

}  // namespace vashtel
