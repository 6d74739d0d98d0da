/*
 * Builds a button out of a stretched background and a label, and passes a touch on it to the
 * callback given at construction. The constructor only stores its arguments; init makes the nodes,
 * so it must run before the button can show or answer.
 */
#include "quorvel/view/widgets/EditorButtonWidget.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

EditorButtonWidget::EditorButtonWidget(std::string text, std::function<void()> callback)
    : text_(std::move(text)), callback_(std::move(callback)) {}

bool EditorButtonWidget::init() {
    if (!Sprite::init()) return false;
    engine::Node* label = muvex::labelhelper::newlabel(12, text_)->get();
    // The label is made first because its size decides that of the button, with 12 units left and
    // right and 7 above and below: a text of 40 by 14 gives 64 by 28.
    const engine::Size size = label->getContentSize() + engine::Size(24, 14);
    engine::Node* button = muvex::nodehelper::newscale9sprite("small")
                               ->size(size)
                               ->color(ColorPaletteManager::backgroundButtonColor)
                               ->anchor({0.5f, 0.5f})
                               ->add(this)
                               ->get();
    muvex::nodehelper::set(label)->add(button)->center(nullptr);
    muvex::buttonhelper::set(button)->callback([this] { click(); })->callbackOnTouchBegan()->setsimplepopout();
    return true;
}

}  // namespace quorvel
