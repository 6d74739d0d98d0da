/*
 * Fills a narrow panel with icons from a table that gives each button type a picture and, for
 * some, a member function of Flow to call. create() pushes the buttons in the order given and lays
 * them out once; whoever pushes or removes one later calls repositionAllButtons() too. The layout
 * counts and orders what is in column_, so that list and the children of the background have to
 * change together.
 */
#include "dreskel/view/screens/SettingsLayer.h"

#include "common/view/buttons/Allure.h"
#include "dreskel/view/Flow.h"
#include "dreskel/view/screens/Overlays.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/layerhelper.h"
#include "muvex/utils/render/spritehelper.h"

#include <map>

namespace dreskel {

using namespace muvex;

namespace {

struct ColumnButton {
    const char* icon;
    void (Flow::*leadsTo)() = nullptr;  // without one it is only a picture
};

const std::map<SettingsLayer::ButtonType, ColumnButton> COLUMN_BUTTONS = {
    {SettingsLayer::ButtonType::Sound, {"sound"}},
    {SettingsLayer::ButtonType::Credits, {"credits"}},
    {SettingsLayer::ButtonType::More, {"dotdotdot"}},
    {SettingsLayer::ButtonType::Restart, {"restart", &Flow::showTransitionToGameplay}},
    {SettingsLayer::ButtonType::Help, {"help"}},
    {SettingsLayer::ButtonType::Tutorial, {"help"}},
    {SettingsLayer::ButtonType::Home, {"home", &Flow::showTransitionToMenu}},
};

}  // namespace

SettingsLayer* SettingsLayer::create(const std::vector<ButtonType>& buttons) {
    auto* panel = autoreleased(new SettingsLayer);
    panel->init();
    for (ButtonType type : buttons) panel->pushButton(type);
    panel->repositionAllButtons(false);
    return panel;
}

bool SettingsLayer::init() {
    GameplayLayer::init();
    setName("column");
    constexpr float ROOM_FOR_FOUR = 165;  // buttons, side by side
    // 320 visible units give a height of 272; 180 would give only 153, so the panel stays at 165.
    const float height = std::max(ROOM_FOR_FOUR, 0.85f * VisibleRect::getVisibleRect().size.height);
    background_ = overlays::addPanelGround(this, {100, height});
    return true;
}

engine::Node* SettingsLayer::pushButton(ButtonType type) {
    // at() throws for a type that the table lacks, so a new ButtonType needs an entry there as
    // well.
    const ColumnButton& kind = COLUMN_BUTTONS.at(type);
    engine::Node* button = overlays::addIcon(background_, kind.icon, 40, {});
    if (kind.leadsTo) overlays::makeButton(button, [leadsTo = kind.leadsTo] { (flow()->*leadsTo)(); });
    column_.pushBack(button);
    return button;
}

void SettingsLayer::showWayOn() {
    // addPlaySign() measures where the panel stands, which is right only after it has rolled in.
    auto* steps = actionhelper::newaction()->sequence()->delay(overlays::ENTRANCE_TIME);
    steps->func([this] { addPlaySign(); })->end()->run(this);
}

void SettingsLayer::addPlaySign() {
    const engine::Rect screen = VisibleRect::getVisibleRect();
    // The free room reaches from the left edge of the screen to that of the panel. With these at 0
    // and 460 the sign lands at x = 230, converted back because it is a child of the panel.
    const float free = convertToWorldSpace({}).x - screen.getMinX();
    auto* sign = spritehelper::newsprite("Buttons/button_play.png")->stw(84)->name("playSign")->add(this)->get();
    sign->setPosition(convertToNodeSpace({screen.getMinX() + free / 2, screen.getMidY()}));
    layerhelper::set(this)->addrolloutlistener([sign] { actionhelper::newaction()->fadeout(0.1f)->run(sign); });
    common::breathe(sign);
}

void SettingsLayer::removeButton(engine::Node* button) {
    // Keeps the button alive to the end: the list may hold the last reference but the parent's,
    // and the pointer is still needed after the erase.
    const AtomicRef<engine::Node*> alive = button;
    column_.eraseObject(button);
    button->removeFromParent();
}

void SettingsLayer::repositionAllButtons(bool animate) {
    if (column_.empty()) return;
    const auto count = static_cast<float>(column_.size());
    const float height = nodehelper::height(column_.front());
    // What the buttons leave of the height is split into one gap more than there are buttons. Four
    // of 40 in a panel of 260 leave 100, so a gap is 20 and a step 60. All count as being as high
    // as the first.
    const float step = height + (getContentSize().height - height * count) / (count + 1);

    // Half the span above the middle: four buttons with a step of 60 stand at +90, +30, -30 and
    // -90.
    engine::Vec2 place = overlays::placeIn(background_, 0.4f, 0.5f) + engine::Vec2(0, step * (count - 1) / 2);
    for (engine::Node* button : column_) {
        if (animate) {
            actionhelper::newaction()->moveto(0.25f, place)->run(button);
        } else {
            button->setPosition(place);
        }
        place.y -= step;
    }
}

}  // namespace dreskel
