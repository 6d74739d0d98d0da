/*
 * Adapts the common message box to the puzzle by overriding the steps in which the base class
 * builds its parts. Button kinds are translated to the base's numbers when added and recognised
 * again when the button is created, so both places must agree. The two hint parts draw on the hint
 * stock, the rest goes through the base or the shared button factory.
 */
#include "quorvel/view/boxes/MessageRectangleLayer.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/flow/HintStock.h"
#include "quorvel/view/hud/HintProgressNode.h"

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using engine::Size;
using muvex::nodehelper;

namespace {

// Added on all four sides of the box.
constexpr float GLOW_MARGIN = 25;

// The kinds up to Pause have the same numbers in all games. These two are the puzzle's own.
constexpr int OWN_KINDS = 100;
constexpr auto HINT_PROGRESS = static_cast<common::ButtonType>(OWN_KINDS + static_cast<int>(ButtonType::HintProgress));
constexpr auto USE_HINT = static_cast<common::ButtonType>(OWN_KINDS + static_cast<int>(ButtonType::UseHint));

}  // namespace

// Kinds up to Pause, which is 6, pass unchanged, while HintProgress goes from 7 to 107. Without
// the shift the puzzle's kinds could meet other kinds of the common box under the same number.
void MessageRectangleLayer::addButton(ButtonType type, std::function<void()> onClick) {
    const int kind = static_cast<int>(type) + (type > ButtonType::Pause ? OWN_KINDS : 0);
    common::MessageRectangleLayer::addButton(static_cast<common::ButtonType>(kind), onClick);
}

ColorRgb MessageRectangleLayer::getDefaultButtonColor() {
    return engine::rgb(ColorPaletteManager::backgroundOkButtonColor);
}
ColorRgb MessageRectangleLayer::getDarkColor() { return engine::rgb(ColorPaletteManager::backgroundDarkColor); }
// On a screen 320 wide this gives 125.
float MessageRectangleLayer::getTextButtonWidth() { return 0.390625f * nodehelper::vs.width; }

bool MessageRectangleLayer::init() {
    common::MessageRectangleLayer::init();

    // The base has to be initialised first, as the glow is measured from the box's size.
    const Size box = getContentSize();
    Size glow(box.width + 2 * GLOW_MARGIN, box.height + 2 * GLOW_MARGIN);
    engine::Vec2 middle(box.width / 2, box.height / 2 - 5);
    // The height shrinks by 22.5 and the middle sinks by half of that, so only the upper edge
    // moves. A box of 200 by 100 has a glow from -30 to 120 with a title, and from -30 to 97.5
    // without one.
    if (!hasTitle()) {  // then the box ends lower
        glow.height -= 22.5f;
        middle.y -= 11.25f;
    }
    nodehelper::newscale9sprite("glow")->size(glow)->color(ColorRgb::BLACK)->zorder(-1)->add(this)->pos(middle);
    return true;
}

// It reaches far beyond the screen's sides: a box may come while the scene slides, or stands aside for a result.
Node* MessageRectangleLayer::createDimLayer() {
    Node* holder = common::MessageRectangleLayer::createDimLayer();
    if (!holder) return nullptr;
    Node* dim = holder->getChildren().front();
    const Size screen = dim->getContentSize();
    // A dim area 320 wide becomes 1600 wide and moves 640 to the left, which leaves two screens to
    // spare on either side.
    nodehelper::set(dim)->size({5 * screen.width, screen.height})->addx(-2 * screen.width);
    return holder;
}

void MessageRectangleLayer::addDimLayer() {
    // The base may make no dim layer, and then nothing is added.
    if (Node* dim = createDimLayer()) running::scene()->addChild(dim);
}

Node* MessageRectangleLayer::createBoxButton(const Size& size, const ColorRgb& color, std::function<void()> onClick) {
    return Buttons::createExcrudedButton(size, color, std::move(onClick), true);
}

Node* MessageRectangleLayer::createRoundButton(const char* icon, std::function<void()> onClick, bool disableOnClick) {
    return Buttons::createExcrudedButton("buttonCircleExtruded.png", "buttonCirclePressed.png", icon,
                                         std::move(onClick), disableOnClick, 30, -1);
}

// The puzzle's own kinds are handled before the base sees them. Buttons made by the base get a
// common name, by which they can be found; null is passed on.
Node* MessageRectangleLayer::createButton(common::ButtonTypeAndFunction* entry) {
    if (entry->type == HINT_PROGRESS) return createHintProgress();
    if (entry->type == USE_HINT) return createUseHintButton(entry);
    Node* button = common::MessageRectangleLayer::createButton(entry);
    if (button) button->setName("boxButton");
    return button;
}

// Adds the node to the box itself, and needs nothing from the entry because there is nothing to
// press.
Node* MessageRectangleLayer::createHintProgress() {
    auto* progress = engine::autoreleased(new HintProgressNode);
    progress->init();
    nodehelper::set(progress)->stw(35)->add(this);
    muvex::spritehelper::newsprite("bulb.png")->add(progress)->sthparentaware(22)->center(nullptr);
    return progress;
}

Node* MessageRectangleLayer::createUseHintButton(common::ButtonTypeAndFunction* entry) {
    Node* button = createBoxButton({125, 30}, Buttons::AGREE_COLOR, closing(entry));
    addTextButton(button, muvex::stringhelper::get("paused", "use-hint"));
    // Follows the stock for as long as it is told of changes: at zero the button is disabled and
    // faded to 0.3, and a new hint brings it back.
    const auto react = [button](int count, float) {
        muvex::buttonhelper::set(button)->setenabled(count > 0)->opacity(count > 0 ? 1 : 0.3f);
        button->getChildByName("bottom")->setVisible(count > 0);  // it would shine through
    };
    auto* hints = flow::hints();
    // The last argument asks for a first call at once, so the button starts in the right state.
    hints->registerAvailabilityListener(button, react, true);
    return button;
}

}  // namespace quorvel
