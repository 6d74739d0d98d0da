/*
 * Makes the round shop buttons, their red count bubbles and the coin display. Each button is a
 * dial whose number comes from a counting method of the CoinManager and is refreshed when the
 * coins change. The store button keeps no record of being unfolded: it looks in its parent for
 * children with the names of the two other buttons. It must therefore have a parent before it is
 * tapped.
 */
#include "vashtel/view/shop/ShopButtons.h"

#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/ship/Ship.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Flow.h"

namespace vashtel {

namespace shop {

namespace {

// Looked up at each use, so the closures below don't hold on to a manager.
CoinManager* purse() { return running::model()->getCoinManager(); }

// The count is a pointer to a CoinManager method, so the three buttons differ only in which number
// they ask for. The tap hands over the dial itself, from which the store button finds its parent.
Node* createShopButton(const char* name, const std::string& icon, float iconWidth, int (CoinManager::*count)() const,
                       std::function<void(Node*)> onTap) {
    Node* dial = createDialWithCount(CoinManager::EVENT_COINCOUNT_CHANGED, [count] { return (purse()->*count)(); });
    dial->setName(name);
    auto* button = buttonhelper::set(dial)->callback([dial, onTap] { onTap(dial); });
    button->setsfxpath(soundhelper::buttonTapPathId)->setsimplepopout()->addicon(icon)->iconstw(iconWidth);
    return dial;
}

// One tap creates the button and the next takes it away. The name is both the key for finding it
// and the one its create function sets; if the two differed, each tap would add another button.
void toggleBeside(Node* store, const char* name, Node* (*create)(), float rise) {
    if (Node* open = store->getParent()->getChildByName(name)) {
        // Disabled at once, so that it takes no tap while it pops out.
        buttonhelper::set(open)->setenabled(false)->name("");
        return dress::popOut(open, 0, true);
    }
    Node* button = create();
    nodehelper::set(button)->zorder(500)->add(store->getParent());
    // Both are children of the same parent, so the store's position can be used directly. A button
    // 35 wide stands 45 to the right, and the rises of 20 and -20 keep the two apart.
    nodehelper::set(button)->pos(store->getPosition() + Vec2(nodehelper::width(button) + 10, rise));
    dress::popIn(button, 0);
}

void showCount(Node* node, int count, const Vec2& place, bool wiggle) {
    // The old bubble goes before the count is looked at, so a fall to 0 leaves none behind and a
    // new number never lies on an old one.
    node->removeChildByName("countCircle");
    if (count <= 0) return;
    Node* bubble = spritehelper::newsprite("dot32x32.png")
                       ->color(255, 84, 61)
                       ->stw(24)
                       ->name("countCircle")
                       ->zorder(1)
                       ->add(node)
                       ->posrparent(place)
                       ->get();
    // Undoes the bubble's scale, so the digits keep their size. A dot 32 wide is scaled by 0.75 to
    // make 24, and the label by 1.33.
    labelhelper::newlabel(12, std::to_string(count))
        ->name("label")
        ->scale(1 / bubble->getScale())
        ->add(bubble)
        ->center(nullptr);
    bubble->setCascadeOpacityEnabled(true);
    if (wiggle) dress::wobble(node);
}

}  // namespace

Node* createStoreButton() {
    return createShopButton("storeButton", "widgets/buttons/store.png", 32,
                            &CoinManager::getNumberOfAvailableItemsForPurchase, [](Node* store) {
                                toggleBeside(store, "charactersButton", createCharacterSelectionButton, 20);
                                toggleBeside(store, "themeBtn", createThemeSelectionButton, -20);
                            });
}

Node* createCharacterSelectionButton() {
    return createShopButton("charactersButton", Ship::getShipTexturePath(), 38,
                            &CoinManager::getNumberOfCharactersAvailableForPurchase,
                            [](Node*) { flow()->showCharacterSelection(); });
}

Node* createThemeSelectionButton() {
    return createShopButton("themeBtn", "widgets/buttons/brush.png", 32,
                            &CoinManager::getNumberOfAvailableThemesForPurchase,
                            [](Node*) { flow()->showThemeSelection(); });
}

Node* createDialWithCount(int event, std::function<int()> count) {
    Node* dial = spritehelper::newsprite("widgets/buttons/bg.png")->color(dress::palette().buttonColor)->stw(35)->get();
    addCountBubble(dial, event, std::move(count), {0.1f, 0.9f}, true);
    return dial;
}

void addCountBubble(Node* node, int event, std::function<int()> count, const Vec2& place, bool wiggle) {
    // Captures by value, the place included, because the closure outlives this call. The unused
    // float is there for the scheduler, which passes the elapsed time.
    const auto refresh = [=](float) { showCount(node, count(), place, wiggle); };
    refresh(0);
    // A frame later, when the purchase that has changed the coins is complete.
    dress::listen(node, event, [node, refresh](muvex::Event*) {
        // Several events within one frame lead to a single recount.
        if (!node->isScheduled("count")) node->scheduleOnce("count", 0, refresh);
    });
}

Node* addCoinWidget(Node* layer) {
    Node* widget = nodehelper::set(Node::create())
                       ->name("coinWidget")
                       ->posr({1, 1})
                       ->addpos({-25, -25})
                       ->zorder(200)
                       ->add(layer)
                       ->get();
    auto* ground = nodehelper::newscale9sprite()->size({80, 25})->color(dress::palette().buttonColor);
    Node* box = ground->opacity(156 / 255.0f)->x(-35)->add(widget)->get();
    spritehelper::newsprite("collectable.png")->sth(15)->add(box)->posrparent({0.15f, 0.5f});
    engine::Label* label =
        dress::addRim(labelhelper::newlabel(13, "")->name("label")->add(box)->posrparent({0.55f, 0.5f})->getlabel());

    const auto refresh = [label](muvex::Event*) {
        // The scale returns to 1 before the fitting, so a label shrunk for a long number regains
        // its size when the number gets shorter.
        labelhelper::set(label)->settext(purse()->getCoinCount())->scale(1)->scaleToMaxWidth(50);
    };
    refresh(nullptr);
    dress::listen(widget, CoinManager::EVENT_COINCOUNT_CHANGED, refresh);
    return widget;
}

}  // namespace shop

}  // namespace vashtel
