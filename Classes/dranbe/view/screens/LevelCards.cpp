/*
 * Builds the row of level cards and the number that appears on the card at rest.
 * createLevelSelectionSlider() sizes the row from the player's progress and hands the slider two
 * callbacks: one makes a card when it is needed, the other reports the current index. That index
 * passes through a timed switch to showCardNumber(), which moves one shared label from card to
 * card.
 */
#include "dranbe/view/screens/LevelCards.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/view/Flow.h"
#include "dranbe/view/screens/Sliders.h"
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/TimedSwitch.h"

#include <string>

#include <memory>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

namespace {

Node* addToCard(Node* card, const std::string& image, float widthShare, const Vec2& place) {
    return spritehelper::newsprite(image)
        ->stw(widthShare * card->getContentSize().width)
        ->add(card)
        ->posrparent(place)
        ->get();
}

void drawComingSoon(Node* card) {
    const Size size = card->getContentSize();
    Node* calendar = addToCard(card, "calendarIcon.png", 0.5f, {0.5f, 0.65f});
    Node* bell = nodehelper::set(addToCard(card, "notificationIcon.png", 0.25f, {}))
                     ->offsetfrom(calendar, {0, 10}, {0, 1})
                     ->get();
    // Both scales are worked out now from the bell's fitted size, so the beat swings between 1 and
    // 1.2 times that size and does not grow from round to round.
    actionhelper::newaction()->forever()->sequence()->scaleto(0.5f, bell->getScale())->easesineout();
    actionhelper::helper()->scaleto(1, 1.2f * bell->getScale())->easesinein()->end()->end()->run(bell);
    nodehelper::set(addToCard(card, "starsIcon.png", 0.75f, {}))->offsetfrom(calendar, {0, -3}, {0, -1});
    labelhelper::newlabel(20, localised("coming-soon"))
        ->add(card)
        ->color(0x666666)
        ->anchor({0.5f, 0})
        ->posrparent({0.5f, 0.15f});
    labelhelper::helper()->scaleToMaxHeight(0.15f * size.height)->scaleToMaxWidth(0.75f * size.width);
}

// Draws a card by where its index stands against the player's progress: beyond the last level,
// still locked, or reached. A reached level without a preview file keeps the bare card.
Node* createCard(int index, const Size& size, const model::LevelState& state) {
    Node* card =
        nodehelper::set(Node::create())->name("card" + std::to_string(index))->size(size)->centerAnchor()->get();
    addToCard(card, "levelSelectCard.png", 1, {0.5f, 0.5f})
        ->setColor(rgb(index == state.current ? 0xFCE19D : 0xFFFFFF));
    const std::string preview = "previews/" + Mvc::model()->getLevelName(index) + ".png";
    // Has to be tested before the lock: with 10 levels and latest 9, index 10 is also greater than
    // latest and would get a lock.
    if (index == state.count) {
        drawComingSoon(card);
    } else if (index > state.latest) {
        nodehelper::set(addToCard(card, "lock.png", 0.35f, {0.5f, 0.5f}))
            ->name("lock")
            ->color(0x666666)
            ->opacity(150 / 255.0f);
    } else if (Files::get().exists(preview)) {
        nodehelper::set(addToCard(card, preview, 0.9f, {0.5f, 0.5f}))->scaleToMaxHeight(0.7f * size.height);
    }
    // Marks the levels before the latest one; the latest itself has no mark yet.
    if (Mvc::model()->isDoubleSausageEnabled() && index < state.latest) {
        addToCard(card, state.doubles.contains(index) ? "doubleCheckmark.png" : "checkmark.png", 0.125f, {0.2f, 0.85f});
    }
    return nodehelper::set(card)->cascadeOpacity(true)->get();
}

// Fades the label out when the row has moved on from index or there is no such card, which is also
// the case for the switch's start value of -1. Otherwise the label changes parent and fades in.
void showCardNumber(ScrollItemListWidget* slider, Node* label, int index) {
    Node* card = slider->getCurrentItemIndex() == index ? slider->getItemAtIndex(index) : nullptr;
    if (!card) return void(actionhelper::newaction()->fadeout(0.15f)->run(label));
    // A node has one parent at a time, so the label leaves its old card before it joins the new
    // one.
    label->removeFromParent();
    const float margin = 0.1f * nodehelper::width(card);
    labelhelper::set(static_cast<Label*>(label))->settext(index + 1)->add(card)->anchor({1, 0})->opacity(0);
    nodehelper::set(label)->posrparent({1, 0})->addpos({-margin, margin});
    actionhelper::newaction()->fadein(0.15f)->run(label);
}

}  // namespace

// Gives the slider back without calling build(); adding it to a parent and building it are left to
// the caller.
ScrollItemListWidget* LevelCards::createLevelSelectionSlider(const model::LevelState& state) {
    const Size picture = nodehelper::gettexturesize("levelSelectCard.png");
    const float width = 0.3f * nodehelper::vs.width;
    // Keeps the picture's proportions: 200 by 300 at a width of 120 gives a height of 180. If the
    // texture has no width the card is square, which avoids a division by zero.
    const Size size(width, picture.width > 0 ? width * picture.height / picture.width : width);
    // Shows one card past the latest level. With 10 levels and latest 4 there are 6 cards, the
    // last one locked; with latest 9 there are 11, and the last says that more is coming.
    const int count = std::min(state.count + 1, state.latest + 2);

    // The number comes when the row has stood on a card for a moment.
    const auto number = std::make_shared<RefPtr<TimedSwitch<int>>>();
    // The callback is needed before the switch can exist, because the switch's timer node hangs on
    // the slider. So both share a holder that is filled in below.
    ScrollItemListWidget* slider = createSlider(size, count, 1.5f, [number, count](int index) {
        // The last card is a locked one or the one for coming levels, so it is not reported and
        // gets no number.
        if (index + 1 != count) (*number)->set(index);
    });
    slider->setName("levelCardList");
    Node* timer = nodehelper::set(Node::create())->add(slider)->get();
    // The switch's callback keeps this reference, which holds the label while it has no card as
    // its parent.
    const RefPtr<Node> label = labelhelper::color(rgb(0x444444))->newlabel(16, "")->get();
    *number = TimedSwitch<int>::create(
        timer, [slider, label](int index) { showCardNumber(slider, label, index); }, 0.15f, -1);
    // The state is copied, so cards made later during scrolling still go by the progress at the
    // time the row was built.
    slider->setItemCreateFunc([size, state](int index) { return createCard(index, size, state); });
    flow()->holdCardSound();
    return slider;
}

}  // namespace dranbe::view
