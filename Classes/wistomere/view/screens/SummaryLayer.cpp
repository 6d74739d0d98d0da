#include "wistomere/view/screens/SummaryLayer.h"

#include "common/view/screens/AnyTouch.h"
#include "engine/scene/ClippingNode.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/Scenery.h"

#include <cmath>

namespace wistomere {

namespace {

constexpr float ROW_HEIGHT = 60;
constexpr float ROOM_ABOVE = 80;  // of the foot of the first row
constexpr float ROLL_SECONDS = 0.35f;

void goToQuestion() {
    flow()->transitionOutAndCallFunc(
        nullptr, [] { flow()->removeSummaryLayer(); }, 0.2f);
}

}  // namespace

SummaryLayer* SummaryLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new SummaryLayer);
    page->build(puzzle, nullptr);
    addBackButton(page, goToQuestion);
    muvex::backkey::closes(page, goToQuestion);
    return page;
}

SummaryLayer* SummaryLayer::createTelling(Puzzle* puzzle) {
    using enum muvex::ScrollItemListWidget::TouchEvent;
    const auto goOnWhenTapped = [pressed = false](int, muvex::ScrollItemListWidget::TouchEvent event,
                                                  engine::Touch*) mutable {
        if (std::exchange(pressed, event == BEGAN) && event == ENDED && !flow()->isWiping()) goToQuestion();
    };
    auto* page = engine::autoreleased(new SummaryLayer);
    page->told_ = 0;
    page->build(puzzle, goOnWhenTapped);
    page->continue_ = newPlate({100, 28}, GO_GREEN)->add(page)->posrparent({1, 0})->addpos({-60, 20})->get();
    addCaption(page->continue_, stringhelper::get("ui", "continue"), 12, 0xFFFFFF);
    makeButton(page->continue_, "continue", goToQuestion);
    muvex::backkey::closes(page, [] { flow()->returnToList(); });
    page->tellOneByOne();
    return page;
}

void SummaryLayer::build(Puzzle* puzzle, TouchListener onTouch) {
    initPage("facts");
    const Size size = getContentSize();
    const Size panel(size.width * 0.9f, size.height - 76);
    newRectangle({visibleRect().origin - getPosition(), visibleRect().size}, 0xFFFFFF)
        ->zorder(-2)
        ->swallowalltouches()
        ->add(this);
    Scenery::addOnlookers(this, puzzle->getPuzzleIndex(), {Vec2(size - panel) / 2, panel});
    newPlate(panel, 0xA7A9AC)->zorder(-1)->add(this)->center(nullptr);
    addFacts(panel, puzzle->getSummary(), std::move(onTouch));

    // It keeps clear of the menu button and of those who look on.
    nodehelper::set(addText(puzzle->getQuestion(), 14, CAPTION_GREY, {0.5f, 1}))
        ->addy(-19)
        ->scaleToMaxWidth(0.9f * size.width - 200);
}

void SummaryLayer::tellOneByOne() {
    constexpr float ARRIVAL = 0.9f, FADE = 0.35f;
    // On a low screen the first ones roll away, and have to be read before.
    const bool allFit = ROW_HEIGHT * static_cast<float>(lines_) <= list_->getContentSize().height;
    const float lineSeconds = allFit ? 0.9f : 2;
    Node* telling = nodehelper::set(Node::create())->name("telling")->zorder(10)->add(this)->get();
    common::onFirstTouch(telling, [this] { tellAll(); });
    float wait = ARRIVAL;
    for (int number = 0; number < lines_; ++number, wait += lineSeconds) {
        const auto tell = [this, number] {
            told_ = number + 1;
            rollOnTo(number);
            if (Node* line = list_->getItemAtIndex(list_->getItemCount() - told_))
                actionhelper::newaction()->fadein(FADE)->run(line);
        };
        actionhelper::newaction()->sequence()->delay(wait)->func(tell)->end()->run(telling);
    }
    actionhelper::newaction()
        ->sequence()
        ->delay(wait - lineSeconds)
        ->func([this] { inviteToQuestion(); })
        ->end()
        ->run(telling);
}

void SummaryLayer::rollOnTo(int line) {
    const float view = list_->getContentSize().height, way = list_->getInnerContainerSize().height - view;
    const float hidden = ROOM_ABOVE + ROW_HEIGHT * static_cast<float>(line) - view;
    if (hidden > 0 && way > 0) list_->scrollToPercentVertical(std::min(100.0f, 100 * hidden / way), ROLL_SECONDS);
}

void SummaryLayer::tellAll() {
    told_ = lines_;
    rollOnTo(lines_ - 1);
    for (int index = 0; index < list_->getItemCount(); ++index) {
        Node* line = list_->getItemAtIndex(index);
        if (!line) continue;
        line->stopAllActions();
        line->setOpacity(255);
    }
    inviteToQuestion();
}

void SummaryLayer::inviteToQuestion() {
    actionhelper::newaction()->sequence()->delay(0)->removeself()->end()->run(getChildByName("telling"));
    auto* beat = actionhelper::newaction()->forever()->sequence()->scaleto(0.15f, 1.12f)->easesineout();
    beat->scaleto(0.25f, 1)->easesineinout()->delay(1.2f)->end()->end()->run(continue_);
}

// Blank rows at the bottom fill a panel that the facts don't.
void SummaryLayer::addFacts(const Size& panel, std::vector<std::string> facts, TouchListener onTouch) {
    lines_ = static_cast<int>(facts.size());
    const Size row(panel.width * 0.95f, ROW_HEIGHT);
    const int count = std::max(static_cast<int>(facts.size()), static_cast<int>(std::ceil(panel.height / row.height)));
    const auto createRow = [this, row, count, facts = std::move(facts)](int index) {
        Node* item = nodehelper::set(Node::create())->size(row)->anchor({0.5f, 0})->get();
        const int line = count - 1 - index;
        if (line >= std::ssize(facts)) return item;
        if (line >= told_) nodehelper::set(item)->cascadeOpacity(true)->opacity(0);
        Node* plate = nodehelper::newscale9sprite()
                          ->size({row.width, 50})
                          ->color(0xE6E7E8)
                          ->anchor({0, 0})
                          ->y(4)
                          ->name("bg")
                          ->add(item)
                          ->get();
        labelhelper::newlabel(13, facts[line])
            ->maxLineWidth(row.width * 0.9f)
            ->add(item)
            ->color(0x4D4E51)
            ->tag(123)
            ->center(plate)
            ->addy(4);
        return item;
    };
    auto* window = engine::ClippingNode::create(newPlate(panel, 0xFFFFFF)->center(this)->get());
    addChild(window);
    list_ = addList(window, {row, count, panel.height, ROOM_ABOVE}, createRow, std::move(onTouch));
}

}  // namespace wistomere
