/*
 * Shows a scrolling list of puzzle cards and turns a tap on one into the next screen. The list
 * asks createCard() for its items and reports touches to onCardTouched(), which uses pressed_ to
 * match the end of a touch with its beginning. A completed tap goes to fadeOutAndRemoveSelf(),
 * which drops the list, closes the puzzle and then runs the follow-up: the feedback page or the
 * story.
 */
#include "wistomere/view/screens/PuzzleSelectLayer.h"

#include "common/view/OnStage.h"
#include "engine/scene/ClippingNode.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

namespace {

constexpr float CARD_PITCH = 110;
constexpr float CARD_RAISED = 4, CARD_PRESSED = 1;

// Item 0 lies lowest, so the numbers run backwards: the last index gives puzzle 1, at the top of
// the list.
int puzzleAt(int index) { return AppSession::PUZZLE_COUNT - index; }

}  // namespace

PuzzleSelectLayer* PuzzleSelectLayer::create() {
    auto* page = engine::autoreleased(new PuzzleSelectLayer);
    page->initPage("puzzleList");
    const Size size = page->getContentSize();
    page->list_ = page->addList(
        page, {{size.width * 0.95f, CARD_PITCH}, AppSession::PUZZLE_COUNT, size.height, CARD_PITCH},
        [page](int index) { return page->createCard(puzzleAt(index)); },
        [page](int index, auto event, engine::Touch* touch) { page->onCardTouched(index, event, touch); });
    page->addSettingsButton();
    return page;
}

Node* PuzzleSelectLayer::createCard(int number) const {
    const std::string name = "puzzle" + std::to_string(number);
    const float width = getContentSize().width * 0.95f;
    Node* card = nodehelper::set(Node::create())->size({width, CARD_PITCH})->anchor({0.5f, 0})->name(name)->get();
    const auto newShape = [width] { return spritehelper::newsprite("puzzleSelectBg.png")->anchor({0, 0})->stw(width); };
    // The same outline, darkened and left at height 0. The picture above it is raised by 4, so an
    // edge of 4 shows below, and only 1 while the card is pressed.
    newShape()->color(150, 150, 150)->opacity(0.5f)->name("extrusion")->zorder(-1)->add(card);

    Node* shape = newShape()->get();
    const float height = nodehelper::height(shape);  // 80 on a phone
    auto* picture = engine::ClippingNode::create(shape);
    picture->setAlphaThreshold(0.1f);
    nodehelper::set(picture)->size({width, height})->y(CARD_RAISED)->name("bg")->add(card);
    spritehelper::newsprite("backgrounds/previews/previewPuzzle" + std::to_string(number) + ".png")
        ->stw(width)
        ->add(picture)
        ->center(nullptr);
    newRectangle({width - 60, 0, 60, CARD_PITCH}, 0xFAFAFA, 150 / 255.0f)->add(picture);
    spritehelper::newsprite("moreButton.png")
        ->color(100, 100, 100)
        ->opacity(0.75f)
        ->stw(30)
        ->add(picture)
        ->posrparent({1, 0.5f})
        ->addx(-30);
    // With a shape 80 high, raised by 4, the picture ends at 84, and the title starts just above
    // it.
    labelhelper::newlabel(14, stringhelper::get(name, "title"))
        ->add(card)
        ->color(0x000000)
        ->tag(123)
        ->anchor({0, 0})
        ->pos({15, 85});
    return card;
}

void PuzzleSelectLayer::addSettingsButton() {
    const float side = visibleWidth() * 0.05f;
    // Its far corner stays off screen, also where a notch moves it in.
    const Vec2 beyond(visibleRect().getMaxX() - safeRect().getMaxX(), visibleRect().getMaxY() - safeRect().getMaxY());
    // With a side of 24 and no notch, the plate is 54 wide and reaches 27 into the page. A notch
    // of 40 widens it to 94 and moves its middle out by 20, so it still reaches in by 27.
    newGreyPlate(Size(Vec2(2.25f * side, 2.25f * side) + beyond))->add(this)->posrparent({1, 1})->addpos(beyond / 2);
    Node* cog = spritehelper::newsprite("settingsIcon.png")
                    ->stw(side)
                    ->add(this)
                    ->posrparent({1, 1})
                    ->addpos(Vec2(side, side) / -2)
                    ->get();
    makeButton(cog, "settings", [] { flow()->showSettingsLayer(); });
}

void PuzzleSelectLayer::onCardTouched(int index, muvex::ScrollItemListWidget::TouchEvent event, engine::Touch* touch) {
    using enum muvex::ScrollItemListWidget::TouchEvent;
    // Each event first lets go of the card pressed before. An ENDED therefore counts only when it
    // directly follows the BEGAN of the same card; any event in between has already cleared
    // pressed_.
    Node* released = std::exchange(pressed_, nullptr);
    if (released) released->getChildByName("bg")->setPositionY(CARD_RAISED);
    if (event == BEGAN) {
        pressed_ = list_->getItemAtIndex(index);
        pressed_->getChildByName("bg")->setPositionY(CARD_PRESSED);
    }
    if (event != ENDED || !released || released != list_->getItemAtIndex(index)) return;

    const int number = puzzleAt(index);
    // Measured in the card's own space, so scrolling doesn't matter. On a card 456 wide the right
    // end starts at 364.8, a wider zone than the pale strip of 60 that marks it.
    if (released->convertToNodeSpace(touch->getLocation()).x > 0.8f * released->getContentSize().width) {
        // Only the number is captured, because the page may be gone when the follow-up runs.
        fadeOutAndRemoveSelf(
            [number] { flow()->addFeedbackLayer(WTMGameplayModel::createPuzzle(number, Puzzle::Mode::Details)); });
    } else {
        fadeOutAndRemoveSelf([number] { flow()->loadPuzzle(number, Puzzle::Mode::Story); });
    }
}

void PuzzleSelectLayer::fadeOutAndRemoveSelf(std::function<void()> next) {
    // A second tap during the drop is ignored, so only the first follow-up runs.
    if (std::exchange(leaving_, true)) return;
    tick();
    common::stopInput(this);
    // The follow-up is stored inside the running action, so it needs a copy on the stack that
    // outlives it. Closing comes first, so that it can't hit what the follow-up opens.
    const auto handOver = [next = std::move(next)] {
        const auto then = next;  // closing ends this action
        flow()->closePuzzle();   // with the list goes a panel that a second finger has opened
        then();
    };
    actionhelper::newaction()
        ->sequence()
        ->moveby(0.5f, Vec2(0, -2 * visibleHeight()))
        ->easeexpin()
        ->func(handOver)
        ->end()
        ->run(list_);
}

}  // namespace wistomere
