#include "wistomere/view/story/SolvingPanel.h"

#include "muvex/controller/input/BackKey.h"
#include "wistomere/Builders.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/story/BottomPanel.h"

namespace wistomere {

SolvingPanel* SolvingPanel::create(std::function<void()> onUndo, std::function<void()> onHint,
                                   std::function<void()> onContinue) {
    constexpr int GREEN = 0x74C274, EDGE = 0x4C9A4C, DARK_GREEN = 0x2F6F73;
    auto* bar = engine::autoreleased(new SolvingPanel);
    bar->init();
    bar->setLocalZOrder(10);
    bar->panel_ = BottomPanel::create(30);
    bar->addChild(bar->panel_);
    const Size size = bar->panel_->getContentSize();
    const float belowSafeArea = safeRect().origin.y - visibleRect().origin.y;
    newRectangle({0, -belowSafeArea, size.width, size.height + belowSafeArea}, GREEN)->add(bar->panel_);
    newRectangle({0, size.height - 2, size.width, 2}, EDGE)->add(bar->panel_);

    const float left = safeRect().origin.x - visibleRect().origin.x, right = left + safeRect().size.width - 55;
    muvex::backkey::closes(bar->panel_, [bar, onContinue] { bar->solved_ ? onContinue() : flow()->returnToList(); });
    bar->undo_ =
        bar->addButton("undo", stringhelper::get("cliff", "undo"), 50, left + 30, [bar, onUndo = std::move(onUndo)] {
            if (bar->undoEnabled_) onUndo();
        });
    bar->hint_ = bar->addButton("show-hint", stringhelper::get("cliff", "show-hint"), 100, right, std::move(onHint));
    bar->continue_ = bar->addButton("continue", stringhelper::get("ui", "continue"), 100, right, std::move(onContinue));
    nodehelper::set(bar->continue_)->color(DARK_GREEN)->visible(false);
    bar->continue_->getChildByName("label")->setColor({255, 255, 255});
    bar->setUndoEnabled(false);
    return bar;
}

Node* SolvingPanel::addButton(const char* name, const std::string& text, float width, float x,
                              std::function<void()> onClick) {
    Node* button =
        newPlate({width, 25}, 0xF1F2F2)->pos({x, panel_->getContentSize().height / 2 - 1})->add(panel_)->get();
    addCaption(button, text, 12, CAPTION_GREY);
    makeButton(button, name, std::move(onClick));
    return button;
}

void SolvingPanel::setPanelVisible(bool visible) { panel_->setPanelVisible(visible); }

// It sleeps while there is nothing to take back.
void SolvingPanel::setUndoEnabled(bool enabled) {
    undoEnabled_ = enabled;
    nodehelper::set(undo_->getChildByName("label"))->opacity(enabled ? 1 : 0.35f);
}

void SolvingPanel::setSolved(bool solved) {
    if (std::exchange(solved_, solved) == solved) return;
    if (!solved) return turnOver(continue_, hint_);
    turnOver(hint_, continue_);
    auto* beat = actionhelper::newaction()->forever()->sequence()->delay(1.6f)->scaleto(0.15f, 1.08f)->easesineout();
    beat->scaleto(0.25f, 1)->easesineinout()->end()->end()->run(continue_);
}

void SolvingPanel::turnOver(Node* from, Node* to) {
    for (Node* side : {from, to}) side->stopAllActions();
    actionhelper::newaction()->sequence()->scaleto(0.12f, 1, 0)->easesinein()->hide()->end()->run(from);
    nodehelper::set(to)->scale(1)->sy(0);
    actionhelper::newaction()->sequence()->delay(0.12f)->show()->scaleto(0.12f, 1, 1)->easesineout()->end()->run(to);
}

}  // namespace wistomere
