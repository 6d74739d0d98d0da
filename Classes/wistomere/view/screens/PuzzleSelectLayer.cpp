#include "wistomere/view/screens/PuzzleSelectLayer.h"

#include "common/view/OnStage.h"
#include "engine/scene/ClippingNode.h"
#include "wistomere/Builders.h"
#include "wistomere/model/AppSession.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"

namespace wistomere {

namespace {

constexpr float CARD_PITCH = 110;
constexpr float CARD_RAISED = 4, CARD_PRESSED = 1;

int puzzleAt(int index) { return AppSession::PUZZLE_COUNT - index; }

}  // namespace

PuzzleSelectLayer* PuzzleSelectLayer::create() {
    auto* page = engine::autoreleased(new PuzzleSelectLayer);
    page->initPage("puzzleList");
    page->newlyRated_ = AppSession::takeNewlyRated();
    const Size size = page->getContentSize();
    page->list_ = page->addList(
        page, {{size.width * 0.95f, CARD_PITCH}, AppSession::PUZZLE_COUNT, size.height, CARD_PITCH},
        [page](int index) { return page->createCard(puzzleAt(index)); },
        [page](int index, auto event, engine::Touch* touch) { page->onCardTouched(index, event, touch); });
    page->addSettingsButton();
    if (page->newlyRated_) {
        page->rollOnToNewStar();
    } else {
        page->list_->autoScrollToPage(findPlace() - 1, 0);
    }
    return page;
}

Node* PuzzleSelectLayer::createCard(int number) const {
    const std::string name = "puzzle" + std::to_string(number);
    const float width = getContentSize().width * 0.95f;
    Node* card = nodehelper::set(Node::create())->size({width, CARD_PITCH})->anchor({0.5f, 0})->name(name)->get();
    const auto newShape = [width] { return spritehelper::newsprite("puzzleSelectBg.png")->anchor({0, 0})->stw(width); };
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
        ->name("details")
        ->add(picture)
        ->posrparent({1, 0.5f})
        ->addx(-30);
    if (AppSession::isRated(number) && number != newlyRated_) addStar(picture);
    labelhelper::newlabel(14, stringhelper::get(name, "title"))
        ->add(card)
        ->color(0x000000)
        ->tag(123)
        ->anchor({0, 0})
        ->pos({15, height + 5});
    return card;
}

// Where he was; when he comes from elsewhere, at what he hasn't rated yet.
int PuzzleSelectLayer::findPlace() {
    if (const int chosen = model().getChosen()) return chosen;
    for (int puzzle = 1; puzzle <= AppSession::PUZZLE_COUNT; ++puzzle) {
        if (!AppSession::isRated(puzzle)) return puzzle;
    }
    return 1;
}

// Gold, on the grey one.
Node* PuzzleSelectLayer::addStar(Node* picture) {
    return spritehelper::newsprite("ai/rateStar.png")
        ->stw(34)
        ->name("star")
        ->add(picture)
        ->pos(picture->getChildByName("details")->getPosition())
        ->get();
}

// The list has come up, with the card's star still empty. Now it fills.
void PuzzleSelectLayer::rollOnToNewStar() {
    constexpr float ARRIVAL = 1, ROLL = 0.4f;
    common::callLater(this, ARRIVAL, [this] {
        if (!pressed_) list_->autoScrollToPage(newlyRated_ - 1, ROLL);
    });
    common::callLater(this, ARRIVAL + ROLL + 0.2f, [this] {
        Node* card = list_->getItemAtIndex(AppSession::PUZZLE_COUNT - std::exchange(newlyRated_, 0));
        if (!card) return;  // it gets its star when it scrolls into view
        Node* picture = card->getChildByName("bg");
        Node* star = addStar(picture);
        const float scale = star->getScale();
        star->setScale(0);
        actionhelper::newaction()
            ->sequence()
            ->scaleto(0.15f, 1.6f * scale)
            ->easesineout()
            ->scaleto(0.3f, scale)
            ->easesineinout()
            ->end()
            ->run(star);
        Node* sparks =
            spritehelper::newsprite("starSparks.png")->stw(44)->add(picture)->pos(star->getPosition())->get();
        const float small = sparks->getScale();
        actionhelper::newaction()
            ->sequence()
            ->scaleto(0.25f, 1.7f * small)
            ->easesineout()
            ->removeself()
            ->end()
            ->run(sparks);
        actionhelper::newaction()->sequence()->delay(0.1f)->fadeout(0.15f)->end()->run(sparks);
    });
}

void PuzzleSelectLayer::addSettingsButton() {
    const float side = visibleWidth() * 0.05f;
    // Its far corner stays off screen, also where a notch moves it in.
    const Vec2 beyond(visibleRect().getMaxX() - safeRect().getMaxX(), visibleRect().getMaxY() - safeRect().getMaxY());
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
    Node* released = std::exchange(pressed_, nullptr);
    if (released) released->getChildByName("bg")->setPositionY(CARD_RAISED);
    if (event == BEGAN) {
        pressed_ = list_->getItemAtIndex(index);
        pressed_->getChildByName("bg")->setPositionY(CARD_PRESSED);
    }
    if (event != ENDED || !released || released != list_->getItemAtIndex(index)) return;

    const int number = puzzleAt(index);
    model().setChosen(number);
    if (released->convertToNodeSpace(touch->getLocation()).x > 0.8f * released->getContentSize().width) {
        fadeOutAndRemoveSelf(
            [number] { flow()->addFeedbackLayer(WTMGameplayModel::createPuzzle(number, Puzzle::Mode::Details)); });
    } else {
        fadeOutAndRemoveSelf([number] { flow()->loadPuzzle(number, Puzzle::Mode::Story); });
    }
}

void PuzzleSelectLayer::fadeOutAndRemoveSelf(std::function<void()> next) {
    if (std::exchange(leaving_, true)) return;
    tick();
    common::stopInput(this);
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
