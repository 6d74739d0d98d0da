#include "wistomere/view/story/BottomPanel.h"

#include "common/view/buttons/PlainButtons.h"
#include "wistomere/Builders.h"
#include "wistomere/view/Buttons.h"

namespace wistomere {

BottomPanel* BottomPanel::create(float height) {
    auto* panel = engine::autoreleased(new BottomPanel);
    panel->init();
    panel->visiblePosition_ = {visibleRect().origin.x, safeRect().origin.y};
    panel->setContentSize({visibleWidth(), height});
    nodehelper::set(panel)->pos(panel->getHiddenPosition())->visible(false);
    return panel;
}

BottomPanel* BottomPanel::createForSolving(std::function<void()> onUndo, std::function<void()> onHint) {
    constexpr int GREEN = 0x74C274, EDGE = 0x4C9A4C;
    BottomPanel* panel = create(30);
    panel->setLocalZOrder(10);
    const Size size = panel->getContentSize();
    const float belowSafeArea = safeRect().origin.y - visibleRect().origin.y;
    newRectangle({0, -belowSafeArea, size.width, size.height + belowSafeArea}, GREEN)->add(panel);
    newRectangle({0, size.height - 2, size.width, 2}, EDGE)->add(panel);

    const auto addButton = [&](const char* name, float width, float x, std::function<void()> onClick) {
        Node* button = newPlate({width, 25}, 0xF1F2F2)->pos({x, size.height / 2 - 1})->add(panel)->get();
        addCaption(button, stringhelper::get("cliff", name), 12, CAPTION_GREY);
        makeButton(button, name, std::move(onClick));
    };
    const float left = safeRect().origin.x - visibleRect().origin.x;
    addButton("undo", 50, left + 30, std::move(onUndo));
    addButton("show-hint", 100, left + safeRect().size.width - 55, std::move(onHint));
    return panel;
}

Node* BottomPanel::createButton(const std::string& image, const std::string& icon, std::function<void()> onClick) {
    return common::createPaleButton(image, icon, std::move(onClick));
}

Vec2 BottomPanel::getHiddenPosition() const {
    return {visiblePosition_.x, visibleRect().origin.y - getContentSize().height};
}

}  // namespace wistomere
