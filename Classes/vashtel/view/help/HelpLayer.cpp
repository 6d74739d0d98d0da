/*
 * Shows a list of help cards on one panel and turns its pages. The list holds functions rather
 * than cards: drawCurrentIndex() empties the page, makes the card at index_ and lets it draw, so a
 * card starts afresh when the player comes back to it. The turn buttons change index_ and call the
 * same method, which closes the help once the index has passed the end.
 */
#include "vashtel/view/help/HelpLayer.h"

#include "muvex/utils/persistencehelper.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/view/help/ModeCards.h"
#include "vashtel/view/help/ObstacleCard.h"
#include "vashtel/view/screens/CircleDimLayer.h"

namespace vashtel {

HelpCard* HelpLayer::createMissionCard() { return engine::autoreleased(new GeneralHelpCard); }
HelpCard* HelpLayer::createGravityCard() { return engine::autoreleased(new GravityCard); }
HelpCard* HelpLayer::createChaserCard() { return engine::autoreleased(new ChaserHelpCard); }
HelpCard* HelpLayer::createChaserLimitedEnergyCard() { return engine::autoreleased(new ChaserLimitedEnergyCard); }
HelpCard* HelpLayer::createShuffleCard() { return engine::autoreleased(new ShuffleCard); }
HelpCard* HelpLayer::createTimelapseCard() { return engine::autoreleased(new TimelapseCard); }
HelpCard* HelpLayer::createRaceCard() { return engine::autoreleased(new RaceCard); }
HelpCard* HelpLayer::createObstacle(ObstacleType type) { return ObstacleCard::create(type); }

// Modes with several cards list them in the order of reading. A mode without a case gets an empty
// list, for which drawCurrentIndex() hides the panel.
HelpLayer::Cards HelpLayer::getFunctionsForGameMode(GameMode mode) {
    switch (mode) {
        case GameMode::Mission: {
            Cards cards{createMissionCard};
            addObstacleFunctions(cards);
            return cards;
        }
        case GameMode::Gravity:
            return {createGravityCard};
        case GameMode::Feed:
            return {createChaserCard, createChaserLimitedEnergyCard};
        case GameMode::Shuffle:
            return {createShuffleCard};
        case GameMode::Timed:
            return {createTimelapseCard};
        case GameMode::Race:
            return {createRaceCard};
    }
    return {};
}

void HelpLayer::addObstacleFunctions(Cards& cards) {
    // The stored number is used as a count: 3 gives the types 0, 1 and 2. The cast relies on the
    // obstacle types being numbered from 0 without gaps.
    const int met = muvex::persistencehelper::key(Key::HighestAvailableObstacleIndex)->getint();
    for (int type = 0; type < met; ++type)
        cards.emplace_back([type] { return createObstacle(static_cast<ObstacleType>(type)); });
}

HelpLayer* HelpLayer::create(const Cards& cards) {
    auto* help = engine::autoreleased(new HelpLayer);
    // The panel comes first, since the buttons measure it and the cards draw on its page. The
    // first card is drawn last, when previousButton_ is set and can be hidden.
    help->addCard();
    help->cardFactories_ = cards;
    if (cards.size() > 1) {
        help->previousButton_ = help->addTurnButton("previousButton", -1);
        help->addTurnButton("nextButton", 1);
    }
    help->drawCurrentIndex();
    return help;
}

void HelpLayer::addCard() { initPanel("help", {dress::PAGE_WIDTH, 200}, dress::palette().panelColor); }

void HelpLayer::clearCard() { page_->removeAllChildren(); }

void HelpLayer::open() {
    // The way from just outside the screen to its middle: for a page 200 high on a screen of 640
    // it is 420.
    const float toMiddle = (nodehelper::vs.height + page_->getContentSize().height) / 2;
    rollIn(toMiddle, toMiddle, true);
    takeOverScreen(level::STRIP, CircleDimLayer::WHITE);
}

Node* HelpLayer::addTurnButton(const char* name, int direction) {
    const float half = getContentSize().width / 2;
    Node* button = dress::createBoxButton({name, "", {half, 20}}, [this, direction] {
        // index_ is unsigned, so a step back from 0 would wrap to a huge number and close the
        // help. Hiding the previous button on the first card prevents that.
        index_ += direction;
        drawCurrentIndex();
    });
    // The buttons hang on the layer and not on the page, which clearCard() empties. On a panel 300
    // wide they are 150 wide each, with x at 75 and 225.
    buttonhelper::set(button)->add(this)->pos({half + static_cast<float>(direction) * half / 2, -10});
    spritehelper::newsprite("widgets/buttons/arrowicon.png")
        ->flipx(direction < 0)
        ->sth(15)
        ->add(button)
        ->center(nullptr);
    return button;
}

void HelpLayer::drawCurrentIndex() {
    // Returns before the page is cleared, so the last card is still on it while the panel leaves.
    if (index_ >= cardFactories_.size()) return hide();
    clearCard();
    cardFactories_[index_]()->drawOnCard(page_);
    if (previousButton_) previousButton_->setVisible(index_ > 0);
}

}  // namespace vashtel
