/*
 * Shows the characters in a carousel, with one set of controls beneath for the character in the
 * middle. The list reports each new index to showCharacter(), which stores it in shownIndex_; the
 * labels, the buttons and the purchase all read the character through shown(). What a control
 * looks like is worked out anew in refreshControls() after a swipe, a purchase, a choice or a
 * change of the coins, so no other state has to be kept in step. create() adds the controls before
 * the list, because adding the list already shows a character.
 */
#include "vashtel/view/shop/CharacterPanel.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/Touch.h"
#include "engine/scene/RenderTexture.h"
#include "muvex/audio/audiohelper.h"
#include "vashtel/model/characters/charactershelper.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/effects/OutlineShaderSprite.h"
#include "vashtel/view/screens/CircleDimLayer.h"
#include "vashtel/view/shop/ShopButtons.h"

namespace vashtel {

namespace {

constexpr int PRICE_BOX_TAG = 12;
constexpr int FADE_TAG = 14;
constexpr Vec2 NAME_PLACE{0.5f, 0.85f};

// The rim needs room round the picture, which a frame of the sheet doesn't have.
Node* createPortrait(const CharacterDefinition& character) {
    // The sprite is drawn once into a canvas 16 larger each way, which leaves 8 free on every side
    // for the outline. A picture of 84 by 84 gets a canvas of 100 by 100, with its middle at (50,
    // 50).
    Node* head = spritehelper::newsprite(character.getImagePath())->get();
    const Size size = head->getContentSize() + Size(16, 16);
    head->setPosition(Vec2(size) / 2);
    auto* canvas = engine::RenderTexture::create(size.width, size.height);
    canvas->beginWithClear(0, 0, 0, 0);
    head->visit();
    canvas->end();

    auto* portrait = OutlineShaderSprite::create(canvas->getTexture());
    portrait->setOutlineColor({255, 255, 255, 150});
    portrait->setOutlineRadius(0.02f);
    // The canvas keeps its picture upside down, so it is turned over here.
    portrait->setFlippedY(true);
    return portrait;
}

Node* createCharacterCard(int index) {
    const CharacterDefinition& character = charactershelper::getCharacters()[index];
    Node* card = spritehelper::newsprite("ui/themebox.png")->color(character.color)->stw(40)->get();
    const float side = card->getContentSize().width;
    spritehelper::newsprite("ui/themeframe.png")->stw(side * 1.04f)->add(card)->center(nullptr);
    Node* portrait = createPortrait(character);
    nodehelper::set(portrait)->stw(side)->add(card)->center(nullptr);
    // An owned character needs neither the lock nor the listener below, as nothing on its card
    // will change.
    if (character.bought) return card;

    portrait->setOpacity(100);
    spritehelper::newsprite("interface/lock.png")->name("lock")->stw(side * 0.5f)->add(card)->center(nullptr);
    // A card that has scrolled away is off the stage, but nobody can be bought from there.
    dress::listen(card, CoinManager::EVENT_CHARACTER_BOUGHT, [&character, card, portrait](muvex::Event*) {
        // The event reaches the cards of all locked characters, so each asks whether it is its own
        // that was bought. The character is captured by reference and thus shows its present
        // state.
        if (!character.bought) return;
        portrait->setOpacity(255);
        card->removeChildByName("lock");
    });
    return card;
}

// The controls lie on top of one another: only those that can be seen take a tap.
void fadeControl(Node* control, int opacity) {
    // A fade-out still under way would end in hide() and take away a control that has just been
    // asked to show, so the old fade stops first.
    control->stopActionByTag(FADE_TAG);
    // A control dimmed to 100 still takes taps; only 0 shuts it off.
    buttonhelper::set(control)->setenabled(opacity > 0);
    auto* fade = actionhelper::newaction()->sequence();
    if (opacity > 0) {
        fade->show()->fadeto(0.4f, opacity);
    } else {
        fade->fadeout(0.1f)->hide();
    }
    fade->end()->tag(FADE_TAG)->run(control);
}

}  // namespace

CharacterPanel* CharacterPanel::create() {
    auto* panel = engine::autoreleased(new CharacterPanel);
    panel->initPanel("characterPanel", {0.9f * dress::PAGE_WIDTH, 200}, dress::palette().panelColor);
    panel->addControls();
    panel->addList();
    return panel;
}

Node* CharacterPanel::open() {
    // It can't be swiped away, since swipes belong to the carousel; closeOnTapBeside() brings back
    // the tap beside the panel that this setting turns off.
    rollIn(300, 400, false);
    closeOnTapBeside();
    return takeOverScreen(level::PANEL - 1, CircleDimLayer::themeColor());
}

// Refers to the entry in the shared list, not to a copy, so a purchase made through it is seen
// everywhere. The index has to lie within the list.
CharacterDefinition& CharacterPanel::shown() const { return charactershelper::getCharacters()[shownIndex_]; }

void CharacterPanel::addControls() {
    addHeading("Characters");
    nameLabel_ = labelhelper::newlabel(16, "")->name("nameLabel")->add(page_)->posrparent(NAME_PLACE)->getlabel();
    nodehelper::set(shop::addCoinWidget(page_))->posrparent({1, 1})->addpos({-30, -17.5f});

    const Size size(75, 25);
    const auto addButton = [&](const char* name, const char* text, std::function<void()> onTap) {
        return dress::createBoxButton({.name = name, .text = text, .size = size, .reachDown = 34}, std::move(onTap));
    };
    buyButton_ = addButton("buyButton", "Buy", [this] { buy(); });
    selectButton_ = addButton("selectButton", "Select", [this] { select(); });
    selectedBadge_ = dress::createBox({"selectedBadge", "Selected", size});
    selectedBadge_->setColor({44, 201, 144});
    // All three share one place and start out invisible; refreshControls() then lets at most one
    // of them appear.
    for (Node* control : {buyButton_, selectButton_, selectedBadge_}) {
        nodehelper::set(control)->zorder(2)->opacity(0)->add(page_)->posrparent({0.5f, 0.25f});
    }

    auto* box = nodehelper::newscale9sprite()->size({125, 25})->color(dress::palette().buttonColor)->anchor({1, 0.5f});
    priceBox_ = box->zorder(1)->opacity(0)->add(page_)->offsetto(buyButton_, {}, {1, 0})->get();
    priceLabel_ =
        labelhelper::newlabel(13, "")->anchor({0, 0.5f})->opacity(0)->add(priceBox_)->pos({10, 12.5f})->getlabel();
    // Coins that come or go while the panel is open can make "Buy" affordable or not, which
    // changes its opacity.
    dress::listen(page_, CoinManager::EVENT_COINCOUNT_CHANGED, [this](muvex::Event*) { refreshControls(); });
}

void CharacterPanel::addList() {
    const auto& characters = charactershelper::getCharacters();
    const auto count = static_cast<int>(characters.size());
    dots_ = muvex::DotsWidgets::create("widgets/snapcircle_open.png", "widgets/snapcircle_closed.png", 5, 5, count);
    nodehelper::set(dots_)->add(page_)->posrparent({0.5f, 0.1f});

    const Size size(page_->getContentSize().width * 0.95f, 100);
    list_ = muvex::ScrollItemListWidget::createCarousel({size, {100, 100}, count}, 1.35f);
    list_->setClippingEnabled(true);
    nodehelper::set(list_)->name("characterList")->centerAnchor()->add(page_)->posrparent({0.5f, 0.6f});
    list_->setItemCreateFunc(createCharacterCard);
    list_->setIndexListener([this](int index) { showCharacter(index); });
    // The index is the distance from the start of the list, which holds only because the current
    // character is an element of that same list.
    const auto current = static_cast<int>(charactershelper::getCurrentCharacter() - characters.data());
    // Fills the labels and controls for the first character before the list is built. The scroll
    // to the current one then updates them through the index listener.
    showCharacter(0);
    list_->build();
    list_->autoScrollToPage(current, 0.5f);
}

void CharacterPanel::closeOnTapBeside() {
    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [this](engine::Touch* touch, engine::Event*) {
        // Claims just the touches that begin outside the panel; those on it are left to the list
        // and the buttons.
        return !getBoundingBox().containsPoint(touch->getLocation());
    };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) {
        // A finger that has moved 4 or more was dragging, not tapping, and leaves the panel open.
        if (touch->getLocation().distance(touch->getStartLocation()) >= 4) return;
        buttonhelper::setEndTouch(touch);
        hide();
    };
    engine::InputDispatcher::get().add(listener, this);
}

void CharacterPanel::showCharacter(int index) {
    // The index must be stored first, since refreshControls() and the relabelling below look the
    // character up by it.
    shownIndex_ = index;
    dots_->setSelectionIndex(index);
    refreshControls();
    // During a fast swipe the box may still be growing for the previous character; without the
    // stop, two resizes would pull at its width.
    priceBox_->stopActionByTag(PRICE_BOX_TAG);
    actionhelper::newaction()
        ->sequence()
        ->resizeto(0.1f, 50, 25)
        ->resizeto(0.4f, 125, 25)
        ->easebackout()
        ->end()
        ->tag(PRICE_BOX_TAG)
        ->run(priceBox_);

    // Runs when the name has faded out, 0.1 seconds later, and reads the index at that moment. The
    // old name and price thus stay until the name can't be seen.
    const auto relabel = [this] {
        priceLabel_->setString(std::to_string(shown().price));
        nameLabel_->setString(shown().name);
    };
    const Vec2 place = NAME_PLACE * Vec2(page_->getContentSize());
    // Stopping halfway leaves the label anywhere between its place and 10 above it. Both moves
    // therefore aim at fixed points, so the label can't drift over many swipes.
    nameLabel_->stopAllActions();
    auto* hop = actionhelper::newaction()->sequence();
    hop->spawn()->fadeout(0.1f)->moveto(0.1f, place + Vec2(0, 10))->end()->func(relabel);
    hop->spawn()->fadein(0.4f)->moveto(0.5f, place)->easebackout()->end()->end()->run(nameLabel_);
}

void CharacterPanel::refreshControls() {
    const CharacterDefinition& character = shown();
    const bool current = &character == charactershelper::getCurrentCharacter();
    // The current character counts as neither for sale nor selectable, whatever its bought flag
    // says, and gets the badge alone.
    const bool forSale = !character.bought && !current;
    fadeControl(priceLabel_, forSale ? 255 : 0);
    fadeControl(priceBox_, forSale ? 100 : 0);
    // For a character that isn't owned, "Buy" is at 255 with enough coins and at 100 without; it
    // goes to 0 once the character is owned or current.
    fadeControl(buyButton_, !forSale ? 0 : character.canBuy() ? 255 : 100);
    fadeControl(selectButton_, character.bought && !current ? 255 : 0);
    fadeControl(selectedBadge_, current ? 255 : 0);
}

void CharacterPanel::buy() {
    if (!list_->isCurrentItemInPlace()) return;  // it may only be passing by
    shown().tryBuy();
    // The attempt may fail, so the flag is asked afterwards; only an owned character becomes the
    // current one.
    if (shown().bought) charactershelper::setCurrentCharacter(&shown());
    refreshControls();
}

void CharacterPanel::select() {
    if (!shown().bought) return;
    charactershelper::setCurrentCharacter(&shown());
    muvex::audiohelper::playpath(soundhelper::selectCharacter, false);
    refreshControls();
}

}  // namespace vashtel
