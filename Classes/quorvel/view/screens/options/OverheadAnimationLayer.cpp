/*
 * Fills the option list with animated figures and keeps those of locked rows still. addButton
 * builds a row around a figure and then sets its state; the override adds tint and motion before
 * the base class adds tick, click or price. The definition's type is the row's tag, and it comes
 * back in onChosen as the value of the event.
 */
#include "quorvel/view/screens/options/OverheadAnimationLayer.h"

#include "engine/base/Dictionary.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;

namespace {

constexpr const char* PAUSE = "pauseanim";

}  // namespace

Node* OverheadAnimationLayer::addButton(Node* previousRow, const muvex::LoadingAnimationPathsDefinition* definition,
                                        const std::string& text, bool selected) {
    Node* row = addRow(previousRow, definition->type, text);
    nodehelper::set(row)->opacity(0.3f);
    // Without a figure the row is still added, with its text alone.
    if (Node* figure = muvex::LoadingAnimation::create(definition)) {
        nodehelper::set(figure)->name("animation")->add(row)->posrparent({0.15f, 0.5f});
    }
    setButtonState(row, selected ? OptionState::Selected : OptionState::Locked);
    return row;
}

// Selected needs no branch here: a row selected at the start was not paused, and one chosen by a
// click has been Available before.
void OverheadAnimationLayer::setButtonState(Node* row, OptionState state) {
    if (state == OptionState::Locked) {
        row->setColor({190, 190, 190});
        // The figure takes its first pose before it stops.
        row->scheduleOnce(PAUSE, 0, [row](float) { nodehelper::set(row)->pauserescursively(); });
    } else if (state == OptionState::Available) {
        // A row unlocked before its pause has run would otherwise be stopped just after it was
        // resumed.
        row->unschedule(PAUSE);
        row->setColor(engine::ColorRgb::WHITE);
        nodehelper::set(row)->resumerescursively();
    }
    OptionListLayer::setButtonState(row, state);
}

void OverheadAnimationLayer::onChosen(int animation) {
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_OVERHEADANIMATION_CHANGED, engine::IntObject::create(animation));
}

}  // namespace quorvel
