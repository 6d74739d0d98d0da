/*
 * Lays out a counter from right to left: plus, minus, number, caption. Both buttons go through
 * setValue(), which limits, stores, shows and reports the value, so the callback hears only of
 * real changes.
 */
#include "quorvel/view/editor/EditorCounterWidget.h"

#include "engine/base/Dictionary.h"
#include "engine/scene/Label.h"
#include "engine/ui/Button.h"
#include "muvex/utils/render/labelhelper.h"

#include <algorithm>

namespace quorvel {

EditorCounterWidget::EditorCounterWidget(std::string text, Callback callback)
    : text_(std::move(text)), callback_(std::move(callback)) {}

bool EditorCounterWidget::init() {
    if (!Sprite::init()) return false;
    // The right edge of the next part. With buttons 30 wide it goes from -10 to -40 to -70, and
    // the number ends at -120.
    float right = -10;
    for (const auto& [picture, step] :
         {std::pair("editor/stepper-plus.png", 1), std::pair("editor/stepper-minus.png", -1)}) {
        auto* half = engine::Button::create(picture);
        half->setTouchListener([this, half, step = step](engine::Ref*, engine::Button::TouchEventType type) {
            using enum engine::Button::TouchEventType;
            half->setColor(type == Began || type == Moved ? engine::ColorRgb(170, 170, 170) : engine::ColorRgb::WHITE);
            // Only a touch that ends on the button counts; a cancelled one just restores the
            // colour.
            if (type == Ended) setValue(value_ + step);
        });
        muvex::nodehelper::set(half)->anchor({1, 0.5f})->pos({right, 0})->add(this);
        right -= half->getContentSize().width;
    }

    const auto addLabel = [this](const std::string& text, float x) {
        engine::Label* label = muvex::labelhelper::font("GameSans-Bold")->newlabel(12, text)->get();
        muvex::nodehelper::set(label)->anchor({1, 0.5f})->pos({x, 0})->add(this);
        return label;
    };
    number_ = addLabel("0", right - 50);
    // Measured while the number is "0". Longer numbers grow leftwards into the gap of 30.
    addLabel(text_, right - 50 - muvex::nodehelper::width(number_) - 30);
    return true;
}

void EditorCounterWidget::setValue(int value) {
    // Limited before the comparison: a plus at 100 gives 101, becomes 100 again and reports
    // nothing.
    value = std::clamp(value, 0, 100);
    if (value == value_) return;
    value_ = value;
    muvex::labelhelper::set(number_)->settext(value);
    callback_(engine::IntObject::create(value));
}

}  // namespace quorvel
