/*
 * Forwards each setting to labelhelper and returns the one shared object, so that calls can be
 * chained. The settings live in labelhelper and not in this object, so chains share them.
 */
#include "muvex/view/widgets/Labels.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/labelhelper.h"

#include <utility>

namespace muvex {

Labels* Labels::labels = nullptr;

Labels* Labels::font(const std::string& name) {
    labelhelper::font(name);
    return labels;
}

Labels* Labels::text(const std::string& text) {
    labelhelper::text(text);
    return labels;
}

Labels* Labels::color(const engine::ColorRgb& color) {
    labelhelper::color(color);
    return labels;
}

Labels* Labels::size(int fontSize) {
    labelhelper::size(fontSize);
    return labels;
}

engine::Label* Labels::create() { return labelhelper::helper()->newlabel()->get(); }

void Widgets::init() {
    // A second init() drops the earlier object first, so that it is not leaked.
    if (!Assertion::make(Labels::labels == nullptr)) destroy();
    Labels::labels = new Labels;
    labelhelper::color({255, 255, 255});
}

void Widgets::destroy() {
    // The pointer is cleared before the release, so it never points to the released object.
    if (Assertion::make(Labels::labels != nullptr)) std::exchange(Labels::labels, nullptr)->release();
}

}  // namespace muvex
