/*
 * Shows the characters in a carousel with dots, a title and a separate button node for the
 * surrounding box to place. Each change of focus goes through onFocusChanged, which updates the
 * dots and the title and puts the node for the character's state into buttonNode_.
 * createCharacters works out the states once from what is stored; from then on the Character
 * objects carry them. select moves the Selected state to the character in focus, stores the choice
 * and closes the box.
 */
#include "quorvel/view/screens/characters/CharacterSelectLayer.h"

#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/DotsWidgets.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/chapters/TransitionTitleLabel.h"
#include "quorvel/view/character/Character.h"
#include "quorvel/view/flow/ChosenCharacter.h"

namespace quorvel {

using engine::Node;
using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::persistencehelper;
using State = Character::State;

namespace {

struct Portrait {
    const char* image;
    const char* name;  // the same in all languages
};
// Their order is stored.
constexpr Portrait PORTRAITS[] = {
    {"duckPreview.png", "Ducky"},    {"pigPreview.png", "Piggy"},   {"bearPreview.png", "Bear"},
    {"turtlePreview.png", "Turtle"}, {"mousePreview.png", "Mouse"}, {"sirPreview.png", "Sir"},
};
// Counts from 0, so the carousel opens on Bear, whichever character is selected.
constexpr int FIRST_SHOWN = 2;
constexpr Size BUTTON{125, 30};

int getCurrent() { return persistencehelper::key(AppSession::CurrentCharacter)->getint(); }

}  // namespace

CharacterSelectLayer::CharacterSelectLayer() = default;
CharacterSelectLayer::~CharacterSelectLayer() = default;

bool CharacterSelectLayer::init(const Size& size) {
    Layer::init();
    setContentSize(size);
    title_ = engine::autoreleased(new TransitionTitleLabel);
    title_->init();
    nodehelper::set(title_)->add(this)->posrparent({0.5f, 0.95f});
    nodehelper::set(title_)->color(ColorPaletteManager::backgroundDarkColor)->cascadeColor(false);

    // Not added to this layer: the RefPtr keeps it alive until the box asks for it with
    // getButtonNode.
    buttonNode_ = nodehelper::set(Node::create())->size(BUTTON)->anchor({0.5f, 0.5f})->get();
    // The order of these three must match the numbers of Character::State, since setFocusCharacter
    // uses the state as an index. actions_ also keeps alive the two that are not on show.
    actions_.pushBack(createBadge({232, 155, 42}, muvex::stringhelper::get("misc", "unavailable")));
    actions_.pushBack(createSelectButton());
    actions_.pushBack(createBadge({213, 80, 110}, muvex::stringhelper::get("misc", "selected")));

    // A carousel item takes 0.4 of the width and the portrait 0.65 of the item: a width of 300
    // gives 120 and then 78.
    createCharacters(0.65f * 0.4f * size.width);
    // The dots need the number of characters, so those come first. The carousel comes last,
    // because its index listener uses the dots, the title and the actions.
    dots_ = muvex::DotsWidgets::create("levelPackDot_Unselected.png", "levelPackDot_Selected.png", 10, 6,
                                       static_cast<int>(characters_.size()));
    nodehelper::set(dots_)->add(this)->posrparent({0.5f, 0});
    addCarousel();
    return true;
}

void CharacterSelectLayer::createCharacters(float width) {
    for (const auto& [image, name] : PORTRAITS) {
        // The size before pushBack is the index the new character will get, and the same index
        // finds its unlock flag.
        const int index = static_cast<int>(characters_.size());
        const bool unlocked = persistencehelper::key(AppSession::CharacterUnlocked)->index(index)->getbool();
        // The current character counts as Selected even if its unlock flag is not set. A stored
        // index that fits no portrait leaves none selected.
        const State state = index == getCurrent() ? State::Selected : unlocked ? State::Available : State::Unavailable;
        characters_.pushBack(Character::create(image, state, index, {width, 0}));
        characters_.back()->setDisplayName(name);
    }
}

void CharacterSelectLayer::addCarousel() {
    const Size size = getContentSize();
    const int count = static_cast<int>(characters_.size());
    carousel_ = muvex::ScrollItemListWidget::createCarousel({size, {0.4f * size.width, size.height}, count}, 1.5f);
    carousel_->setClippingEnabled(true);
    const Vec2 way(nodehelper::vs.width, 0);
    // Placed one screen width to the right; the move by the same distance back brings it to rest
    // at its proper position.
    nodehelper::set(carousel_)->anchor({0.5f, 0.5f})->add(this)->posrparent({0.5f, 0.55f})->addpos(way);
    actionhelper::newaction()->moveby(0.5f, way * -1)->easeexpout()->run(carousel_);

    // Both functions are set before build, so they are in place for whatever it and the scroll
    // after it ask for.
    carousel_->setIndexListener([this](int index) { onFocusChanged(index); });
    // Hands out nodes that already exist; characters_ keeps them, whatever the list does with its
    // items.
    carousel_->setItemCreateFunc([this](int index) { return characters_[static_cast<std::size_t>(index)]->getNode(); });
    carousel_->build();
    carousel_->autoScrollToPage(FIRST_SHOWN, 0.5f);
}

void CharacterSelectLayer::onFocusChanged(int index) {
    const Character* character = characters_[static_cast<std::size_t>(index)];
    dots_->setSelectionIndex(index);
    title_->setText(character->getDisplayName());
    setFocusCharacter(character);
}

// --- Choosing ---

Node* CharacterSelectLayer::createBadge(const engine::ColorRgb& color, const std::string& text) {
    Node* badge = nodehelper::newscale9sprite("small")->size(BUTTON)->color(color)->get();
    muvex::labelhelper::newlabel(14, text)->add(badge)->center(badge);
    return badge;
}

Node* CharacterSelectLayer::createSelectButton() {
    Node* button = Buttons::createExcrudedButton(
        BUTTON, Buttons::AGREE_COLOR, [this] { select(); }, true);
    muvex::labelhelper::newlabel(16, muvex::stringhelper::get("misc", "select"))->add(button)->center(button);
    return button;
}

Node* CharacterSelectLayer::getButtonNode() { return buttonNode_; }

void CharacterSelectLayer::setFocusCharacter(const Character* character) {
    // The old node is only detached, as actions_ still holds it. A state with no entry there
    // leaves the button node empty.
    buttonNode_->removeAllChildren();
    const auto state = static_cast<std::size_t>(character->getState());
    if (state < actions_.size()) nodehelper::set(actions_[state])->add(buttonNode_)->center(buttonNode_);
}

void CharacterSelectLayer::select() {
    const int old = getCurrent(), chosen = carousel_->getCurrentItemIndex();
    // Choosing the current character again changes and stores nothing; it just closes the box.
    if (chosen != old) {
        // What is stored may come from another version.
        for (const auto& character : characters_) {
            // The old character is searched for by index instead of being looked up directly: a
            // stored 9 matches none of the six and is passed over.
            if (character->getIndex() == old) character->setState(State::Available);
        }
        Character* character = characters_[static_cast<std::size_t>(chosen)];
        character->setState(State::Selected);
        // The state changed without a change of focus, so the badge has to be put in by hand. This
        // detaches the button whose callback is running; actions_ keeps it alive meanwhile.
        setFocusCharacter(character);
        // The choice is stored before the definition is loaded, so that anything reading the key
        // from then on finds the new character.
        persistencehelper::key(AppSession::CurrentCharacter)->setint(chosen);
        persistencehelper::flush();
        flow::chosenCharacter()->loadCharacterDefinition();
    }
    modal::MessageRegistry::getInstance()->hide("select-character");
}

void CharacterSelectLayer::transitionOut() {
    // Without a carousel, init has not got that far and there is nothing to move out.
    if (!carousel_) return;
    carousel_->scrollToPercentHorizontal(0, 0.5f);
    actionhelper::newaction()->moveby(0.25f, Vec2(nodehelper::vs.width, 0))->easeexpin()->run(carousel_);
    // The wait equals the length of the slide, so the layer goes when the carousel has left. The
    // scroll, set to 0.5 seconds, is cut off halfway.
    actionhelper::newaction()->sequence()->delay(0.25f)->removeself()->end()->run(this);
}

}  // namespace quorvel
