/*
 * Lays out a title, a number and two buttons that change the number by one. Both buttons go
 * through setValue, which clamps the value, rewrites the label and tells the callback. init has to
 * come before setValue, as it makes the label that is rewritten.
 */
#include "quorvel/view/widgets/EditorCounterWidget.h"

#include "engine/base/Dictionary.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/labelhelper.h"
#include "quorvel/view/widgets/EditorButtonWidget.h"

#include <algorithm>

namespace quorvel {

EditorCounterWidget::EditorCounterWidget(std::string text, Callback callback)
    : text_(std::move(text)), callback_(std::move(callback)) {}

bool EditorCounterWidget::init() {
    if (!Sprite::init()) return false;
    const auto addButton = [this](const char* sign, int step, float x) {
        auto* button = engine::autoreleased(new EditorButtonWidget(sign, [this, step] { setValue(value_ + step); }));
        button->init();
        muvex::nodehelper::set(button)->pos({x, 0})->add(this);
    };
    addButton("+", 1, -20);
    addButton("-", -1, -90);
    number_ = muvex::labelhelper::newlabel(12, "0")->get();
    muvex::nodehelper::set(number_)->anchor({0.5f, 0.5f})->pos({-55, 0})->add(this);
    engine::Node* title = muvex::labelhelper::newlabel(12, text_)->get();
    // Anchored at its right edge, so a longer title grows to the left, away from the buttons.
    muvex::nodehelper::set(title)->anchor({1, 0.5f})->pos({-120, 0})->add(this);
    return true;
}

void EditorCounterWidget::setValue(int value) {
    value = std::max(0, value);
    // The callback hears only of real changes: a minus at 0 asks for -1, which is clamped to 0 and
    // ends here.
    if (value == value_) return;
    // Stored before the callback runs, so that a callback which sets the same value again stops at
    // the check above.
    value_ = value;
    muvex::labelhelper::set(number_)->settext(value);
    callback_(engine::IntObject::create(value));
}

}  // namespace quorvel
