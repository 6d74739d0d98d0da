/*
 * Builds a strip with a centred line of text and, if wanted, a picture near its right end.
 * create() initialises the widget and fills it at once, so the caller has only to put it on the
 * scene.
 */
#include "vashtel/view/hud/MessageWidget.h"

#include "vashtel/view/Dress.h"

namespace vashtel {

MessageWidget* MessageWidget::create(const char* text, const char* icon) {
    auto* widget = engine::autoreleased(new MessageWidget);
    widget->init();
    widget->show(text, icon);
    return widget;
}

bool MessageWidget::init() {
    Layer::init();
    nodehelper::set(this)->name("message")->anchor({0, 0})->size({nodehelper::vs.width * 1.1f, 35});
    return true;
}

// Each call adds another box and label, and create() has already made the first.
void MessageWidget::show(const char* text, const char* icon) {
    constexpr float ICON_HEIGHT = 26;
    const bool withIcon = icon && *icon;
    Node* box = nodehelper::newscale9sprite()
                    ->size(getContentSize())
                    ->color(100, 100, 100)
                    ->opacity(0.5f)
                    ->add(this)
                    ->center(nullptr)
                    ->get();
    if (withIcon) spritehelper::newsprite(icon)->sth(ICON_HEIGHT)->add(box)->posrparent({1, 0.5f})->addx(-40);
    // The text moves left by half the picture's height, 13, and below it gives up 62 of the
    // screen's width instead of 12, so that the two don't overlap.
    auto* words = labelhelper::newlabel(10, text)->name("label")->add(this)->center(nullptr)->addx(
        withIcon ? -ICON_HEIGHT / 2 : 0);
    words->scaleToMaxWidth(nodehelper::vs.width - (withIcon ? 62 : 12));
}

void MessageWidget::hide() { layerhelper::set(this)->hiderollout(); }

}  // namespace vashtel
