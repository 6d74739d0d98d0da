/*
 * Lays a mark over a button's picture and shows or hides it with the selection, which each press
 * flips before onChanged_ hears of it.
 */
#include "engine/ui/CheckBox.h"

namespace engine {

CheckBox* CheckBox::create(const std::string& box, const std::string& mark) {
    auto* checkBox = new CheckBox;
    return created(checkBox, checkBox->init(box, mark));
}

bool CheckBox::init(const std::string& box, const std::string& mark) {
    if (!init(box, "", "")) return false;
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    // A repeated init() would otherwise leave the old mark under the new one.
    if (mark_) removeChild(mark_);
    mark_ = Sprite::create(mark);
    mark_->setPosition(Vec2(getContentSize()) / 2);
    addChild(mark_);
    setSelected(selected_);
    return true;
}

void CheckBox::setSelected(bool selected) {
    selected_ = selected;
    if (mark_) mark_->setVisible(selected);
}

void CheckBox::onPressed() {
    setSelected(!selected_);
    if (const auto callback = onChanged_) callback(selected_);
}

}  // namespace engine
