/*
 * Draws a message box from two halves with a light panel across their seam, a title above it and
 * up to two buttons below. What it shows is collected first; init() then measures the text, fixes
 * the size and builds the nodes. Buttons that close the box run their handler through closing(),
 * which relies on fadeOutAndRemoveSelf() to report the first close only. createDimLayer() hands a
 * dark backdrop to the caller, and closing the box fades that out too.
 */
#include "common/view/MessageRectangleLayer.h"

#include "common/view/OnStage.h"
#include "common/view/buttons/ExtrudedButton.h"
#include "common/view/effects/Shake.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"

#include <algorithm>

namespace common {

using namespace engine;
using namespace muvex;

namespace {

constexpr float BAND_HEIGHT = 45;  // of the title above the panel, and of the buttons below it

}  // namespace

// Shared by all boxes and read while one is built, so a change doesn't recolour a box on screen.
int MessageRectangleLayer::backgroundDarkColor = 0x455967;
int MessageRectangleLayer::backgroundButtonColor = 0xFF0000;

MessageRectangleLayer::MessageRectangleLayer() = default;
MessageRectangleLayer::~MessageRectangleLayer() = default;

// --- Before init() ---

void MessageRectangleLayer::setMessage(const std::string& title, const std::string& message) {
    title_ = title;
    message_ = message;
}

void MessageRectangleLayer::addButton(ButtonType type, const std::function<void()>& onClick) {
    auto* entry = autoreleased(new ButtonTypeAndFunction);
    entry->type = type;
    entry->onClick = onClick;
    // The colour is taken when the button is added, not when the box is built.
    entry->color = getDefaultButtonColor();
    buttons_.pushBack(entry);
}

void MessageRectangleLayer::addCustomTextButton(const std::string& text, const std::function<void()>& onClick,
                                                const ColorRgb& color, float width) {
    // The new entry is the last one, so back() fills in the right button and replaces its default
    // colour. A width of 0 or less later gives the default width.
    addButton(ButtonType::CUSTOM_TEXT, onClick);
    buttons_.back()->text = text;
    buttons_.back()->color = color;
    buttons_.back()->width = width;
}

void MessageRectangleLayer::addCustomNode(Node* node) {
    // There is no handler: the node is shown as it is, and the box neither reacts to it nor closes
    // by it.
    addButton(ButtonType::CUSTOM_NODE, nullptr);
    buttons_.back()->node = node;
}

// The range keeps the alpha worked out in createDimLayer() from passing 255.
void MessageRectangleLayer::setDim(float amount) { dimAmount_ = std::clamp(amount, 0.0f, 1.0f); }
void MessageRectangleLayer::setSize(const Size& size) { size_ = size; }

// --- Building ---

bool MessageRectangleLayer::init() {
    Layer::init();
    const Size screen = nodehelper::vs;
    // A size that was never set gives a box 80% as wide as the screen and 160 high.
    if (size_ == Size()) size_ = {0.8f * screen.width, 160};
    // The two bands take 90 of the height, so 100 leaves at least 10 for the panel.
    Assertion::make(size_.height >= 100);

    Label* text = nullptr;
    if (!message_.empty()) {
        labelhelper::color(getDarkColor());
        text = labelhelper::newlabel(14, message_)->maxLineWidth(0.9f * size_.width)->get();
        // The box grows with its text but never shrinks: a text 100 high needs 100 + 20 + 90 =
        // 210, while one 40 high needs 150 and leaves the 160. This has to precede everything that
        // is measured from size_.
        size_.height = std::max(size_.height, nodehelper::height(text) + 20 + 2 * BAND_HEIGHT);
    }
    const Size panel(size_.width, size_.height - 2 * BAND_HEIGHT);
    nodehelper::set(this)->anchor({0, 0})->size(size_);
    if (screen.width > screen.height) setScale(0.7f);

    buildHalves();
    buildButtons();
    // Without buttons the band below the panel shrinks from 45 to 22.5. In a box 160 high the top
    // half moves down by 22.5 and the content becomes 137.5 high; getCenterContainerPoint() lowers
    // the panel to match.
    if (buttons_.empty()) {
        nodehelper::set(topHalf_)->addy(-BAND_HEIGHT / 2);
        nodehelper::set(this)->size({size_.width, size_.height - BAND_HEIGHT / 2});
    }
    // Without a title the strip above the panel is halved in the same way, from 45 to 22.5.
    if (title_.empty()) nodehelper::set(topHalf_)->addy(-BAND_HEIGHT / 2);

    primitivehelper::newprimitive()->fillcolor(colorhelper::fromrgb(225, 225, 225));
    // The square is drawn around its node's own origin, so that setting the position centres it.
    // The text is added after it and lies on top.
    primitivehelper::helper()->drawfillsquare({Vec2(panel) * -0.5f, panel})->add(this)->pos(getCenterContainerPoint());
    if (text) nodehelper::set(text)->add(this)->pos(getCenterContainerPoint());
    if (!title_.empty()) {
        labelhelper::color(getTitleColor())->newlabel(18, title_)->scaleToMaxWidth(0.85f * size_.width);
        labelhelper::helper()->add(this)->posrparent({0.5f, 1})->addy(-BAND_HEIGHT / 2)->name("title");
    }
    return true;
}

void MessageRectangleLayer::buildHalves() {
    const Size half(size_.width, size_.height / 2);
    // Each half is moved by half its own height, so that the two meet in the middle: in a box 160
    // high their centres are at 120 and 40.
    topHalf_ = nodehelper::newscale9sprite()->size(half)->add(this)->center(this)->addy(half.height / 2)->get();
    bottomHalf_ = nodehelper::newscale9sprite()->size(half)->add(this)->center(this)->addy(-half.height / 2)->get();
    nodehelper::set(bottomHalf_)->color(getLowerHalfColor());
}

void MessageRectangleLayer::buildButtons() {
    // With more than two buttons the assertion fails and none is built.
    if (!Assertion::make(buttons_.size() <= 2)) return;

    const float y = BAND_HEIGHT / 2;
    if (buttons_.size() == 1) {
        if (Node* button = createButton(buttons_[0])) button->setPosition(size_.width / 2, y);
    } else if (buttons_.size() == 2) {
        // Both buttons keep 10 units to their edge. In a box 256 wide, buttons 80 wide have their
        // centres at 50 and 206.
        if (Node* left = createButton(buttons_[0])) left->setPosition(nodehelper::width(left) / 2 + 10, y);
        if (Node* right = createButton(buttons_[1])) {
            right->setPosition(size_.width - nodehelper::width(right) / 2 - 10, y);
        }
    }
}

Node* MessageRectangleLayer::createButton(ButtonTypeAndFunction* entry) {
    const auto text = [](const char* key) { return stringhelper::get("message-buttons", key); };
    // These buttons close the box before their handler runs.
    const auto small = [&](const ColorRgb& color, const char* key) {
        return addTextButton(createBoxButton({80, 30}, color, closing(entry)), text(key));
    };
    // Takes the handler as given, so that each caller decides whether the button closes the box.
    const auto round = [&](const char* icon, std::function<void()> onClick, bool disableOnClick) {
        Node* button = createRoundButton(icon, std::move(onClick), disableOnClick);
        addChild(button);
        return button;
    };

    switch (entry->type) {
        case ButtonType::CONTINUE:
            return createTextButton(entry, text("continue"));
        case ButtonType::LETS_GO:
            return createTextButton(entry, text("lets-go"));
        case ButtonType::CUSTOM_TEXT:
            return createTextButton(entry, entry->text);
        case ButtonType::YES:
            return small(entry->color, "yes");
        case ButtonType::OK:
            return small(entry->color, "ok");
        case ButtonType::NO:
            // A refusal has its own colour, so the entry's is not used.
            return small(getRefuseButtonColor(), "no");
        case ButtonType::BACK:
            return round("backIcon.png", closing(entry), true);
        case ButtonType::PAUSE:
            // Passed without closing(): the box stays, and the button can be pressed again.
            return round("pauseButtonIcon.png", entry->onClick, false);
        case ButtonType::CUSTOM_NODE:
            addChild(entry->node);
            return entry->node;
    }
    // Reached only by a value outside the cases above.
    return nullptr;
}

Node* MessageRectangleLayer::createTextButton(ButtonTypeAndFunction* entry, const std::string& text) {
    const Size size(entry->width > 0 ? entry->width : getTextButtonWidth(), 30);
    return addTextButton(createBoxButton(size, entry->color, closing(entry)), text);
}

Node* MessageRectangleLayer::addTextButton(Node* button, const std::string& text) {
    addChild(button);
    // A long text is scaled down to 85% of the button, which is 68 units on a button 80 wide.
    labelhelper::newlabel(16, text)->scaleToMaxWidth(0.85f * nodehelper::width(button))->add(button)->center(button);
    return button;
}

std::function<void()> MessageRectangleLayer::closing(ButtonTypeAndFunction* entry) {
    // Copies the handler out of the entry, so the button doesn't depend on the entry later.
    return [this, onClick = entry->onClick] {
        // If two buttons are pressed in quick succession, only the first one's handler runs,
        // because the second finds the box already closing.
        if (fadeOutAndRemoveSelf() && onClick) onClick();
    };
}

ColorRgb MessageRectangleLayer::getDarkColor() { return rgb(backgroundDarkColor); }

Node* MessageRectangleLayer::createBoxButton(const Size& size, const ColorRgb& color, std::function<void()> onClick) {
    return createExcrudedButton(size, color, std::move(onClick), true);
}

Node* MessageRectangleLayer::createRoundButton(const char* icon, std::function<void()> onClick, bool disableOnClick) {
    return createExcrudedButton("buttonCircleExtruded.png", "buttonCirclePressed.png", icon, std::move(onClick),
                                disableOnClick, 30);
}

Sprite* MessageRectangleLayer::createExcrudedButton(const Size& size, const ColorRgb& color,
                                                    std::function<void()> onClick, bool disableOnClick) {
    return ExtrudedButton::create(size, 40, {std::move(onClick), color, disableOnClick});
}

Sprite* MessageRectangleLayer::createExcrudedButton(const char* image, const char* pressedImage, const char* icon,
                                                    std::function<void()> onClick, bool disableOnClick,
                                                    float iconSize) {
    // Buttons made from images share this colour and don't take the entry's.
    const ColorRgb color = rgb(backgroundButtonColor);
    return ExtrudedButton::create({image, pressedImage, icon, iconSize}, {std::move(onClick), color, disableOnClick});
}

// --- On screen ---

Vec2 MessageRectangleLayer::getCenterContainerPoint() {
    // The content size is already 22.5 shorter when there are no buttons, which lowers its middle
    // by 11.25; the other 11.25 comes off here. For a box 160 high that gives 68.75 - 11.25 =
    // 57.5, which is 22.5 below the usual 80.
    return Vec2(getContentSize()) * 0.5f - Vec2(0, buttons_.empty() ? BAND_HEIGHT / 4 : 0);
}

// Gives the holder that the caller has added, not the gradient inside it, and null once the two
// are parted.
Node* MessageRectangleLayer::getDimNode() { return dim_ ? dim_->getParent() : nullptr; }

Node* MessageRectangleLayer::createDimLayer() {
    // Callers must expect null when no dimming is wanted.
    if (dimAmount_ <= 0) return nullptr;

    // Starts fully transparent; the action below brings in the colour.
    dim_ = GradientLayer::create(ColorRgba(0, 0, 0, 0), ColorRgba(0, 0, 0, 0), Vec2(0, 1));
    // The gradient sits in a holder, so that the closing sequence can run on the holder and remove
    // it as a whole while the gradient is still fading.
    dimHolder_ = Node::create();
    dimHolder_->addChild(dim_);

    const int alpha = static_cast<int>(255 * dimAmount_);
    // One end of the gradient is 30% stronger, up to 255. An amount of 0.5 gives 127 and 127 + 38
    // = 165; 0.9 gives 229 and, instead of 297, 255.
    const int startAlpha = std::min(alpha + static_cast<int>(255 * dimAmount_ * 0.3f), 255);
    actionhelper::newaction()
        ->gradientto(1, dim_, {50, 50, 50, startAlpha}, {50, 50, 50, alpha})
        ->easeexpout()
        ->run(dim_);
    return dimHolder_;
}

bool MessageRectangleLayer::fadeOutAndRemoveSelf() {
    // Sets the mark and reads its old value in one step, so only the first call gets past it.
    // Later calls, such as the one from onExit(), change nothing.
    if (std::exchange(closing_, true)) return false;

    if (dim_ && dim_->isRunning()) {  // it may have left the stage before the box
        const ColorRgba clear(50, 50, 50, 0);
        stopInput(dim_);
        // A fade-in may still be under way and would work against the fade-out.
        dim_->stopAllActions();
        actionhelper::newaction()
            ->sequence()
            ->gradientto(1, dim_, clear, clear)
            ->easeexpout()
            ->removeself()
            ->end()
            ->run(dimHolder_);
    }
    layerhelper::set(this)->hiderollout();
    return true;
}

void MessageRectangleLayer::addShakeWhenClickedOutside() {
    // A tap outside only shakes the box; it doesn't close it.
    const auto shake = [this](Touch*) {
        shakeSideways(this);
        return false;
    };
    layerhelper::set(this)->addbegintaplistener(shake, 0, true);
}

void MessageRectangleLayer::setLocalZOrder(int z) {
    // Keeps the backdrop on the box's level. The holder exists from createDimLayer() on, so a
    // level set earlier doesn't reach it.
    if (dimHolder_) dimHolder_->setLocalZOrder(z);
    Layer::setLocalZOrder(z);
}

void MessageRectangleLayer::onExit() {
    // Covers a box that is taken off the stage without a button: its backdrop is still faded out
    // and removed.
    fadeOutAndRemoveSelf();
    Layer::onExit();
}

}  // namespace common
